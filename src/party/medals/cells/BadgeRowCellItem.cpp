/*
 * Shows one category in a row slot: name, icon, medals, colours and tap action, skipping the
 * optional parts that are absent.
 */
#include "party/medals/cells/BadgeRowCellItem.h"

#include "party/round/ShowCategoryBadge.h"

namespace vexmo::party {

void BadgeRowCellItem::SetData(const PartyBadgeData& data) {
  _name->Content = data.CategoryName;
  ShowCategoryBadge(*_badgeIcon, data.CategorySpriteMap);
  const auto [gold, silver, bronze] = data.Medals;
  _badgeMedals->Init(gold, silver, bronze);
  if (_noMedalsText) _noMedalsText->SetActive(data.MedalScore() == 0);
  const ui::ColourPair& colours = data.SpecialCategory ? _specialColours : _classicColours;
  if (_background) _background->SetGradientColors(colours.first, colours.second);
  if (!_button) return;
  // Cleared first, or an item given new data would also keep the action of its former category.
  _button->OnClick.Clear();
  _button->OnClick.Add(data.Action);
}

const Register<BadgeRowCellItem> registered;

}  // namespace vexmo::party
