/*
 * Builds the namespace that decides which players share rooms, and the category model shown for a
 * level.
 */
#include "events/model/GameEventHelper.h"

#include "questions/categories/CategorySpriteMapper.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::events {

namespace {
// Clamping first keeps each part within two digits. Red 1, green 0.5, blue 0 and alpha 1 give
// #FF8000FF, as 127.5 rounds to the even 128.
std::string HexText(Colour colour) {
  std::string text = "#";
  for (const float part : {colour.r, colour.g, colour.b, colour.a})
    text += fmt::format("{:02X}", ToInt(RoundHalfToEven(Clamp(part, 0, 1) * 255)));
  return text;
}
}  // namespace

std::string GameEventHelper::GetRoomNamespace(const std::optional<std::string>& league) {
  return services::VXLanguageHelper::GetCurrentLocale() + (league ? "-l:" + *league : "");
}

questions::BaseCategoryDataModel GameEventHelper::GetCategoryBaseModel(std::string_view categoryId,
                                                                       const LevelConfig& level) {
  const questions::CategorySpriteMap& map = *questions::CategorySpriteMapper::Instance().GetMap(categoryId);
  const auto& names = level.QuestionParams.TaggedCategoryNames;
  // The test for an empty list comes before front(), which needs an element.
  const bool isNamedByLevel = level.SpecialCategory && names && !names->empty();
  return {map.ID, isNamedByLevel ? names->front() : map.GetName(), HexText(map.GetLeftColor())};
}

}  // namespace vexmo::events
