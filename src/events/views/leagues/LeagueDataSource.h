/*
 * Holds the sprites and the sound of each league in one shared asset, found by id or by place in
 * the list. Lookups return copies, so changing a result leaves the asset as it was.
 */
#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"
#include "services/audio/AudioData.h"

namespace vexmo::events {

struct LeagueData {
  std::string Id;
  SpriteRef Sprite, SpriteChest, SpriteChestOpen, ChestKey;
  Ref<services::AudioData> AudioData;

  static constexpr auto Fields() {
    using D = LeagueData;
    // The field names differ from the members they fill: "badge" goes to Sprite and "key" to
    // ChestKey.
    return FieldTable(Field("id", &D::Id), Field("badge", &D::Sprite), Field("chest", &D::SpriteChest),
                      Field("openChest", &D::SpriteChestOpen), Field("key", &D::ChestKey),
                      Field("sound", &D::AudioData));
  }
};

// How each league looks and sounds.
class LeagueDataSource : public DataAsset {
 public:
  // The asset is found by this name.
  static LeagueDataSource& Instance() { return Assets::Named<LeagueDataSource>("LeagueDataSource"); }

  LeagueData LeagueOfId(std::string_view id) const;  // an empty record for one that isn't here
  LeagueData LeagueOfIndex(int index) const;         // likewise

  static constexpr auto Fields() { return FieldTable(Field("leagues", &LeagueDataSource::_leagues)); }

 private:
  std::vector<LeagueData> _leagues;
};

}  // namespace vexmo::events
