#pragma once

#include "economy/counters/SectionButton.h"
#include "economy/store/StoreConfig.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::economy {

struct ShopPopupModel : ui::IViewModel {
  std::optional<SectionData> Section;  // none for an offer
  bool ProductsLoaded = true;
  std::shared_ptr<ShopPopupModel> Previous;  // where closing leads back to
  std::string OfferHighlight;                // the campaign key of an offer to show alone

  bool IsStillTrue() const override;
};

class ShopPopupScroller : public ui::BaseScroller<ShopPopupModel> {
 protected:
  void AddCells() override;
};

// One section of the shop, or one offer, over any screen. ShopHelper opens it.
class ShopPopup : public ui::BaseScrollerViewController<ShopPopupModel, ShopPopupScroller> {
 public:
  void SetModel(const ui::ViewModelRef& model) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;
  void Close();

  void Start() override;

  static constexpr auto Fields() {
    using P = ShopPopup;
    return ExtendFields<BaseScrollerViewController>(
        Field("panel", &P::_panel), Field("sectionTab", &P::_sectionTab), Field("picture", &P::_picture),
        Field("headerText", &P::_headerText), Field("infoLines", &P::_infoLines), Field("details", &P::_details),
        Field("coinCounter", &P::_coinCounter), Field("ticketCounter", &P::_ticketCounter));
  }
  static constexpr auto Methods() { return MethodTable(Method("Close", &ShopPopup::Close)); }

 private:
  void SetUp();
  void ShowSection(const SectionData& section);
  void LeaveOutCounters();
  void ShowOffer();
  void ShowCounter(CurrencyCounter& counter, services::CurrencyType type);
  void SetInfoText(const std::vector<std::string>& terms);
  void SetHeights(float list, float popup);
  void ShowCurrency(services::CurrencyType type);
  void ReplaceBy(const std::shared_ptr<ShopPopupModel>& model);

  Ref<GameObject> _panel;
  Ref<SectionButton> _sectionTab;
  Ref<GameObject> _picture;  // where there is no tab
  Ref<Text> _headerText;
  std::vector<Ref<Text>> _infoLines;
  Ref<HorizontalLayoutGroup> _details;  // holds the counters
  Ref<CurrencyCounter> _coinCounter, _ticketCounter;

  std::shared_ptr<ShopPopupModel> _model;
  bool _isStarted = false;
};

}  // namespace vexmo::economy
