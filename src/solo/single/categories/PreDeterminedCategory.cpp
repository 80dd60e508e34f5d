/*
 * Dresses the button for one category and reports that category's id when it is pressed.
 */
#include "solo/single/categories/PreDeterminedCategory.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Palette.h"
#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::solo {

void PreDeterminedCategory::SetCategory(const std::string& name, Colour colour, int categoryId, Action<int> callback) {
  _name->Content = name;
  // The text colour is derived from the background colour, so the two have to be set from the same
  // value.
  _name->SetColour(Palette::TextOn(colour));
  _background->SetColour(colour);
  _badge->SetSprite(questions::CategorySpriteMapper::Instance().GetMap(std::to_string(categoryId))->GetBadge());
  // The card is filled again for later offers; without this, one press would also report the
  // earlier ids.
  _button->OnClick.Clear();
  _button->OnClick.Add([callback, categoryId] { callback(categoryId); });
}

const Register<PreDeterminedCategory> registered;

}  // namespace vexmo::solo
