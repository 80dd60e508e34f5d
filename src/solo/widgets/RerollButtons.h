#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"
#include "engine/canvas/Text.h"

namespace vexmo::solo {

struct RerollOffer {
  std::vector<int> prices;  // of the first, second … reroll; without any it isn't for sale
  std::string reason;       // for the coins
  std::string placement;    // of the video
  Action<int> onReroll;     // with the price paid, 0 after a video
  Function<bool()> canBuy;  // asked before a video, too; none: always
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
  void Reroll();
  void AnimatePrice();  // the button rests meanwhile
  void OnVideoWatched();
  void UpdateButtons();

  Ref<ui::VXButton> _rerollButton;
  Ref<ads::VideoButton> _videoButton;
  Ref<Text> _priceText;
  RerollOffer _offer;
  economy::Offer _next;
  int _rerollCount = 0;
  bool _hasUsedVideoReroll = false;
};

}  // namespace vexmo::solo
