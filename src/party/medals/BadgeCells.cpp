/*
 * Draws the rows in the list of medals. A row's Init hands each of its badges to an item, and the
 * item hands the three counts to its medals. Rows for running parties and plain rows share this
 * code; what one kind of item lacks is optional and skipped when absent.
 */
#include "party/medals/BadgeCellData.h"
#include "party/round/ShowCategoryBadge.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/looks/UIGradient.h"
#include "ui/widgets/themes/ThemeData.h"

namespace vexmo::party {

namespace {

class BadgeMedal : public Component {
 public:
  void InitMedal(int count) {
    _count->Content = fmt::format("x{}", count);
    // A medal that was never won is hidden, not shown as "x0".
    Object().SetActive(count > 0);
  }

  static constexpr auto Fields() { return FieldTable(Field("count", &BadgeMedal::_count)); }

 private:
  Ref<Text> _count;
};

// A category with its medals. That of a running party also has a ground, and can be tapped.
class BadgeRowCellItem : public Component {
 public:
  void SetData(const PartyBadgeData& data) {
    _name->Content = data.CategoryName;
    ShowCategoryBadge(*_badgeIcon, data.CategorySpriteMap);
    // The order of the medals must be gold, silver, bronze, as in Counts. A fourth would make at()
    // throw.
    for (size_t place = 0; place < _medals.size(); ++place) _medals[place]->InitMedal(data.Medals.at(place));
    // The score is 0 just when all three counts are, given that CountsOf leaves none below 0: a
    // lone bronze already gives 1.
    if (_noMedalsText) _noMedalsText->SetActive(data.MedalScore() == 0);
    const ui::ColourPair& colours = data.SpecialCategory ? _specialColours : _classicColours;
    if (_background) _background->SetGradientColors(colours.first, colours.second);
    if (!_button) return;
    // An item can be given new data, and without this a tap would also run the actions of the
    // categories it showed before.
    _button->OnClick.Clear();
    _button->OnClick.Add(data.Action);
  }

  static constexpr auto Fields() {
    using I = BadgeRowCellItem;
    return FieldTable(Field("name", &I::_name), Field("badge", &I::_badgeIcon), Field("medals", &I::_medals),
                      Optional("noMedals", &I::_noMedalsText), Optional("button", &I::_button),
                      Optional("background", &I::_background), Field("classicColours", &I::_classicColours),
                      Field("specialColours", &I::_specialColours));
  }

 private:
  Ref<Text> _name;
  Ref<Image> _badgeIcon;
  std::vector<Ref<BadgeMedal>> _medals;
  Ref<GameObject> _noMedalsText;
  Ref<Button> _button;
  Ref<ui::UIGradient> _background;
  ui::ColourPair _classicColours, _specialColours;
};

// Row sets the height through its data type; the rest works the same for both kinds.
template <class Row>
class BadgeRowCell : public ui::CellView<Row> {
 public:
  void Init() override {
    const std::vector<PartyBadgeData>& badges = this->_data->Badges;
    for (size_t slot = 0; slot < _cellItems.size(); ++slot) {
      // With three slots and two badges the last slot is hidden. Badges beyond the number of slots
      // are not shown.
      _cellItems[slot]->Object().SetActive(slot < badges.size());
      if (slot < badges.size()) _cellItems[slot]->SetData(badges[slot]);
    }
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("items", &BadgeRowCell::_cellItems)); }

 private:
  std::vector<Ref<BadgeRowCellItem>> _cellItems;
};

class NoBadgesCell : public ui::CellView<NoBadgesCellData> {
 public:
  void Init() override {}
};

// Each kind of row is registered under its own name, the two forms of the template included.
const RegisterComponent<BadgeMedal> medal("BadgeMedal");
const RegisterComponent<BadgeRowCellItem> item("BadgeRowCellItem");
const RegisterComponent<BadgeRowCell<ListDataBadgeRow>> row("BadgeRowCell");
const RegisterComponent<BadgeRowCell<ActiveListDataBadgeRow>> activeRow("ActiveBadgeRowCell");
const RegisterComponent<NoBadgesCell> noBadges("NoBadgesCell");

}  // namespace

}  // namespace vexmo::party
