/*
 * Sells one entry, for coins through an offer or for a watched video. Both ways, like going back,
 * lead to Close, which hands the caller's callback a result. The model pointer also marks the
 * popup as open: Close empties it, so a second call has nobody left to report to.
 */
#include "events/shell/PurchaseEntryPopup.h"

#include "ads/PlacementName.h"
#include "economy/counters/CurrencyCounter.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/modes/ContinueOffer.h"
#include "questions/categories/CategorySpriteMap.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::events {

using services::CurrencyType;

// Turns false as soon as there is a unit of energy, since the player could then enter without
// paying.
bool PurchaseEntryPopupModel::IsStillTrue() const {
  return IsStillWorthPlaying() && PurchaseEntryManager::GetEnergy() < 1;
}

void PurchaseEntryPopup::Awake() {
  // Reads _entry at the tap and not now: SetModel fills it later, and Close empties it again.
  _glintsButton->OnClick.Add({this, [this] { economy::Buy(_entry); }});
  _adButton->Init(ads::PlacementName::RVStreakEntry, {this, &PurchaseEntryPopup::WatchedAd},
                  {this, [this] { return _model && _model->IsStillTrue(); }});
}

void PurchaseEntryPopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<PurchaseEntryPopupModel>(viewModel);
  if (!_model) return;
  _currencyCounter->Init(CurrencyType::Coins, this, true,
                         [](CurrencyType type) { economy::ShopHelper::OpenShopPopup(type, true); });
  UpdateContent(_model->badgeModel);
  _glintsButton->Object().SetActive(_model->SingleEntryCost.has_value());
  _entry = PurchaseEntryManager::OfferEntry(economy::ChangeCoinBalanceData::EventQuestionStreakContinue,
                                            {this, &PurchaseEntryPopup::Close});
  // The label takes the price from the same offer that the button buys. SingleEntryCost just
  // decides whether the button is there.
  _priceText->Content = std::to_string(_entry.Price);
}

void PurchaseEntryPopup::UpdateContent(const PurchaseEntryBadgeModel& badge) {
  const questions::CategorySpriteMap& category = badge.tilesConfigCategory.GetMap();
  _title->Content = Terms::event_out_of_energy() + R"(  <sprite="energy-sprite" index=0>)";
  _categoryNameText->Content = category.GetName();
  _badgeImage->SetSprite(category.GetBadge());
  _scoreText->Content =
      FillIn(services::Localisation::Text("label_and_value"), {Terms::GAME_SCORE(), std::to_string(badge.score)});
  // A maxScore of 10 adds /10 at the end of the text; 0 means no maximum and adds nothing.
  if (badge.maxScore > 0) _scoreText->Content += fmt::format("/{}", badge.maxScore);
}

void PurchaseEntryPopup::WatchedAd() { Close({true, tracking::EventPurchaseType::RV, 1}); }

void PurchaseEntryPopup::Close(EventPurchaseData result) {
  // Offer and model are emptied before anything else runs, so that a call back into Close from the
  // steps below reports nothing. The local pointer keeps the model alive for its callback.
  _entry = {};
  const auto model = std::exchange(_model, nullptr);
  // Names the base version, because this class's own Navigateback calls Close and would go round
  // in a circle.
  UIViewController::Navigateback();
  if (model) model->OnPurchaseResult(result);
}

const Register<PurchaseEntryPopup> registered;

}  // namespace vexmo::events
