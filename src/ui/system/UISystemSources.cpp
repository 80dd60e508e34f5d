#include "ui/system/UISystemSources.h"

namespace vexmo::ui {

const RegisterAsset<ViewsSource> viewsSource("ViewsSource");
const RegisterAsset<UISystemSources> uiSystemSources("UISystemSources");

const UIViewController* UISystemSources::GetTemplate(std::string_view tag) const {
  for (const auto& source : _source)
    if (const auto* found = source->TryGetTemplate([&](const UIViewController& view) { return view.IsView(tag); }))
      return found;
  return nullptr;
}

}  // namespace vexmo::ui
