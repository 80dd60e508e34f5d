/*
 * Shows a league's chest closed or open, with sprites looked up by the league id that Init keeps.
 * Init therefore has to come before UpdateChest.
 */
#include "events/views/leagues/LeagueChest.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "events/views/leagues/LeagueDataSource.h"

namespace vexmo::events {

void LeagueChest::Init(LeagueChestData data) {
  _data = std::move(data);
  UpdateChest(false);
  // The optional second image gets the open chest once, whatever the claim state.
  if (_openImage) _openImage->SetSprite(LeagueDataSource::Instance().LeagueOfId(_data.League).SpriteChestOpen);
  Log::Information("League chest - league \"{}\", score: {}", _data.League, _data.Score);
}

void LeagueChest::UpdateChest(bool isClaimed) {
  const LeagueData league = LeagueDataSource::Instance().LeagueOfId(_data.League);
  _image->SetSprite(isClaimed ? league.SpriteChestOpen : league.SpriteChest);
  // A league without a sprite gives null, and the image is then switched off.
  _image->SetEnabled(_image->Sprite() != nullptr);
}

void LeagueChest::Fade(float alpha) { Tween::Alpha(*_image, alpha, 0.2); }

const Register<LeagueChest> registered;

}  // namespace vexmo::events
