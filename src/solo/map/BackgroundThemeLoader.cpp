/*
 * Parses a chapter's two colour strings and sets them on the gradient together.
 */
#include "solo/map/BackgroundThemeLoader.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

void BackgroundThemeLoader::Init(const ChapterLook& chapter) {
  const std::string &first = chapter.backgroundGradientColor1, &second = chapter.backgroundGradientColor2;
  if (first.empty() || second.empty()) return;
  // A colour that is given but can't be parsed turns fully transparent, while an empty one leaves
  // the gradient untouched.
  constexpr Colour unreadable{0, 0, 0, 0};
  _gradient->SetGradientColors(ParseColour(first).value_or(unreadable), ParseColour(second).value_or(unreadable));
}

const Register<BackgroundThemeLoader> registered;

}  // namespace vexmo::solo
