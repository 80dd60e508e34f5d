/*
 * Shows a league's sprite, or nothing if it has none, and greys it through a material of its own.
 */
#include "events/views/leagues/LeagueBadge.h"

#include "engine/objects/ComponentClass.h"
#include "events/views/leagues/LeagueDataSource.h"

namespace vexmo::events {

void LeagueBadge::SetLeague(std::string_view id) {
  _image->SetSprite(LeagueDataSource::Instance().LeagueOfId(id).Sprite);
  _image->SetEnabled(_image->Sprite() != nullptr);
}

void LeagueBadge::SetBlendLevel(float level) {
  if (level >= 1) return _image->SetMaterial(nullptr);
  if (!_image->Material()) _image->SetMaterial(std::make_shared<Material>(Effect::Grey));
  // The shader value runs the other way: a level of 0.25 sets 0.75. At 1 the material is dropped
  // altogether.
  _image->Material()->Set("_BlendLevel", 1 - level);
}

const Register<LeagueBadge> registered;

}  // namespace vexmo::events
