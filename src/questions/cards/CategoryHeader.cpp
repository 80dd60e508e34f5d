/*
 * Colours the header and fits the name's line breaks to whether its text wraps.
 */
#include "questions/cards/CategoryHeader.h"

#include "engine/core/Strings.h"
#include "engine/objects/Palette.h"

namespace vexmo::questions {

void CategoryHeader::Show(std::string_view name, Colour colour) {
  // Hyphenated breaks go first, or "A-\nB" would end as "A- B" instead of "A-B".
  _categoryText->Content = _categoryText->Wraps ? std::string(name) : Replace(Replace(name, "-\n", "-"), "\n", " ");
  _categoryText->SetColour(Palette::TextOn(colour));
  _categoryBackground->SetColour(colour);
}

const Register<CategoryHeader> registered;

}  // namespace vexmo::questions
