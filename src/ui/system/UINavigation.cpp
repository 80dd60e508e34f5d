#include "ui/system/UINavigation.h"

#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

const RegisterComponent<UINavigation> uiNavigation("UINavigation");

namespace {
const UIViewController* TemplateOf(const std::string& view) {
  return Templates::Named(view).GetComponent<UIViewController>();
}

UISystem& System() {
  if (UISystem* system = UISystem::Instance()) return *system;
  throw std::logic_error("there is no view system in this scene");
}
}  // namespace

void UINavigation::OnEnable() {
  int level = displayerLevel;
  _display = nullptr;
  for (const GameObject* object = &Object(); object && !_display; object = object->Parent())
    for (UIViewDisplayer* each : object->GetComponents<UIViewDisplayer>())
      if (level-- == 0) _display = each;
  HasDisplayer();
}

bool UINavigation::HasDisplayer() const {
  if (!_display) Log::Error("{} could not find UIViewDisplayer at index {}", Name(), displayerLevel);
  return bool(_display);
}

void UINavigation::ShowPopup(const std::string& view) { System().ShowPopup(TemplateOf(view)); }
void UINavigation::ShowFullScreen(const std::string& view) { System().ShowFullScreen(TemplateOf(view)); }

void UINavigation::ShowNotification(const std::string& text) { ShowNotice(text); }

void UINavigation::Pop() {
  if (HasDisplayer()) _display->NavigateBack();
}

}  // namespace vexmo::ui
