/*
 * Gives widget tests short ways to show a template, find a component in it, or make one from JSON.
 */
#pragma once

#include "engine/objects/Template.h"
#include "tests/ui/ViewTrace.h"

namespace vexmo::ui {

// Shows widgets and lets their time pass.
class WidgetTest : public ViewTest {
 protected:
  static GameObject& Show(const std::string& name) { return Instantiate(Templates::Named(name)); }
  template <class T>
  static T& Show(const std::string& name) {
    // The result is dereferenced unchecked, so the template must hold a T.
    return *Show(name).template GetComponentInChildren<T>(true);
  }
  static GameObject& Read(const std::string& name, const std::string& view) {
    Templates::Add(name, ParseJson(view));
    return Show(name);
  }
};

}  // namespace vexmo::ui
