#pragma once

#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::ui {

// A mark that fades in and out; it begins as its file says.
class NonPersistedToggle : public ToggleComponent {
 public:
  void OnClick() { Toggle(); }
  bool GetValue() const { return _isActive; }

  void AnimateIndicator() override;
  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<ToggleComponent>(Field("defaultOn", &NonPersistedToggle::_defaultValueTrue));
  }
  static constexpr auto Methods() { return MethodTable(Method("OnClick", &NonPersistedToggle::OnClick)); }

 private:
  bool _defaultValueTrue = false;
  Ref<Image> _indicatorImage;
  Tween _fade;
};

}  // namespace vexmo::ui
