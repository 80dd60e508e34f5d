#pragma once

#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::ui {

// Lets the buttons of a view file open other views and go back:
//   "Button": {"onClick": [{"target": "..", "call": "ShowPopup", "with": "RulesPopup"}]}
class UINavigation : public Component {
 public:
  void ShowPopup(const std::string& view);
  void ShowFullScreen(const std::string& view);
  void ShowNotification(const std::string& text);
  void Pop();

  void OnEnable() override;

  static constexpr auto Fields() { return FieldTable(Field("displayerLevel", &UINavigation::displayerLevel)); }
  static constexpr auto Methods() {
    return MethodTable(Method("ShowPopup", &UINavigation::ShowPopup),
                       Method("ShowFullScreen", &UINavigation::ShowFullScreen),
                       Method("ShowNotification", &UINavigation::ShowNotification), Method("Pop", &UINavigation::Pop));
  }

 private:
  bool HasDisplayer() const;  // else that is logged

  Ref<UIViewDisplayer> _display;
  int displayerLevel = 0;  // 0: the nearest
};

}  // namespace vexmo::ui
