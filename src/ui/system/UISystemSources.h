#pragma once

#include "ui/system/ViewsSource.h"

namespace vexmo::ui {

// The sources that it lists, then every data file of the type ViewsSource, each loaded when the search reaches it.
class UISystemSources : public DataAsset {
 public:
  // The first that fits; or none, with an error in the log.
  template <class T>
  const T* GetTemplate() const {
    return static_cast<const T*>(
        Find(TypeName<T>(), [](const UIViewController& view) { return dynamic_cast<const T*>(&view) != nullptr; }));
  }
  const UIViewController* GetTemplate(std::string_view tag) const;

  static constexpr auto Fields() { return FieldTable(Field("sources", &UISystemSources::_source)); }

 private:
  const UIViewController* Find(std::string_view wanted, const std::function<bool(const UIViewController&)>& fits) const;

  std::vector<Ref<ViewsSource>> _source;
};

}  // namespace vexmo::ui
