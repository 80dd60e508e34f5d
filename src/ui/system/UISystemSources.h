#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// A list of views that are opened by their type.
class ViewsSource : public DataAsset {
 public:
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

class UISystemSources : public DataAsset {
 public:
  // The first that fits, or none.
  template <class T>
  const T* GetTemplate() const {
    for (const auto& source : _source)
      if (const T* found = source->TryGetTemplate<T>()) return found;
    return nullptr;
  }
  const UIViewController* GetTemplate(std::string_view tag) const;

  static constexpr auto Fields() { return FieldTable(Field("sources", &UISystemSources::_source)); }

 private:
  std::vector<Ref<ViewsSource>> _source;
};

}  // namespace vexmo::ui
