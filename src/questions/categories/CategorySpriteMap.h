/*
 * Holds what the views need to draw a category. The ids come from the asset, and the sprites are
 * looked up by them on first use and kept. A derived map overrides the getters to take its name
 * and pictures from elsewhere.
 */
#pragma once

#include "engine/canvas/ColourGradient.h"
#include "engine/canvas/Sprite.h"
#include "questions/categories/LanguageWhiteList.h"

namespace vexmo::questions {

// How a category looks.
class CategorySpriteMap {
 public:
  using SpriteLoaded = Action<const SpriteRef&>;

  std::string name;
  std::string ID;
  std::string spriteId;
  std::string badgeId;
  Ref<LanguageWhiteList> supportedLanguages;

  virtual ~CategorySpriteMap() = default;

  virtual std::string GetName() const;  // in the player's language, on one line
  virtual SpriteRef GetSprite(const SpriteLoaded& loaded = {}) const;
  virtual SpriteRef GetBadge(const SpriteLoaded& loaded = {}) const;
  Colour GetLeftColor() const { return _categoryGradient.At(0); }
  Colour GetRightColor() const { return _categoryGradient.At(1); }
  bool LanguageSupported(services::VXLanguageHelper::VXLanguage language) const;

  static constexpr auto Fields() {
    using M = CategorySpriteMap;
    return FieldTable(Field("name", &M::name), Field("ID", &M::ID), Field("spriteId", &M::spriteId),
                      Field("badgeId", &M::badgeId), Optional("supportedLanguages", &M::supportedLanguages),
                      Field("categoryGradient", &M::_categoryGradient));
  }

 private:
  ColourGradient _categoryGradient;
  // Filled on demand by the const getters, hence mutable; not a stored field.
  mutable SpriteRef _sprite;
  mutable SpriteRef _badge;
};

}  // namespace vexmo::questions
