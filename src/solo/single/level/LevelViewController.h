#pragma once

#include "engine/objects/Template.h"
#include "solo/EventViews.h"
#include "solo/map/BackgroundThemeLoader.h"
#include "solo/single/categories/SingleModeCategoriesComponent.h"
#include "ui/views/UIViewController.h"

namespace vexmo::solo {

// One attempt at a level, standard or boss. Whoever leaves it before the first question gets the entry back.
class LevelViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;
  bool LeaveIfEventIsOver();

  static constexpr auto Fields() {
    using L = LevelViewController;
    return ExtendFields<UIViewController>(Field("categories", &L::_categoryComponent),
                                          Optional("background", &L::_backgroundThemeLoader),
                                          Field("back", &L::_backButton));
  }

 protected:
  enum class GameState { Category, Loading, Question, Result };

  void SetState(GameState state);
  Action<> Enter(GameState state) {
    return {this, [this, state] { SetState(state); }};
  }
  virtual void ShowIntro() = 0;  // which fetches the questions
  virtual void ShowQuestions() = 0;
  virtual void ShowResult() = 0;

  // The event's own look of a panel, hidden.
  template <class Panel>
  Panel& LoadPanel(const std::string& name) {
    return *LoadView(name).GetComponent<Panel>();
  }

  void ShowFetchFailed(Action<> tryAgain);

  std::optional<SingleModeGameData> _gameData;

 private:
  GameObject& LoadView(const std::string& name);

  Ref<SingleModeCategoriesComponent> _categoryComponent;
  Ref<BackgroundThemeLoader> _backgroundThemeLoader;
  Ref<Button> _backButton;
};

}  // namespace vexmo::solo
