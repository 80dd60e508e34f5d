/*
 * Base for a screen around one list: it takes the scroller from the field "scroller" and hands it
 * to subclasses and callers. The constraint also admits BaseScroller itself, which is abstract;
 * then the field is optional and CompleteTemplate logs a warning.
 */
#pragma once

#include "engine/core/Log.h"
#include "ui/lists/BaseScroller.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ui {

// A screen that is one list.
template <class TViewModel, class TScroller>
  requires std::is_base_of_v<BaseScroller<TViewModel>, TScroller>
class BaseScrollerViewController : public UIViewController {
 public:
  // Needs the field to be set, which an abstract TScroller doesn't guarantee.
  TScroller& Scroller() const { return *_scroller; }

  void CompleteTemplate() override {
    UIViewController::CompleteTemplate();
    if constexpr (std::is_abstract_v<TScroller>)
      Log::Warning(
          "{0}<TViewModel,<color=#ff9900>TScroller</color>> - The BaseScroller class was passed into TScroller. You "
          "can ignore this if you don't plan to use the Scroller in your {0} class, otherwise you must extend "
          "BaseScroller instead.",
          Class().name);
  }

  static constexpr auto Fields() {
    constexpr bool isPlain = std::is_abstract_v<TScroller>;  // then there may be none
    return ExtendFields<UIViewController>(
        Field<BaseScrollerViewController, Ref<TScroller>>{"scroller", &BaseScrollerViewController::_scroller, isPlain});
  }

 protected:
  Ref<TScroller> _scroller;
};

}  // namespace vexmo::ui
