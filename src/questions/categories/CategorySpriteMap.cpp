/*
 * Looks up a category's name, sprites and languages, and keeps the sprites it has found.
 */
#include "questions/categories/CategorySpriteMap.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"

namespace vexmo::questions {

namespace {

// Calls back before it returns, with an empty sprite when none has that name. A miss isn't kept,
// so the next call looks again.
SpriteRef Load(SpriteRef& kept, const std::string& name, const CategorySpriteMap::SpriteLoaded& loaded) {
  if (!kept && Sprite::Exists(name)) kept = Sprite::Named(name);
  loaded(kept);
  return kept;
}

}  // namespace

std::string CategorySpriteMap::GetName() const {
  const std::string text = services::Localisation::Text("pick_category_name_display_" + ID);
  const std::vector<std::string> lines = Split(text, "\\n");
  // Chosen from the first two parts and used for every break: "Art\nMusic" becomes "Art Music",
  // but "Geo-\ngraphy" becomes "Geo-graphy".
  const char* joiner = lines.size() < 2 || lines[0].ends_with('-') || lines[1].starts_with('-') ? "" : " ";
  return Replace(Replace(text, "\\n", joiner), "\n", joiner);
}

SpriteRef CategorySpriteMap::GetSprite(const SpriteLoaded& loaded) const {
  return Load(_sprite, "QuestionsCards/" + spriteId, loaded);
}

SpriteRef CategorySpriteMap::GetBadge(const SpriteLoaded& loaded) const {
  return Load(_badge, "ArenaBadges/" + badgeId, loaded);
}

bool CategorySpriteMap::LanguageSupported(services::VXLanguageHelper::VXLanguage language) const {
  // Without a list the category is open to all languages; an empty list closes it to all.
  if (!supportedLanguages || !supportedLanguages->supportedLanguages) return true;
  return std::ranges::count(*supportedLanguages->supportedLanguages, language) > 0;
}

}  // namespace vexmo::questions
