/*
 * Spreads the items of one row over the cells that it holds, one item to a cell.
 */
#include "social/editor/AvatarItemRowCellData.h"
#include "social/editor/CellViewAvatarItem.h"
#include "ui/lists/CellView.h"

namespace vexmo::social {

namespace {

class CellViewAvatarItemRow : public ui::CellView<AvatarItemRowCellData> {
 public:
  void Init() override {
    // Goes by cells, not items: with three cells and two items, the third is hidden instead of
    // keeping its former item.
    for (size_t index = 0; index < _cells.size(); ++index)
      if (index < _data->Items.size())
        _cells[index]->Show(*_data, index);
      else
        _cells[index]->Object().SetActive(false);
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("cells", &CellViewAvatarItemRow::_cells)); }

 private:
  std::vector<Ref<CellViewAvatarItem>> _cells;
};

}  // namespace

const Register<CellViewAvatarItemRow> registered;

}  // namespace vexmo::social
