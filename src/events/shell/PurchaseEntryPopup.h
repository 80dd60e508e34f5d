#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"
#include "engine/canvas/Image.h"
#include "events/metas/tiles/TilesCategory.h"
#include "events/model/EventPurchaseData.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {
class CurrencyCounter;
}

namespace vexmo::events {

// The tile that the entry is for.
struct PurchaseEntryBadgeModel {
  TilesCategory tilesConfigCategory;
  int score = -1;  // the best so far
  int maxScore = 0;
};

struct PurchaseEntryPopupModel : ui::IViewModel {
  std::optional<int> SingleEntryCost;  // none: not for coins
  Action<EventPurchaseData> OnPurchaseResult;
  PurchaseEntryBadgeModel badgeModel;

  bool IsStillTrue() const override;
};

// Out of energy: offers the entry for coins or a video.
class PurchaseEntryPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool = false) override { Close({}); }
  void Awake() override;

  static constexpr auto Fields() {
    using P = PurchaseEntryPopup;
    return ExtendFields<UIViewController>(Field("adButton", &P::_adButton), Field("coinButton", &P::_glintsButton),
                                          Field("price", &P::_priceText), Field("badge", &P::_badgeImage),
                                          Field("categoryName", &P::_categoryNameText), Field("score", &P::_scoreText),
                                          Field("title", &P::_title), Field("currencyCounter", &P::_currencyCounter));
  }

 private:
  void UpdateContent(const PurchaseEntryBadgeModel& badge);
  void WatchedAd();
  void Close(EventPurchaseData result);

  Ref<ads::VideoButton> _adButton;
  Ref<ui::VXButton> _glintsButton;
  Ref<Text> _priceText, _categoryNameText, _scoreText, _title;
  Ref<Image> _badgeImage;
  Ref<economy::CurrencyCounter> _currencyCounter;
  std::shared_ptr<PurchaseEntryPopupModel> _model;  // until it closes, so that a second tap pays nothing
  economy::Offer _entry;                            // likewise
};

}  // namespace vexmo::events
