#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"

namespace vexmo::events {

struct EnergyUpdated;

// What the play button asks for.
struct StartPlayButtonsModel {
  enum class PlayButtonState { Free, Paying };

  PlayButtonState State = PlayButtonState::Free;
  int RetryCost = 0;
};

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
                      Field("video", &B::_videoButton), Field("cost", &B::_costContainer),
                      Field("price", &B::_priceText), Field("energy", &B::_energyContainer));
  }

 private:
  void SetInteractable(bool isInteractable);
  void OnEnergyUpdated(const EnergyUpdated&) { UpdatePlayButton(); }
  static StartPlayButtonsModel ReadModel();
  void UpdatePlayButton();
  void PlayButtonPressed();
  static bool CloseIfOver();

  std::string _placementName;
  Ref<ui::VXButton> _playButton;
  Ref<ads::VideoButton> _videoButton;
  Ref<GameObject> _costContainer, _energyContainer;
  Ref<Text> _priceText;
  std::optional<economy::Offer> _entry;  // none: for energy
};

}  // namespace vexmo::events
