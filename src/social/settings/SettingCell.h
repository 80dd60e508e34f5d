#pragma once

#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// A row of the settings, named by the identifier of its cell. Each cell reads what it shows for itself.
struct SettingCellData : ui::FixedCellData<144> {
  explicit SettingCellData(std::string cell) { UniqueId = std::move(cell); }
};

class SettingCell : public ui::CellView<SettingCellData> {
 public:
  void Init() override {}
  void Awake() override { _button->OnClick.Add({this, &SettingCell::OnClick}); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &SettingCell::_button)); }

 protected:
  virtual void OnClick() = 0;
  void SetLabel(std::string text) { _button->Text->Content = std::move(text); }

 private:
  Ref<ui::VXButton> _button;
};

}  // namespace vexmo::social
