/*
 * Declares a bar of two buttons at a fixed height.
 */
#pragma once

#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

struct ProfileViewNavbarData : ui::FixedCellData<120> {};

// Leads to the settings and to the help.
class CellProfileNavbar : public ui::CellView<ProfileViewNavbarData> {
 public:
  // Empty because the data carries no values, and the buttons are connected once in Start.
  void Init() override {}
  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("settings", &CellProfileNavbar::_settingsButton),
                                  Field("help", &CellProfileNavbar::_helpButton));
  }

 private:
  Ref<ui::VXButton> _settingsButton, _helpButton;
};

}  // namespace vexmo::social
