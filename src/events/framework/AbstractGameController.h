#pragma once

#include "engine/objects/DataAsset.h"
#include "events/framework/ComponentViews.h"
#include "events/framework/CustomJson.h"
#include "events/shell/EventMainViewComponents.h"

namespace vexmo::events {

class EventData;
class EventMainView;
class GameEventService;

// The part of an event that plays one game. It ends one with RegisterSessionResult and then UpdateStatsAndOpenMeta.
class AbstractGameController : public DataAsset {
 public:
  const std::string& ComponentName() const { return _componentName; }
  const GameComponentView* ViewTemplate() const { return _viewTemplate; }
  GameEventService& Service() const { return *_service; }
  void SetService(GameEventService& service) { _service = &service; }
  GameComponentView* View() const { return _view; }  // while it shows
  void SetView(GameComponentView& view);

  // Before each game. An override calls this first.
  virtual void Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level, EventMainView& mainView);
  virtual std::vector<std::string> GetCategoryIds() const = 0;  // for analytics
  virtual void Show() {}
  virtual void OnBackButton() {}
  void EnableMainViewComponents(const TopBarComponents& components);

  void RegisterSessionResult(bool didWin, int score);
  void UpdateStatsAndOpenMeta(int score);  // sends it to the global leaderboard, where there is one
  void CloseAndOpenMeta();

  static constexpr auto Fields() {
    return FieldTable(Field("componentName", &AbstractGameController::_componentName),
                      Field("view", &AbstractGameController::_viewTemplate));
  }

 protected:
  template <class T>
  std::optional<T> GetGlobalCustomConfig() const {
    const GlobalGameModeConfig& config = _globalGameModeConfig;
    return ParseCustom<T>(ChooseCustom(config.LocalisedCustoms, config.Custom, "game mode global"));
  }
  template <class T>
  std::optional<T> GetLevelCustomConfig() const {
    return ParseCustom<T>(ChooseCustom(_levelConfig.LocalisedCustoms, _levelConfig.Custom, "game mode level"));
  }

  std::shared_ptr<EventData> _event;
  GlobalGameModeConfig _globalGameModeConfig;
  LevelConfig _levelConfig;
  Ref<EventMainView> _mainView;

 private:
  std::string _componentName;
  Ref<GameComponentView> _viewTemplate, _view;
  GameEventService* _service = nullptr;
};

}  // namespace vexmo::events
