/*
 * Leads the player through the meters: show them, claim a full one's reward, buy an entry, play,
 * and in the end the leaderboard. The view model's state drives this; SetState raises
 * OnStateChanged, which opens the popup, the main view's components or the leaderboard. A session
 * result only raises the current meter's score and claims its gift. The step to the next meter
 * waits until the view has animated the full one. Progress lives in the view model and is written
 * back by SaveState.
 */
#include "events/metas/meters/MetersMetaController.h"

#include "connector/Transaction.h"
#include "economy/claim/ClaimRewardPopup.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/EventSessionTracking.h"
#include "events/framework/GameEventService.h"
#include "events/shell/EventMainView.h"
#include "services/texts/ScriptLocalization.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

bool MetersMetaController::GetHasLeaderboard(const MetersConfig& config, const MetersCustomPlayerState& progress) {
  const int last = config.MeterCount() - 1;
  // With three meters this holds at index 3, and also at index 2 with a full score, before the
  // step onwards is made. Without meters the first test is already true for index 0, so Meters[-1]
  // isn't touched.
  return progress.CurrentMeterIndex > last ||
         (progress.CurrentMeterIndex == last && progress.CurrentMeterScore >= config.Meters[last].MaxScore);
}

// The meters may have become fewer since it was saved.
MetersCustomPlayerState MetersMetaController::ReadProgress(const EventPlayerState& state, const MetersConfig& config) {
  auto progress = GetCustomState<MetersCustomPlayerState>(state).value_or(MetersCustomPlayerState());
  const int count = config.MeterCount();
  // SkipMeta counts every meter as filled and claimed.
  progress.CurrentMeterIndex = config.SkipMeta ? count : Clamp(progress.CurrentMeterIndex, 0, count);
  // Needs the index clamped above, as no more can be claimed than is filled: a saved 5 and 4 with
  // three meters left become 3 and 3.
  progress.ClaimRewardIndex = config.SkipMeta ? count : Clamp(progress.ClaimRewardIndex, 0, progress.CurrentMeterIndex);
  return progress;
}

bool MetersMetaController::CanBeClaimed(const EventData& event) const {
  // Reads configuration and state from the event passed in, not from the view model, so it doesn't
  // depend on Initialize.
  const auto config = GetCustomConfig<MetersConfig>(event.CustomData().MetaConfig);
  const auto state = event.State();
  return config && state && GetHasLeaderboard(*config, ReadProgress(*state, *config));
}

void MetersMetaController::Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) {
  AbstractMetaController::Initialize(event, mainView);
  const auto config = GetCustomConfig<MetersConfig>();
  if (!config) throw std::runtime_error("its meters aren't configured");
  _viewModel = std::make_shared<MetersViewModel>();
  _viewModel->EventData = event;
  _viewModel->MetersConfig = *config;
  // Only now, because it writes into the view model and clamps by the MetersConfig set there.
  ReadState();

  _viewModel->OnStateChanged.Add({this, &MetersMetaController::OnStateChanged});
  _viewModel->OnCurrentMeterAnimatedIn.Add({this, &MetersMetaController::OnCurrentMeterAnimatedIn});
  _viewModel->OnLeaderboardContinue.Add({this, [this] { _viewModel->SetState(MetersState::ShowLeaderboard); }});
  PurchaseEntryManager::OnPurchaseResult().Add({this, &MetersMetaController::OnPurchaseEntryResult});
  mainView.ChangeLeaderBoardSortingOrder({});
  EnableMainViewComponents({});
}

bool MetersMetaController::PreShow() {
  if (!_viewModel->IsDone()) return true;
  _viewModel->SetState(MetersState::ShowLeaderboard);
  return false;
}

void MetersMetaController::UpdateModel() { View()->SetModel(_viewModel); }

void MetersMetaController::Show() {
  UpdateModel();
  _viewModel->SetState(MetersState::ShowMeters);
}

// A full meter gives way to the next. That is saved with its claim.
void MetersMetaController::OnCurrentMeterAnimatedIn() {
  // The animation may end when another event is current; progress must not move then.
  if (Service().CurrentEventData() != _event) return;
  if (const MeterData* meter = _viewModel->CurrentMeter(); meter && Progress().CurrentMeterScore >= meter->MaxScore) {
    // Both scores restart with the new meter. Otherwise it would begin with the points of the one
    // before.
    Progress().CurrentMeterScore = Progress().LastMeterScore = 0;
    ++Progress().CurrentMeterIndex;
  }
  _viewModel->SetState(_viewModel->HasRewardToClaim() ? MetersState::ClaimReward : MetersState::PurchaseEntry);
}

void MetersMetaController::OnStateChanged(MetersState state) {
  using enum EventMainViewComponents;
  switch (state) {
    case MetersState::ClaimReward:
      return ShowClaim();
    case MetersState::PurchaseEntry:
      EnableMainViewComponents({Currency, EnergyBar, BackButton});
      // Notes the score as shown and saves only if that is news: 40 shown and 70 reached saves, a
      // second pass with 70 and 70 doesn't.
      if (std::exchange(Progress().LastMeterScore, Progress().CurrentMeterScore) != Progress().CurrentMeterScore)
        SaveState();
      return;
    case MetersState::MetaLoading:
      return EnableMainViewComponents({});
    case MetersState::ShowLeaderboard:
      return ShowLeaderboard();
    case MetersState::ShowMeters:
    case MetersState::Game:
      return;
  }
}

economy::RewardClaim MetersMetaController::GiftOf(int meter) const {
  // Room and meter make up the Id, so OnSessionResult and ShowClaim name the same gift. The meter
  // must be a valid index; it isn't checked here.
  return {.Id = fmt::format("meter:{}:{}", _event->GetRoomId(), meter),
          .Items = _viewModel->MetersConfig.Meters[meter].Reward};
}

void MetersMetaController::ShowClaim() {
  const int meter = Progress().ClaimRewardIndex;
  const Action<> saveClaim(this, [this, meter] {
    // The max keeps a late or repeated call from taking back claims made since.
    Progress().ClaimRewardIndex = std::max(Progress().ClaimRewardIndex, meter + 1);
    SaveState();
  });
  economy::RewardClaim gift = GiftOf(meter);
  // Asked before Claim, which would change the answer.
  const bool isUnpaid = economy::RewardPayer::IsUnpaid(gift);
  const connector::Transaction together;
  economy::RewardPayer::Instance().Claim(gift, *_mainView);
  if (!isUnpaid) {  // it was paid unseen, or another device has won it, which may never pay: the server pays once
    saveClaim();
    return _viewModel->SetState(MetersState::ShowMeters);
  }
  const auto& cell = _event->CustomData().StartNewGameCellConfig;
  const auto model = std::make_shared<economy::ClaimRewardPopupData>();
  model->PopupHeaderData = {.EventName = _event->GetDisplayName(), .IconURL = cell ? cell->Icon : ""};
  model->EventData = _event;
  model->Items = gift.Items;
  model->ClaimId = gift.Id;
  // Holds the view model rather than the controller. No longer due once the claim index has passed
  // this meter, as after a merge with another device.
  model->IsDue = [view = _viewModel, meter] { return view->CustomPlayerState.ClaimRewardIndex <= meter; };
  model->OnSaveClaim = saveClaim;
  model->OnComplete = {this, [this] { _viewModel->SetState(MetersState::ShowMeters); }};
  // Left uncollected, it would leave a screen without a button.
  if (auto* popup = ui::UISystem::Instance()->ShowPopup<economy::ClaimRewardPopup>(model))
    popup->DisableAndroidBackNavigation = true;
  tracking::TrackingApi::TrackEventClaim(tracking::TrackingParameters::GetGameId());
}

void MetersMetaController::ShowLeaderboard() {
  // Someone who hasn't played yet and has energy goes straight to an entry. OnPurchaseEntryResult
  // raises TimesPlayed, so the next time the leaderboard opens.
  if (Progress().TimesPlayed < 1 && PurchaseEntryManager::GetEnergy() > 0)
    return PurchaseEntryManager::PurchaseWithEnergy();
  LeaderboardOptions options{.BackButtonWillCloseEvent = true,
                             .AllowPlayFromLeaderboard = true,
                             .RewardedVideoPlacementName = _event->CustomData().GlobalGameModeConfig.RVEntryPlacement};
  if (_viewModel->MetersConfig.SkipMeta && !Progress().HasSeenNoMetaLeaderboardMessage)
    options.PopupMessage = {Terms::vudured_no_meta_leaderboard_message()};
  const auto markSeen = [this] {
    // exchange returns the earlier value, so only the first call saves.
    if (!std::exchange(Progress().HasSeenNoMetaLeaderboardMessage, true)) SaveState();
  };
  Service().StartLeaderboard(std::move(options), {this, markSeen});
}

void MetersMetaController::OnPurchaseEntryResult(EventPurchaseData purchase) {
  if (!purchase.Result) return;
  const int meter = Progress().CurrentMeterIndex;
  // Tracks the start once for each meter, however often it is played.
  if (Progress().LastPlayedMeterIndex < meter) {
    EventSessionTracking::TrackChallengeStarted({std::to_string(meter)});
    Progress().LastPlayedMeterIndex = meter;
  }
  ++Progress().TimesPlayed;
  // Saved before the session starts, so the play counts even if no result follows.
  SaveState();

  const std::vector<LevelConfig>& levels = _viewModel->MetersConfig.Levels;
  // With five meters and three levels, meters 0 to 2 have their own and 3 and 4 play the last.
  // Without levels a default LevelConfig is used.
  const bool hasOwnLevel = _viewModel->CurrentMeter() && meter < std::ssize(levels);
  _viewModel->SetState(MetersState::MetaLoading);
  StartGameSession(hasOwnLevel ? levels[meter] : levels.empty() ? LevelConfig() : levels.back(), purchase);
}

void MetersMetaController::OnSessionResult(SessionResult& result) {
  const MeterData* meter = _viewModel->CurrentMeter();
  // A meter is measured by the best single round on it, not by a sum. Past the last meter the
  // overall Highscore is the mark.
  const int best = meter ? Progress().CurrentMeterScore : _state->Highscore;
  _viewModel->WorseRound = result.score < best ? std::optional(result.score) : std::nullopt;
  // An equal score stops here as well, so a result told twice changes nothing the second time.
  if (result.score <= best) return;
  const connector::Transaction together;
  // Capped at the target: 70 points on a meter of 50 store 50, while Highscore below takes the 70.
  if (meter) Progress().CurrentMeterScore = std::min(meter->MaxScore, result.score);
  // The event may end before the player collects it.
  if (meter && result.score >= meter->MaxScore) {
    // The index still names the filled meter, since it only moves on in OnCurrentMeterAnimatedIn.
    economy::RewardClaim gift = GiftOf(Progress().CurrentMeterIndex);
    economy::RewardPayer::Instance().Claim(gift, *_mainView);
  }
  // A round can be the best on a new meter and still be under the record: 30 after a Highscore of
  // 70 leaves 70.
  _state->Score = _state->Highscore = std::max(_state->Highscore, result.score);  // of all meters
  SaveState();
}

void MetersMetaController::OnBackButton() { Service().CloseEvent(); }

void MetersMetaController::ReadState() {
  _viewModel->CustomPlayerState = ReadProgress(*_state, _viewModel->MetersConfig);
}

void MetersMetaController::SaveState() { AbstractMetaController::SaveState(Progress()); }

std::string MetersMetaController::GetBoardType(const EventParticipant* participant) const {
  // Takes the index as saved, without the clamping of ReadProgress. No participant or no saved
  // state gives an empty type.
  const auto progress = participant ? GetCustomState<MetersCustomPlayerState>(participant->State) : std::nullopt;
  return progress ? std::to_string(progress->CurrentMeterIndex) : "";
}

const Register<MetersMetaController> registered;

}  // namespace vexmo::events
