/*
 * Holds an ordered list of views and looks one up by type or by a caller's test; the first match
 * wins, and null means there is none.
 */
#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// The views of one feature that are opened by their type.
class ViewsSource : public DataAsset {
 public:
  // Without a tag of its own the source goes by its asset name.
  const std::string& Tag() const { return _tag.empty() ? Name() : _tag; }

  // A subclass counts.
  template <class T>
  const T* TryGetTemplate() const {
    for (const auto& view : _source)
      if (const T* found = dynamic_cast<const T*>(view.Get())) return found;
    return nullptr;
  }
  template <class Predicate>
  const UIViewController* TryGetTemplate(const Predicate& predicate) const {
    // Empty entries are passed over, since the test takes a reference.
    for (const auto& view : _source)
      if (view && predicate(*view)) return view;
    return nullptr;
  }

  static constexpr auto Fields() {
    return FieldTable(Field("tag", &ViewsSource::_tag), Field("views", &ViewsSource::_source));
  }

 private:
  std::string _tag;
  std::vector<Ref<UIViewController>> _source;
};

}  // namespace vexmo::ui
