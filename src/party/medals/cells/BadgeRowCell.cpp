/*
 * Fills the item slots of a row from its badges, with one template for both the plain and the live
 * rows.
 */
#include "party/medals/cells/BadgeRowCellItem.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

namespace {

template <class Row>
class BadgeRowCell : public ui::CellView<Row> {
 public:
  void Init() override {
    const std::vector<PartyBadgeData>& badges = this->_data->Badges;
    for (size_t slot = 0; slot < _cellItems.size(); ++slot) {
      // The last row of a section can be short: one badge in three slots leaves two hidden.
      _cellItems[slot]->Object().SetActive(slot < badges.size());
      if (slot < badges.size()) _cellItems[slot]->SetData(badges[slot]);
    }
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("items", &BadgeRowCell::_cellItems)); }

 private:
  std::vector<Ref<BadgeRowCellItem>> _cellItems;
};

}  // namespace

// The names go by position, so their order must match that of the types.
const Register<BadgeRowCell<ListDataBadgeRow>, BadgeRowCell<ActiveListDataBadgeRow>> registered({"BadgeRowCell",
                                                                                                 "ActiveBadgeRowCell"});

}  // namespace vexmo::party
