#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"

namespace vexmo::events {

// Play for energy, else for coins, or for a video: the template "StartPlayButtons".
class StartPlayButtons : public Component {
 public:
  void SetRewardedVideoPlacementName(std::string placementName);
  void UpdateRVState();
  void EnableInteraction() { SetInteractable(true); }
  void DisableInteraction() { SetInteractable(false); }

  void Start() override;

  static constexpr auto Fields() {
    using B = StartPlayButtons;
    return FieldTable(Field("placementName", &B::_placementName), Field("play", &B::_playButton),
                      Field("pay", &B::_payButton), Field("price", &B::_priceText), Field("nextTry", &B::_nextTry),
                      Field("video", &B::_videoButton));
  }

 private:
  void SetInteractable(bool isInteractable);
  void UpdateButtons();
  void PlayButtonPressed();
  static bool CloseIfOver();

  std::string _placementName;
  Ref<ui::VXButton> _playButton, _payButton;
  Ref<ui::VXButton> _nextTry;  // rests in the free button's place, so that no price comes up there
  Ref<ads::VideoButton> _videoButton;
  Ref<Text> _priceText;
  economy::Offer _entry;  // for coins
};

}  // namespace vexmo::events
