/*
 * Runs the one event that can be open at a time, from joining or claiming it to closing it.
 * OpenEvent fills _open with the event, player state, energy and meta, after which the shell shows
 * meta, game and leaderboard in turn. A game's result goes through OnSessionResult to the meta,
 * and StartMeta leads back to it. CloseEvent empties _open before anything else hears of the end.
 * Answers that arrive late therefore compare their event with the open one before they act.
 */
#include "events/framework/GameEventService.h"

#include "account/VexmoUserExtensions.h"
#include "economy/rewards/EntryFee.h"
#include "engine/net/AwaitsAnswer.h"
#include "events/energy/EnergySystem.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/AbstractGameController.h"
#include "events/framework/AbstractMetaController.h"
#include "events/framework/AutoStartSettings.h"
#include "events/framework/EventMessages.h"
#include "events/framework/EventSessionTracking.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/model/EventBackend.h"
#include "events/model/EventRoom.h"
#include "events/model/TimeLimit.h"
#include "events/model/VexmoEventMethods.h"
#include "events/shell/EventMainView.h"
#include "events/views/claim/ClaimEventPopup.h"
#include "events/views/leaderboard/GameEventLeaderboardView.h"
#include "multiplayer/game/Messages.h"
#include "multiplayer/game/RefreshService.h"
#include "party/rewards/FinalStandings.h"
#include "platform/ScreenReader.h"
#include "services/bus/Broadcaster.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/CrashReportModule.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

using services::Broadcaster;
using tracking::CrashReportModule;
using tracking::EventPurchaseType;

namespace {

void WarnOfMissing(std::string_view kind, const std::string& name) {
  Log::Warning(
      "No {} with componentName: {} in GameEventService. Make sure to add all controllers into service before calling "
      "them",
      kind, name);
}

// Also one that can't be read, which is still the player's: a newer version may have written it.
bool HasSentState(const EventRoom& room) {
  return std::ranges::any_of(
      room.GetRoom()->RequireGameState().ParticipantStates().GetAllParticipantState(),
      [](const auto& each) { return account::VexmoUserExtensions::IsLocalUser(each.UserId) && !each.State.Empty(); });
}

// The state is the index, so the names must stand in the order of the enum, and a new state needs
// its name here.
std::string_view NameOfState(EventState state) {
  constexpr std::string_view names[] = {"Active", "Upcoming", "ClaimPeriod", "Ended"};
  return names[int(state)];
}

}  // namespace

GameEventService& GameEventService::Instance() { return Assets::Named<GameEventService>("GameEventService"); }

// The controllers are registered before the subscriptions, so that a message finds them in place.
Routine GameEventService::Initialize() {
  for (const auto& meta : _metaList) Register(meta->ComponentName(), *meta);
  for (const auto& game : _gameList) Register(game->ComponentName(), *game);
  Broadcaster::Subscribe<EventMainBackButton>().Do({this, &GameEventService::OnBackButton});
  Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, &GameEventService::OnRoomsRefreshed});
  Resolve();
  co_return;
}

void GameEventService::Dispose() {
  Forget();
  _mainView = nullptr;
  _isJoining = _hasAutoStartedEvent = false;
}

void GameEventService::Register(const std::string& componentName, AbstractMetaController& meta) {
  if (componentName.empty()) Log::Error("MetaController need a componentName");
  meta.SetService(*this);
  // A second controller with the same name replaces the first. An empty name is logged but still
  // entered.
  _metaControllers[componentName] = &meta;
}

void GameEventService::Register(const std::string& componentName, AbstractGameController& game) {
  if (componentName.empty()) Log::Error("GameController need a componentName");
  game.SetService(*this);
  _gameControllers[componentName] = &game;
}

AbstractMetaController* GameEventService::FindMeta(const EventData& event) const {
  const auto found = _metaControllers.find(event.CustomData().MetaConfig.ComponentName);
  return found == _metaControllers.end() ? nullptr : found->second;
}

// ---- the ways in

bool GameEventService::IsAutoJoinScheduled() const {
  // True until the first event has been started in any way, and only where the settings name one
  // for this locale.
  return !_hasAutoStartedEvent && !AutoStartSettings::EventTrackingName().empty();
}

bool GameEventService::ShouldAutoJoinEvent(const EventData& event) const {
  // With a screen reader on, no event opens by itself.
  return !platform::ScreenReader::Get().IsEnabled() && IsAutoJoinScheduled() &&
         event.CustomData().TrackingName == AutoStartSettings::EventTrackingName() &&
         event.GetEventState() != EventState::Ended;
}

void GameEventService::AutoStartEvent(EventRef event) {
  if (!_hasAutoStartedEvent) ClaimOrJoinEvent(std::move(event), EventEntryPoint::AutoEntry);
}

bool GameEventService::CanClaim(const EventData& event) const {
  const AbstractMetaController* meta = FindMeta(event);
  return meta && meta->CanBeClaimed(event);
}

// Both a join under way and an open event block a new one. Without the first, two quick taps could
// open two events.
bool GameEventService::IsFree() const {
  if (!_open.event && !_isJoining) return true;
  Log::Warning("An event has not been properly reseted. Will not start new one.");
  return false;
}

void GameEventService::ClaimOrJoinEvent(EventRef event, EventEntryPoint entryPoint) {
  // Set for entries by hand too, so that no automatic start follows once the player has chosen an
  // event.
  _hasAutoStartedEvent = true;
  if (event->GetEventState() == EventState::Active) return JoinAndOpenEvent(std::move(event), entryPoint);
  if (event->IsUnclaimed() && IsFree()) StartClaim(event, entryPoint);
}

// Finds an earlier event of the same series whose result is still to be claimed and whose meta is
// known and allows the claim.
GameEventService::EventRef GameEventService::FindUnclaimed(const std::string& series) const {
  for (const auto& event : VexmoEventMethods::Instance().GetEvents())
    if (event->CustomData().TrackingName == series && event->IsUnclaimed() && CanClaim(*event)) return event;
  return nullptr;
}

// There are three ways on from here: an event with a room opens after the rooms have been
// refreshed, a league with an unclaimed predecessor goes to that claim first, and any other is
// joined on the backend.
void GameEventService::JoinAndOpenEvent(EventRef event, EventEntryPoint entryPoint) {
  if (!IsFree()) return;
  if (const EventState state = event->GetEventState(); state != EventState::Active) {
    // An upcoming event is only logged, since telling the player that it has ended would be wrong.
    if (state != EventState::Upcoming)
      ui::ShowInformation(event->GetDisplayName(), services::Localisation::Text("event_ended"));
    return Log::Warning("The event is not Active. Eventstate: {}", NameOfState(state));
  }
  if (!event->SupportsLocale())
    return Log::Warning("Locale {} does not support event {}", services::Localisation::CurrentLanguage(),
                        event->GetEventName());
  if (event->RoomIsSet()) {
    if (const auto& leaderboard = event->GlobalLeaderboard()) leaderboard->GetScores({});  // others have played since
    // As the player may have, on another device. On a slow line they wait behind what was just played on this one.
    const Promise<> rooms("rooms, or those at hand");
    // A failed or late refresh matters only when the line is silent. If the last answer came 4
    // seconds ago, the event opens with the rooms at hand; after 12 seconds the error goes on and
    // the player sees the connection popup.
    party::AwaitRooms([] { return TimeSpan::FromSeconds(30); }).OnSettled([rooms](const std::exception_ptr& error) {
      constexpr double silence = 10;
      if (error && SecondsSinceAnswer() >= silence)
        rooms.Reject(error);
      else
        rooms.Resolve();
    });
    return WhenRoomsCome(rooms, [this, event, entryPoint] {
      // The refresh may have brought a newer room, and OpenEvent reads the player's state from the
      // one that the event holds.
      EventBackend().UpdateRoom(*event);
      multiplayer::RefreshService::Instance().Refresh(10);  // the last half minute follows
      OpenEvent(event, entryPoint);
    });
  }
  // Only the claim tells in which league the series goes on.
  if (SlottedLeagueHelpers::EnabledLeagues(event.get()))
    if (const EventRef ended = FindUnclaimed(event->CustomData().TrackingName)) return StartClaim(ended, entryPoint);

  // Set before the request goes out and cleared in Finally, so a failed join doesn't block later
  // ones.
  _isJoining = true;
  const ui::LoadingOverlay overlay(false, ui::LoadingTextPosition::Top);
  WithTimeLimit(VexmoEventMethods::Instance().JoinEvent(*event))
      .Finally(this,
               [this, overlay] {
                 overlay.Release();
                 _isJoining = false;
               })
      .Then(ui::UISystem::Instance(),
            [this, event, entryPoint](const std::shared_ptr<EventRoom>& room) {
              Log::Information("Room joined. Will open event");
              // The room has to be set first, as OpenEvent takes the player's state from it.
              event->SetRoom(room);
              // A join counts only if the event has opened, which also sets the tracking context.
              if (OpenEvent(event, entryPoint)) EventSessionTracking::TrackJoined();
            })
      .Catch([](const std::exception& error) {
        CrashReportModule::LogException(error);
        Log::Warning("Failed to join the event, cannot open event: {}", error.what());
        if (ui::UISystem* system = ui::UISystem::Instance()) system->ShowNoInternetConnectionPopup();
      });
}

// Holds the joining flag and an overlay until the rooms settle. Then it runs `open`, or shows the
// connection popup when they fail.
void GameEventService::WhenRoomsCome(const Promise<>& rooms, std::function<void()> open) {
  _isJoining = true;
  ui::LoadingOverlay::While(rooms, false)
      .Finally(this, [this] { _isJoining = false; })
      .Then(ui::UISystem::Instance(), std::move(open))
      .Catch(ui::UISystem::Instance(),
             [](const std::exception&) { ui::UISystem::Instance()->ShowNoInternetConnectionPopup(); });
}

// Builds everything that an open event needs, in order: state, energy, tracking, shell, meta. A
// failure once the event is set goes through CloseEvent, which undoes what was built so far.
// Returns whether this event is still open at the end.
bool GameEventService::OpenEvent(const EventRef& event, EventEntryPoint entryPoint) {
  if (!event->UserHasPlayed()) {
    // The room holds something from this player that doesn't count as played. A fresh state would
    // overwrite that progress, so the event stays closed.
    if (HasSentState(*event->Room())) {
      ui::ShowInformation(event->GetDisplayName(), services::Localisation::Text("something_went_wrong_text"));
      return false;
    }
    event->Room()->UpdateMyPlayerState({}, {}, false);
  }
  const EventCustomJsonData& customData = event->CustomData();
  // Set before the configuration is fetched, because CurrentMetaConfig reads it from the open
  // event.
  _open.event = event;
  const auto stored = event->Room()->GetLocalPlayer();
  // One object shared by the service, the energy system and the meta, so that a change by one is
  // seen by the others.
  _open.playerState = std::make_shared<EventPlayerState>(stored ? stored->State : EventPlayerState());
  // The event's own configuration, not a copy: a meta may still change it.
  const std::shared_ptr<const MetaConfig> metaConfig(event, CurrentMetaConfig());
  // The configuration pointer shares ownership of the event it lies in, so the energy system can't
  // outlive its own settings.
  _open.energySystem = std::make_shared<EnergySystem>(this, metaConfig, _open.playerState, event->GetEventName());
  EventSessionTracking::TrackEntered(event, entryPoint);

  AbstractMetaController* meta = FindMeta(*event);
  if (!meta) {
    WarnOfMissing("MetaController", metaConfig->ComponentName);
    CloseEvent();
    return false;
  }
  _open.gameMode = EventSessionTracking::EnterGameMode(event, entryPoint, meta);
  OpenMainView();
  // Entries can be paid only from here on, and the meta's Initialize may already ask for energy or
  // prices.
  PurchaseEntryManager::Init(_open.energySystem);
  try {
    meta->Initialize(event, *_mainView);
  } catch (const std::exception& error) {
    Log::Warning("The event {} can't be played: {}", customData.TrackingName, error.what());
    CrashReportModule::LogException(error);
    CloseEvent();
    return false;
  }
  // Set only once Initialize has succeeded. Had it thrown, CloseEvent would find no meta and close
  // the shell itself.
  _open.meta = meta;

  // A limit of 0 means none. With a limit of 100, a stored score of 130 becomes 100 and is saved,
  // which needs the meta set above.
  if (const int limit = customData.MaxParticipantScore; limit > 0 && _open.playerState->Score > limit) {
    _open.playerState->Score = limit;
    SavePlayerState();
  }
  StartMeta();
  return _open.event == event;  // it may have ended meanwhile
}

void GameEventService::OpenMainView() {
  const auto model = std::make_shared<EventMainViewModel>();
  model->Service = this;
  model->EnergySystem = _open.energySystem;
  // A shell that is still open is used again with the new model, and keeps the handler it got when
  // it was first shown.
  if (_mainView && _mainView->IsOpen()) return _mainView->SetModel(model);
  _mainView = static_cast<EventMainView*>(ui::UISystem::Instance()->ShowFullScreen(_shellTemplate, model));
  _mainView->OnHidden.Add({this, &GameEventService::OnMainViewHidden});
}

// A link or a push may lead home past the components.
void GameEventService::OnMainViewHidden() {
  // A shell that CloseEvent has already let go of needs nothing more here.
  if (!_mainView || _mainView->IsOpen()) return;
  _mainView = nullptr;
  // The callback is skipped because the screen is gone already and there is nothing left to close.
  CloseEvent(true);
}

// ---- the claim

void GameEventService::StartClaim(const EventRef& event, EventEntryPoint entryPoint) {
  // The claim waits for the final standings, since rewards depend on the place the player ended
  // in.
  WhenRoomsCome(party::AwaitFinalStandings(event), [this, event, entryPoint] { OpenClaim(event, entryPoint); });
}

void GameEventService::OpenClaim(const EventRef& event, EventEntryPoint entryPoint) {
  if (!EventBackend().UpdateRoom(*event) || !event->IsUnclaimed())
    return VexmoEventMethods::Instance().RefreshRoom();  // another device was faster
  // During a claim _open.meta stays empty. A refresh of the rooms then can't restart the meta, and
  // StartMeta would close the event.
  _open.event = event;
  AbstractMetaController* meta = FindMeta(*event);
  _open.gameMode = EventSessionTracking::EnterGameMode(event, entryPoint, meta);
  // A meta whose leaderboard can show the claim does so in the shell; the others, and events
  // without a known meta, get the popup.
  if (TryShowLeaderboardClaim(meta)) return;

  const auto model = std::make_shared<ClaimEventPopupData>();
  model->EventData = event;
  model->Finished = model->Abandoned = {this, &GameEventService::CloseClaim};
  ui::UISystem::Instance()->ShowPopup<ClaimEventPopup>(model);
}

bool GameEventService::TryShowLeaderboardClaim(const AbstractMetaController* meta) {
  if (!meta || !meta->LeaderboardTemplate()->IsClaimSupported()) return false;
  OpenMainView();
  // There is no meta to go back to in a claim, so the back button has to close the event.
  ShowLeaderboard(*meta, {.BackButtonWillCloseEvent = true}, {});
  return true;
}

// ---- the components

void GameEventService::StartMeta() {
  // The way into the meta, at opening and after each game. An event that ended in the meantime is
  // closed here instead of shown.
  if (GetEventState() != EventState::Active || !_open.meta) {
    Log::Warning(_open.event ? "Trying to start meta on an inactive event. Closing event"
                             : "Trying to start meta with null as _currentEventData. Closing event");
    return CloseEvent();
  }
  if (!_open.event->IsFullyLoaded()) {
    const auto goOn = [this, event = _open.event, overlay = ui::LoadingOverlay(false)](bool isReady) {
      overlay.Release();
      // The player may have left while the event was loading, and the answer must not act on
      // another event.
      if (event == _open.event) isReady ? StartMeta() : CloseEvent();
    };
    // If loading doesn't finish as hoped, the event still goes on when it is fully loaded by now;
    // otherwise it closes.
    const auto goOnWithLast = [goOn, event = _open.event] { goOn(event->IsFullyLoaded()); };
    return _open.event->WhenReady({this, [goOn] { goOn(true); }}, {this, goOnWithLast});
  }

  economy::EntryFee::Refund();  // of a game whose questions haven't come
  // Positions count from 0 in the event and from 1 in the message, so the leader's 0 goes out as
  // 1.
  Broadcaster::Publish(LocalPlayerPosition{{}, _open.event->GetCurrentPositionInEvent() + 1});
  AbstractMetaController* meta = _open.meta;
  // The meta has shown something else, so the component state stays as it was.
  if (!meta->PreShow()) return;
  SetComponentState(ComponentState::Meta);
  // The view gets its controller before Show, which may already use it.
  _mainView->ShowComponent(meta->ViewTemplate(), {meta, [meta](ui::UIViewController* view) {
                                                    meta->SetView(static_cast<MetaComponentView&>(*view));
                                                    meta->Show();
                                                  }});
}

// Starts a game for an entry that has been paid or promised. The energy is settled through
// EntryFee only when the entry is kept, so a game whose questions never come costs none.
void GameEventService::StartGameSession(const LevelConfig& level, const EventPurchaseData& purchase) {
  if (!_open.meta) return;
  const std::string& name = CurrentGlobalGameConfig()->ComponentName;
  const auto found = _gameControllers.find(name);
  if (found == _gameControllers.end()) {
    WarnOfMissing("GameController", name);
    return CloseEvent();
  }

  // The function holds the energy system itself, so it can still settle after the event has
  // closed.
  if (purchase.EventPurchaseType == EventPurchaseType::Energy)
    economy::EntryFee::WhenKept([energy = _open.energySystem] { energy->PurchaseEntry(); });
  if (purchase.EventPurchaseType == EventPurchaseType::RV) {  // the energy that it brings is left if no question comes
    EnergyController()->ReimburseEnergy();
    economy::EntryFee::WhenKept([energy = _open.energySystem] { energy->EnergyController().TakeBack(); });
  }
  // Score and position are noted as they stand before the game, for comparison with what it
  // brings.
  _open.event->StartNewGame(SessionData(_open.playerState->Score, _open.event->GetCurrentPositionInEvent()));
  _open.event->SetPostGameAnimationScore(_open.playerState->Score);  // in case the game is left without a result
  AbstractGameController* game = _open.game = found->second;
  // The game needs its event and level before its view is made, as Show works with them.
  game->Initialize(_open.event, level, *_mainView);
  SetComponentState(ComponentState::Game);
  EventSessionTracking::TrackGameStarted(*game, purchase, _open.meta->CanProgress());
  _mainView->ShowComponent(game->ViewTemplate(), {game, [game](ui::UIViewController* view) {
                                                    game->SetView(static_cast<GameComponentView&>(*view));
                                                    game->Show();
                                                  }});
}

void GameEventService::RegisterResult(SessionResult result, bool track) {
  // Without a started game there is nothing that a result could belong to.
  if (!_open.game) return;
  // The meta's handler runs first and may change both the result and the score, so the animation
  // score and the tracking below use what it leaves.
  OnSessionResult(result);
  _open.event->SetPostGameAnimationScore(_open.playerState->Score);
  if (track) EventSessionTracking::TrackGameFinished(*_open.game, result, _open.meta->CanProgress());
}

// Shows the leaderboard of the open event's meta. During a claim this does nothing, since no meta
// is set then.
void GameEventService::StartLeaderboard(LeaderboardOptions options, Action<> onComplete) {
  if (_open.meta) ShowLeaderboard(*_open.meta, std::move(options), std::move(onComplete));
}

void GameEventService::ShowLeaderboard(const AbstractMetaController& meta, LeaderboardOptions options,
                                       Action<> onComplete) {
  SetComponentState(ComponentState::Leaderboard);
  _mainView->ShowComponent(
      meta.LeaderboardTemplate(), [onComplete](ui::UIViewController*) { onComplete(); },
      std::make_shared<GameEventLeaderboardViewModel>(_open.event, std::move(options)));
}

// The leaderboard listens for itself.
void GameEventService::OnBackButton(const EventMainBackButton&) {
  // Without an open event the button still closes a shell that was left behind.
  if (!_open.event) return CloseEvent();
  if (_open.component == ComponentState::Meta && _open.meta) return _open.meta->OnBackButton();
  if (_open.component == ComponentState::Game && _open.game) _open.game->OnBackButton();
}

void GameEventService::OnRoomsRefreshed(const multiplayer::RefreshRoomsCompleted&) {
  if (!_open.event) return;
  EventBackend().UpdateRoom(*_open.event);
  // TakeStoredState comes last because it overwrites the player's state; it is reached only while
  // the event is active. The meta is rebuilt only when the room held something different.
  if (!_open.meta || GetEventState() != EventState::Active || !_open.meta->TakeStoredState()) return;
  // Not behind a popup, which pays into the screen that it was opened from.
  _mainView->WhenInFront({this, [this] {
                            // Checked again, because the player may have started a game or closed
                            // the event before the shell came to the front.
                            if (_open.meta && _open.component == ComponentState::Meta) StartMeta();
                          }});
}

void GameEventService::SavePlayerState() {
  if (_open.meta) _open.meta->SaveState();
}

// Ends the open event, whether the player leaves or its time is up. With skipEventCloseCallback
// neither the notice nor the closing of the shell takes place.
void GameEventService::CloseEvent(bool skipEventCloseCallback) {
  // Both are read before Forget empties _open, since the steps below still need them.
  AbstractMetaController* meta = _open.meta;
  const bool wasOpen = _open.event != nullptr;
  // Whoever plays at its end sees their screen go.
  if (meta && !skipEventCloseCallback && GetEventState() != EventState::Active)
    ui::ShowNotice(services::Localisation::Text("event_ended"));
  Forget();  // first: whoever hears of the closing may open the next event

  if (!skipEventCloseCallback) {
    // _mainView is emptied before the shell closes, so that OnMainViewHidden returns at once and
    // doesn't close the event a second time.
    const Ref<EventMainView> shell = std::exchange(_mainView, nullptr);
    if (meta)
      meta->OnEventClose();
    else if (shell)
      shell->Close();
  }
  // A call with no event open may still have closed a shell, but there is no entry to refund and
  // no room to refresh.
  if (!wasOpen) return;
  economy::EntryFee::Refund();
  VexmoEventMethods::Instance().RefreshRoom();
}

// Drops all that belongs to the open event but leaves the shell, which Dispose and CloseEvent deal
// with themselves.
void GameEventService::Forget() {
  _open = {};
  // Otherwise the meta, which lives on as an asset, would get each result once for every event
  // opened so far.
  OnSessionResult.Clear();
  PurchaseEntryManager::Init(nullptr);
}

// ---- the open event

const MetaConfig* GameEventService::CurrentMetaConfig() const {
  // The pointer leads into the event and is good only as long as someone holds that event.
  return _open.event ? &_open.event->CustomData().MetaConfig : nullptr;
}

const GlobalGameModeConfig* GameEventService::CurrentGlobalGameConfig() const {
  return _open.event ? &_open.event->CustomData().GlobalGameModeConfig : nullptr;
}

EnergyController* GameEventService::EnergyController() const {
  // None when no event is open, and during a claim, which sets up no energy.
  return _open.energySystem ? &_open.energySystem->EnergyController() : nullptr;
}

EventMainView* GameEventService::MainView() const { return _mainView; }

EventState GameEventService::GetEventState() const {
  // No event counts as an ended one, so callers that ask for Active, such as StartMeta, need no
  // separate check.
  return _open.event ? _open.event->GetEventState() : EventState::Ended;
}

std::string GameEventService::GetCurrentEventName() const { return _open.event ? _open.event->GetEventName() : ""; }

std::string GameEventService::GetCurrentEventDescription() const {
  return _open.event ? _open.event->GetShortEventDescription() : "";
}

// False during a claim too, even if the event's meta has a leaderboard.
bool GameEventService::HasLeaderboard() const { return _open.meta && _open.meta->HasLeaderboard(); }

bool GameEventService::CanStillWin() const { return _open.meta && _open.meta->CanStillWin(); }

const Register<GameEventService> registered;

}  // namespace vexmo::events
