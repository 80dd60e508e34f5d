#pragma once

#include "engine/objects/DataAsset.h"
#include "events/framework/ComponentViews.h"
#include "events/framework/CustomJson.h"
#include "events/framework/SessionResult.h"
#include "events/model/EventData.h"
#include "events/model/EventPurchaseData.h"
#include "events/shell/EventMainViewComponents.h"
#include "events/views/leaderboard/GameEventLeaderboardView.h"

namespace vexmo::events {

class EventMainView;
class GameEventService;

// The part of an event that holds the player's progress between games. One asset serves every event that names it;
// ExampleMetaController is the smallest there can be.
class AbstractMetaController : public DataAsset {
 public:
  const std::string& ComponentName() const { return _componentName; }
  const MetaComponentView* ViewTemplate() const { return _viewTemplate; }
  const GameEventLeaderboardView* LeaderboardTemplate() const { return _leaderboardTemplate; }
  GameEventService& Service() const { return *_service; }
  void SetService(GameEventService& service) { _service = &service; }
  MetaComponentView* View() const { return _view; }  // while it shows
  void SetView(MetaComponentView& view);

  // Each time that an event opens. An override calls this first, and throws when the event can't be played.
  virtual void Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView);
  virtual bool PreShow() { return true; }  // false: the meta has shown something else instead
  virtual void Show() { UpdateModel(); }
  virtual void UpdateModel() {}
  virtual void OnBackButton();
  void OnEventClose();

  virtual bool HasLeaderboard() const = 0;
  virtual bool CanBeClaimed(const EventData&) const { return true; }
  virtual bool CanProgress() const = 0;
  virtual bool CanStillWin() const { return true; }  // else another device has won all that the game could bring
  virtual std::string GetBoardType(const EventParticipant* participant) const = 0;  // for analytics; empty for none

  void StartGameSession(const LevelConfig& level, const EventPurchaseData& purchase);
  virtual void OnSessionResult(SessionResult& result) = 0;
  virtual void ReadState() = 0;  // as the event opens, and when another device has played it
  virtual void SaveState() = 0;
  bool TakeStoredState();  // whether the room holds another one by now
  void EnableMainViewComponents(const TopBarComponents& components);

  static constexpr auto Fields() {
    using C = AbstractMetaController;
    return FieldTable(Field("componentName", &C::_componentName), Field("view", &C::_viewTemplate),
                      Field("leaderboard", &C::_leaderboardTemplate));
  }

 protected:
  template <class T>
  static std::optional<T> GetCustomConfig(const MetaConfig& config) {
    return ParseCustom<T>(ChooseCustom(config.LocalisedCustoms, config.Custom, "meta"));
  }
  template <class T>
  std::optional<T> GetCustomConfig() const {
    return GetCustomConfig<T>(_event->CustomData().MetaConfig);
  }
  template <class T>
  static std::optional<T> GetCustomState(const EventPlayerState& state) {
    return ParseCustom<T>(state.CustomState);
  }
  // Sends the whole player state, with score and energy.
  template <class T>
  void SaveState(const T& customState) {
    SendState(ToText(customState));
  }

  std::shared_ptr<EventData> _event;
  std::shared_ptr<EventPlayerState> _state;  // the one that runner and energy have too
  Ref<EventMainView> _mainView;

 private:
  void SendState(std::string customState);

  std::string _componentName;
  Ref<MetaComponentView> _viewTemplate, _view;
  Ref<GameEventLeaderboardView> _leaderboardTemplate;
  GameEventService* _service = nullptr;
};

}  // namespace vexmo::events
