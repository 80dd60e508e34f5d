/*
 * Serves as the source of the list view, answering for the number, height and content of the cells
 * from what SetData has stored.
 */
#pragma once

#include "login/picker/CellViewAccount.h"
#include "login/picker/DeviceLoginUsersData.h"

namespace vexmo::login {

// The accounts of this device by name.
class AccountScrollView : public Component, public ListSource {
 public:
  void SetData(const std::shared_ptr<DeviceLoginUsersData>& data);

  int GetNumberOfCells(ListView&) override { return int(_data.size()); }
  float GetCellViewSize(ListView&, int) override { return _accountCellHeight; }
  ListCell* GetCellView(ListView& list, int dataIndex, int cellIndex) override;

  static constexpr auto Fields() {
    return FieldTable(Field("scroller", &AccountScrollView::_scroller), Field("cell", &AccountScrollView::_cell));
  }

 private:
  void Init();

  Ref<ListView> _scroller;
  Ref<CellViewAccount> _cell;
  // Zero until Init has measured a sample; all cells share it.
  float _accountCellHeight = 0;
  std::vector<std::shared_ptr<AccountPickerCellData>> _data;
  // Lets SetData call Init each time, though its work is done once.
  bool _inited = false;
};

}  // namespace vexmo::login
