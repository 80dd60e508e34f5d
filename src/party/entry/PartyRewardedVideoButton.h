/*
 * Declares a button whose owner supplies the event and the play action through Init and refreshes
 * its look through UpdateState. IsVideoReady needs no instance, so the owner can decide first
 * whether to show the button at all.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::party {

class PartyEventData;

// Pays the entry of a round with a video.
class PartyRewardedVideoButton : public Component {
 public:
  static bool IsVideoReady();

  void Init(std::shared_ptr<PartyEventData> event, Action<> play);
  void UpdateState();

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("icon", &PartyRewardedVideoButton::_icon),
                      Field("button", &PartyRewardedVideoButton::_button));
  }

 private:
  void TryShowVideoAd();
  void ShowVideo(bool);

  Ref<Image> _icon;
  Ref<ui::VXButton> _button;
  std::shared_ptr<PartyEventData> _eventData;
  Action<> _playCallback;
};

}  // namespace vexmo::party
