#pragma once

#include <gmock/gmock.h>

#include "engine/core/Clock.h"
#include "engine/objects/GameObject.h"
#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::ui {

// Says what happens to it.
class TracedView : public UIViewController {
 public:
  void SetModel(const ViewModelRef& viewModel) override;
  void NavBarTappedWhenActive() override;
  void Awake() override;
  void OnDestroy() override;
};

struct TracedModel : IViewModel {
  std::string text;
  explicit TracedModel(std::string text) : text(std::move(text)) {}
};

// A clock in the test's hand, templates to show, and what displayers and views have told since it was last asked.
class ViewTest : public testing::Test {
 protected:
  ViewTest();

  // A view of that name, with `more` components, made when it is first asked for.
  static UIViewController& View(const std::string& name, const Json& more = Json::object());
  static void Watch(UIViewDisplayer& displayer);
  static std::string Heard();  // "A will-show, first-will-show" …, since the last time
  void Pass(double seconds);   // a frame every 20 ms

  ManualClock clock;
};

}  // namespace vexmo::ui
