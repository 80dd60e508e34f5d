/*
 * Keeps the chest's data beside its images, so that the controller can read back the score to
 * reach and the rewards to pay.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "events/leagues/RewardsSettings.h"

namespace vexmo::events {

// The picture of a league's chest.
class LeagueChest : public Component {
 public:
  const LeagueChestData& Data() const { return _data; }
  void Init(LeagueChestData data);
  void UpdateChest(bool isClaimed);
  void Fade(float alpha);

  static constexpr auto Fields() {
    return FieldTable(Field("image", &LeagueChest::_image), Optional("openImage", &LeagueChest::_openImage));
  }

 private:
  // _openImage may be left unset, so it is tested before use.
  Ref<Image> _image, _openImage;
  LeagueChestData _data;
};

}  // namespace vexmo::events
