/*
 * Both GetTemplate overloads end in Find, which takes the test as a function, so the search order
 * and the logged error are the same for a tag and a type.
 */
#include "ui/system/UISystemSources.h"

#include "engine/core/Log.h"
#include "engine/objects/AssetsOfType.h"

namespace vexmo::ui {

const UIViewController* UISystemSources::GetTemplate(std::string_view tag) const {
  return Find(tag, [tag](const UIViewController& view) { return view.IsView(tag); });
}

const UIViewController* UISystemSources::Find(std::string_view wanted,
                                              const std::function<bool(const UIViewController&)>& fits) const {
  for (const auto& source : _source)
    if (const auto* found = source->TryGetTemplate(fits)) return found;
  // A listed source may come up again here, which cannot change the outcome: it had nothing that
  // fits.
  for (const std::string& name : AssetsOfType("ViewsSource"))
    if (const auto* found = Assets::Named<ViewsSource>(name).TryGetTemplate(fits)) return found;
  Log::Error("No ViewsSource lists the view {}", wanted);
  return nullptr;
}

const Register<UISystemSources> registered;

}  // namespace vexmo::ui
