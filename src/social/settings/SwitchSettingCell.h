#pragma once

#include "social/settings/SettingCell.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::social {

// A row with a switch.
class SwitchSettingCell : public SettingCell {
 public:
  void Init() final { _toggle->Toggle(IsOn(), true); }

  static constexpr auto Fields() { return ExtendFields<SettingCell>(Field("toggle", &SwitchSettingCell::_toggle)); }

 protected:
  virtual bool IsOn() const = 0;
  virtual void Store(bool isOn) = 0;
  void OnClick() final { Store(_toggle->Toggle()); }

 private:
  Ref<ui::ToggleComponent> _toggle;
};

}  // namespace vexmo::social
