#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "ui/displayers/UIViewDisplayer.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

namespace {
const UIViewController* TemplateOf(const std::string& view) {
  return Templates::Named(view).GetComponent<UIViewController>();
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
  void ShowPopup(const std::string& view) { System().ShowPopup(TemplateOf(view)); }
  void ShowFullScreen(const std::string& view) { System().ShowFullScreen(TemplateOf(view)); }
  void ShowNotification(const std::string& text) { ShowNotice(text); }

  void Pop() {
    if (HasDisplayer()) _display->NavigateBack();
  }

  void OnEnable() override {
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
    if (!_display) Log::Error("{} could not find UIViewDisplayer at index {}", Name(), displayerLevel);
    return bool(_display);
  }

  Ref<UIViewDisplayer> _display;
  int displayerLevel = 0;  // 0: the nearest
};

const Register<UINavigation> registered;

}  // namespace vexmo::ui
