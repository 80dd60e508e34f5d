/*
 * Feeds the list with the device's accounts, sorted by username. SetData wraps each account with
 * the tap action, fits the panel to them and reloads the list, which gets its cells from
 * GetCellView.
 */
#include "login/picker/AccountScrollView.h"

#include "engine/core/Strings.h"
#include "engine/objects/Template.h"

namespace vexmo::login {

void AccountScrollView::Init() {
  if (std::exchange(_inited, true)) return;
  _scroller->SetSource(*this);
  // Made only to measure its height.
  CellViewAccount& sample = Instantiate(*_cell, &Object());
  _accountCellHeight = sample.Transform().Size().y;
  sample.Object().DestroyAtOnce();
}

void AccountScrollView::SetData(const std::shared_ptr<DeviceLoginUsersData>& data) {
  Init();
  _data.clear();
  if (data) {
    auto& users = *data->SessionUsers;
    // Sorts the shared vector itself, so its other holders see the new order. A missing name
    // counts as empty and comes first.
    std::stable_sort(users.begin(), users.end(), [](const auto& a, const auto& b) {
      return CompareIgnoringCase(a.username.value_or(""), b.username.value_or("")) < 0;
    });
    for (const auto& user : users) {
      auto& cell = *_data.emplace_back(std::make_shared<AccountPickerCellData>());
      cell.SessionUser = user;
      cell.OnClick = data->OnClick;
    }
  }
  // The panel around the list is no higher than its accounts need.
  RectTransform& panel = Object().Parent()->Transform;
  // A view 600 high with 3 cells of 150 has 150 to spare, which the panel loses. With too many
  // accounts this is negative and the height stays.
  const float spare = Transform().Size().y - _accountCellHeight * float(_data.size());
  if (spare > 0) panel.SetHeight(panel.Size().y - spare);
  _scroller->Reload();
}

ListCell* AccountScrollView::GetCellView(ListView& list, int dataIndex, int) {
  CellViewAccount& cell = list.GetCellView(*_cell);
  cell.SetData(_data[size_t(dataIndex)]);
  return &cell;
}

const Register<AccountScrollView> registered;

}  // namespace vexmo::login
