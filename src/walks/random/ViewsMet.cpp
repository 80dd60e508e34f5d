/*
 * Collects the names of views from the touchable things on the screen, and sets them against all
 * templates to tell which were reached. See is called again and again during play and only adds to
 * the sets, so Report covers everything seen up to its call.
 */
#include "walks/random/ViewsMet.h"

#include "engine/objects/Template.h"
#include "ui/system/UISystem.h"

namespace vexmo::walks {

void ViewsMet::See(const std::vector<Touchable>& touchables) {
  if (ui::UISystem::InstanceExists()) _names.insert(ui::UISystem::Instance()->GetCurrentTag());
  for (const Touchable& touchable : touchables) {
    // A path met before is skipped, which spares the climb through its parents.
    if (!_paths.insert(touchable.path).second) continue;
    // One button deep inside a popup is enough to mark the popup, as the names of all its parents
    // are noted too.
    for (const GameObject* object = touchable.object; object; object = object->Parent()) {
      _names.insert({object->Name, object->Name + "Screen"});  // the privacy centre calls its screens by short names
      if (const auto* view = object->GetComponent<ui::UIViewController>()) _names.insert(view->GetTag());
    }
  }
}

std::string ViewsMet::Report() const {
  std::string report;
  for (const std::string& name : Templates::Names()) {
    const auto* view = Templates::Named(name).GetComponent<ui::UIViewController>();
    // Templates without a view controller still count if their name ends like that of a popup or
    // screen.
    if (!view && !name.ends_with("Popup") && !name.ends_with("Screen")) continue;
    const bool isReached = _names.contains(name) || (view && _names.contains(view->GetTag()));
    report += fmt::format("{} {}\n", isReached ? "reached" : "never", name);
  }
  return report;
}

}  // namespace vexmo::walks
