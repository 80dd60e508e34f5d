/*
 * Shows one section of the shop or one offer in a popup, and leads from section to section.
 * SetModel and Start may come in either order, and SetUp does its work only when both have
 * happened: it fills the list, sizes the popup, hides the counters and lets ShowSection or
 * ShowOffer turn on what they need. Moving to another section opens a clone with a new model whose
 * Previous is the current one, and Close follows that chain back before it really closes.
 */
#include "economy/shop/ShopPopup.h"

#include <set>

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/Catalogue.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Strings.h"
#include "engine/objects/Template.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/texts/Localisation.h"

namespace vexmo::economy {

using services::Broadcaster;
using services::CurrencyType;
using services::Localisation;

namespace {

// The popup grows with its list up to a limit: cells of 1000 give a popup of 1575, cells of 2000 a
// list of 1300 in a popup of 1875.
constexpr float MaxListHeight = 1300, HeightAroundList = 575;
constexpr float OfferListHeight = 600, OfferPopupHeight = 800;
constexpr float CountersHeight = 100;

}  // namespace

// A model without an offer stays true; one with an offer ends when the offer has left the
// catalogue or run out of time.
bool ShopPopupModel::IsStillTrue() const {
  const backend::OfferData* offer = Catalogue::FindOffer(OfferHighlight);
  return OfferHighlight.empty() || (offer && !Catalogue::HasEnded(*offer));
}

void ShopPopupScroller::AddCells() {
  // Until the products are loaded the list stays empty. The offer takes precedence over the
  // section if a model has both.
  if (!_model->ProductsLoaded) return;
  const auto& layout = CurrencyMethods::Instance().StoreLayout();
  ShopCells::Cells cells;
  if (!_model->OfferHighlight.empty())
    cells = ShopCells::OfHighlight(_model->OfferHighlight);
  else if (layout && _model->Section)
    cells = ShopCells::OfSection(*layout, _model->Section->Id);
  for (const auto& cell : cells) AddCell(cell);
}

// A popup that waits for its turn starts before it has its model.
void ShopPopup::SetModel(const ui::ViewModelRef& model) {
  _model = ui::ModelAs<ShopPopupModel>(model);
  SetUp();
}

void ShopPopup::Start() {
  UIViewController::Start();
  _isStarted = true;
  SetUp();
  // The popup may have started without a model, so there may be nothing to rebuild yet. Only the
  // list is filled anew; the heights and the header stay.
  const auto rebuild = [this] {
    if (_model) Scroller().Init(_model);
  };
  CurrencyMethods::Instance().GetCommerceMethods().OnCommerceDataUpdated.Add({this, rebuild});
  Broadcaster::Subscribe<services::OpenCoinShopPopupMessage>().Do(
      {this, [this](const services::OpenCoinShopPopupMessage& message) { ShowCurrency(message.Missing); }});
}

void ShopPopup::SetUp() {
  if (!_isStarted || !_model) return;
  Scroller().Init(_model);
  const float content = Scroller().GetAllCellsViewSize(), shown = std::min(content, MaxListHeight);
  SetHeights(shown, shown + HeightAroundList);
  // Scrolling is needed only when the cells reach the limit; below it the list is as high as its
  // content.
  Scroller().Scroller().SetScrollingVertically(content >= MaxListHeight);

  const bool hasTab = _model->Section && _model->Section->IsCurrencyBar;
  _sectionTab->Object().SetActive(hasTab);
  _picture->SetActive(!hasTab);
  _details->Object().SetActive(_model->Section.has_value());
  // Both counters start hidden, so that ShowSection and ShowOffer only have to turn on those they
  // want.
  _coinCounter->Object().SetActive(false);
  _ticketCounter->Object().SetActive(false);
  hasTab ? ShowSection(*_model->Section) : ShowOffer();
}

void ShopPopup::ShowSection(const SectionData& section) {
  _sectionTab->InitSection(true, section, this);
  _headerText->Content =
      FillIn(Localisation::Text("currency_shop_title"), {Localisation::Text(section.StoreHeaderLoca)});
  SetInfoText(section.DescriptionLocas);
  if (section.Id == ShopHelper::GetSectionName(CurrencyType::Coins)) return LeaveOutCounters();  // the tab shows them
  _coinCounter->Object().SetActive(true);
  _coinCounter->Init(CurrencyType::Coins, this, true, {this, &ShopPopup::ShowCurrency});
}

void ShopPopup::LeaveOutCounters() {
  _details->Object().SetActive(false);
  // Takes the counters' height off what SetHeights has just assigned, so it has to run after it:
  // 1575 becomes 1475.
  _panel->Transform.SizeDelta.y -= CountersHeight;
  Scroller().Transform().AnchoredPosition.y -= CountersHeight / 2;
}

void ShopPopup::ShowOffer() {
  const backend::OfferData* offer = _model->ProductsLoaded ? Catalogue::FindOffer(_model->OfferHighlight) : nullptr;
  if (const auto contents = offer ? Catalogue::ContentsOf(*offer) : std::nullopt) {
    // Collects the currencies of the bundle and its items. Things add an empty entry, which
    // matches neither counter.
    std::set<std::optional<backend::CurrencyId>> shown{CurrencyMethods::GetCurrencyIdForProduct(contents->Product)};
    for (const OfferItem& item : contents->Items) shown.insert(item.Currency);
    if (shown.contains(backend::CurrencyId::Coin)) ShowCounter(*_coinCounter, CurrencyType::Coins);
    if (shown.contains(backend::CurrencyId::Stamp)) ShowCounter(*_ticketCounter, CurrencyType::Tickets);
    // Once they are laid out: a flight lifts one counter out of the row, and the other must stay where it is.
    CallAfter(0, [this] { _details->SetEnabled(false); });
  }
  // Replaces the heights that SetUp derived from the cells, and does so even when the offer wasn't
  // found.
  SetHeights(OfferListHeight, OfferPopupHeight);
  _headerText->Content = Localisation::Text("VIEW_SHOP");
  SetInfoText({});
}

void ShopPopup::ShowCounter(CurrencyCounter& counter, CurrencyType type) {
  _details->Object().SetActive(true);
  counter.Object().SetActive(true);
  counter.Init(type, this);
}

// Lines beyond the terms are emptied and hidden, and terms beyond the lines are dropped. With 3
// lines and 1 term only the first line shows; an empty list hides them all.
void ShopPopup::SetInfoText(const std::vector<std::string>& terms) {
  for (size_t i = 0; i < _infoLines.size(); ++i) {
    _infoLines[i]->Content = i < terms.size() ? Localisation::Text(terms[i]) : "";
    _infoLines[i]->Object().SetActive(i < terms.size());
  }
}

void ShopPopup::SetHeights(float list, float popup) {
  Scroller().Transform().SizeDelta.y = list;
  _panel->Transform.SizeDelta.y = popup;
}

void ShopPopup::ShowCurrency(CurrencyType type) {
  const SectionData* section = ShopHelper::FindSection(type);
  // Uses `section` unchecked, so it may be called only after the null test below.
  const auto shows = [&](const std::shared_ptr<ShopPopupModel>& model) {
    return model && model->Section && model->Section->Id == section->Id;
  };
  if (!section || !_model || shows(_model)) return;
  // If the section asked for is the one the player came from, going back avoids a chain that grows
  // with each switch: coins, tickets, coins ends at the first coins model again.
  if (shows(_model->Previous)) return Close();
  const auto model = std::make_shared<ShopPopupModel>();
  model->Section = *section;
  model->Previous = _model;
  ReplaceBy(model);
}

void ShopPopup::ReplaceBy(const std::shared_ptr<ShopPopupModel>& model) {
  if (IsOpen() && ParentDisplayer()->GetCurrentView() == this)  // its counters can be tapped while coins fly over all
    ParentDisplayer()->ShowClone(Templates::Named(GetTag()).GetComponent<ShopPopup>(), model);
}

// Going back to an earlier model replaces the view and publishes nothing, since the shop stays
// open.
void ShopPopup::Close() { _model && _model->Previous ? ReplaceBy(_model->Previous) : Navigateback(); }

// Here, so that those who wait also hear of the back key.
void ShopPopup::Navigateback(bool triggeredByAndroidBack) {
  if (!IsOpen()) return;
  // The back key goes one section back first, just as Close does. Other calls skip this and leave
  // the shop at once. Close comes here only without a Previous, so the two don't call each other
  // in a circle.
  if (triggeredByAndroidBack && _model && _model->Previous) return Close();
  UIViewController::Navigateback(triggeredByAndroidBack);
  Broadcaster::Publish(ShopPopupToggledMessage{.isShopPopupOpen = false});
}

const Register<ShopPopupScroller, ShopPopup> registered;

}  // namespace vexmo::economy
