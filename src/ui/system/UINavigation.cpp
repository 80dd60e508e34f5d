/*
 * Makes navigation callable by name from view files. Opening calls go to the scene's UISystem with
 * a template looked up by name, while Pop goes to one particular displayer above the button.
 * OnEnable finds that displayer and keeps it, so Pop depends on the object having been enabled in
 * its present place in the tree.
 */
#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "ui/displayers/UIViewDisplayer.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

namespace {
// Checked as the button's own file is read.
struct ViewName {
  std::string name;

  const UIViewController* Template() const { return Templates::Named(name).GetComponent<UIViewController>(); }
};
void ReadJson(const Json& json, ViewName& view) {
  FromJson(json, view.name);
  // Rejecting an unknown name here makes the file fail on reading instead of the button failing on
  // its click.
  if (!Templates::Exists(view.name)) throw JsonError(fmt::format("there is no view \"{}\"", view.name));
}

UISystem& System() {
  if (UISystem* system = UISystem::Instance()) return *system;
  throw std::logic_error("there is no view system in this scene");
}
}  // namespace

// Lets the buttons of a view file open other views and go back:
//   "Button": {"onClick": [{"target": "..", "call": "ShowPopup", "with": "RulesPopup"}]}
class UINavigation : public Component {
 public:
  void ShowPopup(const ViewName& view) { System().ShowPopup(view.Template()); }
  void ShowFullScreen(const ViewName& view) { System().ShowFullScreen(view.Template()); }
  void ShowNotification(const std::string& text) { ShowNotice(text); }

  void Pop() {
    if (HasDisplayer()) _display->NavigateBack();
  }

  void OnEnable() override {
    // Counts displayers from this object upwards, including several on one object. With
    // displayerLevel 1 the first one found lowers the count to 0 and the second is taken. The
    // search starts afresh each time, as the object may have moved to another parent.
    int level = displayerLevel;
    _display = nullptr;
    for (const GameObject* object = &Object(); object && !_display; object = object->Parent())
      for (UIViewDisplayer* each : object->GetComponents<UIViewDisplayer>())
        if (level-- == 0) _display = each;
    HasDisplayer();
  }

  static constexpr auto Fields() { return FieldTable(Field("displayerLevel", &UINavigation::displayerLevel)); }
  static constexpr auto Methods() {
    return MethodTable(Method("ShowPopup", &UINavigation::ShowPopup),
                       Method("ShowFullScreen", &UINavigation::ShowFullScreen),
                       Method("ShowNotification", &UINavigation::ShowNotification), Method("Pop", &UINavigation::Pop));
  }

 private:
  // Logs when there is none.
  bool HasDisplayer() const {
    // Called from OnEnable too, so a wrong level shows up in the log before anyone presses the
    // button.
    if (!_display) Log::Error("{} could not find UIViewDisplayer at index {}", Name(), displayerLevel);
    return bool(_display);
  }

  Ref<UIViewDisplayer> _display;
  int displayerLevel = 0;  // 0: the nearest
};

const Register<UINavigation> registered;

}  // namespace vexmo::ui
