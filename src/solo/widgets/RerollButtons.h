#pragma once

#include "engine/canvas/Text.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

struct RerollOffer {
  std::vector<int> prices;  // of the first, second … reroll; without any it isn't for sale
  std::string reason;       // for the coins
  std::string placement;    // of the video
  Action<int> onReroll;     // with the price paid, 0 after a video
  Function<bool()> canBuy;  // none: always
  float priceLeaves = 0;    // the seconds in which the price shrinks before it grows again
};

// Other categories: for rising prices, or once for a video. The template "RerollButtons".
class RerollButtons : public Component {
 public:
  void Init(RerollOffer offer);                     // the prices begin again; a video that was watched stays used
  int RerollCount() const { return _rerollCount; }  // paid ones
  bool HasUsedVideoReroll() const { return _hasUsedVideoReroll; }
  int GetIncreasingRerollPrice() const;  // 0 when none is for sale

  void Awake() override;

  static constexpr auto Fields() {
    using R = RerollButtons;
    return FieldTable(Field("reroll", &R::_rerollButton), Field("price", &R::_priceText),
                      Field("video", &R::_videoButton));
  }

 private:
  void OnRerollClick();
  void AnimatePrice();  // the button rests meanwhile
  void OnVideoReward(const std::string& placement);
  void UpdateButtons();

  Ref<ui::VXButton> _rerollButton, _videoButton;
  Ref<Text> _priceText;
  RerollOffer _offer;
  int _rerollCount = 0;
  bool _hasUsedVideoReroll = false;
};

}  // namespace vexmo::solo
