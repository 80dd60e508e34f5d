#pragma once

#include "events/framework/GameEventLeaderboardViewModel.h"
#include "events/framework/SessionResult.h"
#include "events/model/EventData.h"
#include "events/model/EventEntryPoint.h"
#include "events/model/EventPurchaseData.h"
#include "services/container/AbstractService.h"
#include "tracking/typed/GameMode.h"

namespace vexmo::multiplayer {
struct RefreshRoomsCompleted;
}

namespace vexmo::events {

class AbstractGameController;
class AbstractMetaController;
class EnergyController;
class EnergySystem;
class EventMainView;
struct EventMainBackButton;

enum class ComponentState { Meta, Game, Leaderboard };

// Runs one event at a time: joins it, shows its meta, games and leaderboard in the shell, and claims it when it is
// over.
class GameEventService : public services::AbstractService {
 public:
  using EventRef = std::shared_ptr<EventData>;

  static GameEventService& Instance();

  Event<SessionResult&> OnSessionResult;  // listeners end with the event
  Event<events::ComponentState> OnStateChanged;

  // The ways in
  void JoinAndOpenEvent(EventRef event, EventEntryPoint entryPoint);  // in leagues the last week is claimed first
  void ClaimOrJoinEvent(EventRef event, EventEntryPoint entryPoint);
  bool CanClaim(const EventData& event) const;

  // One event can open by itself, once a login, unless the player has chosen one before.
  bool IsAutoJoinScheduled() const;
  bool ShouldAutoJoinEvent(const EventData& event) const;
  void AutoStartEvent(EventRef event);

  // For the components
  void StartMeta();
  void StartGameSession(const LevelConfig& level, const EventPurchaseData& purchase);
  void RegisterResult(SessionResult result, bool track = true);
  void StartLeaderboard(LeaderboardOptions options = {}, Action<> onComplete = {});
  void SavePlayerState();
  void CloseEvent(bool skipEventCloseCallback = false);  // skipping it leaves the shell for the next event

  // Of the open event; none or empty without one.
  const EventRef& CurrentEventData() const { return _open.event; }
  const std::shared_ptr<EventPlayerState>& CurrentPlayerState() const { return _open.playerState; }
  const MetaConfig* CurrentMetaConfig() const;
  const GlobalGameModeConfig* CurrentGlobalGameConfig() const;
  events::EnergyController* EnergyController() const;
  EventMainView* MainView() const;
  events::ComponentState ComponentState() const { return _open.component; }
  EventState GetEventState() const;
  std::string GetCurrentEventName() const;
  std::string GetCurrentEventDescription() const;
  bool HasLeaderboard() const;
  bool CanStillWin() const;  // in the chosen game

  // Beside those of the asset, or in their place.
  void Register(const std::string& componentName, AbstractMetaController& meta);
  void Register(const std::string& componentName, AbstractGameController& game);

  static constexpr auto Fields() {
    using S = GameEventService;
    return FieldTable(Field("metaControllers", &S::_metaList), Field("gameControllers", &S::_gameList),
                      Field("shell", &S::_shellTemplate));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  bool IsFree() const;  // else it warns
  EventRef FindUnclaimed(const std::string& series) const;
  void WhenRoomsCome(const Promise<>& rooms, std::function<void()> open);
  bool OpenEvent(const EventRef& event, EventEntryPoint entryPoint);
  void OpenMainView();
  void OnMainViewHidden();
  void StartClaim(const EventRef& event, EventEntryPoint entryPoint);
  void OpenClaim(const EventRef& event, EventEntryPoint entryPoint);
  bool TryShowLeaderboardClaim(const AbstractMetaController* meta);
  void CloseClaim() { CloseEvent(); }
  void ShowLeaderboard(const AbstractMetaController& meta, LeaderboardOptions options, Action<> onComplete);
  void OnBackButton(const EventMainBackButton&);
  void OnRoomsRefreshed(const multiplayer::RefreshRoomsCompleted&);
  void SetComponentState(events::ComponentState state) { OnStateChanged(_open.component = state); }
  AbstractMetaController* FindMeta(const EventData& event) const;
  void Forget();

  std::vector<Ref<AbstractMetaController>> _metaList;
  std::vector<Ref<AbstractGameController>> _gameList;
  Ref<EventMainView> _shellTemplate;
  std::map<std::string, AbstractMetaController*> _metaControllers;
  std::map<std::string, AbstractGameController*> _gameControllers;

  struct OpenedEvent {
    EventRef event;
    tracking::GameMode gameMode;
    std::shared_ptr<EventPlayerState> playerState;
    std::shared_ptr<EnergySystem> energySystem;
    AbstractMetaController* meta = nullptr;
    AbstractGameController* game = nullptr;
    events::ComponentState component = events::ComponentState::Meta;
  };
  OpenedEvent _open;  // empty without one
  Ref<EventMainView> _mainView;
  bool _isJoining = false;
  bool _hasAutoStartedEvent = false;
};

}  // namespace vexmo::events
