#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::services {

using VXLanguage = services::VXLanguageHelper::VXLanguage;

struct FlagData {
  SpriteRef sprite;
  VXLanguage language = VXLanguage::None;

  static constexpr auto Fields() {
    return FieldTable(Field("sprite", &FlagData::sprite), Field("language", &FlagData::language));
  }
};

// The flag of every language that the game is played in.
class FlagsSource : public DataAsset {
 public:
  static FlagsSource& Instance() { return Assets::Named<FlagsSource>("FlagsSource"); }

  // None for a language without a flag.
  SpriteRef GetFlag(VXLanguage language) const;
  SpriteRef GetFlag(const std::string& locale) const;
  SpriteRef GetFlag() const;  // of the present language

  static constexpr auto Fields() { return FieldTable(Field("flags", &FlagsSource::_flags)); }

 private:
  std::vector<FlagData> _flags;
};

}  // namespace vexmo::services
