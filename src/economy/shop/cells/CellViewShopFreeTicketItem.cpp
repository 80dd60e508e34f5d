/*
 * Shows the free ticket's card, which offers a rewarded video or a countdown to the next one.
 * UpdateState works out the whole look from the video's state and the cooldown, and is called on
 * setup, on enabling and on refresh. While the cooldown runs it also calls itself again after a
 * second through _refresh, which OnDisable cancels.
 */
#include "ads/PlacementName.h"
#include "ads/VideoButton.h"
#include "ads/handlers/RewardedVideoUnitHandler.h"
#include "economy/shop/FreeTicket.h"
#include "economy/shop/TimeFormatHelper.h"
#include "economy/shop/cells/ProductIcon.h"
#include "economy/shop/cells/ShopCellData.h"
#include "services/texts/Localisation.h"
#include "ui/lists/CellView.h"

namespace vexmo::economy {

namespace {

using ads::AdUnitState;
using services::Localisation;

// Offers the video, or counts down to the next one.
class CellViewShopFreeTicketItem : public ui::CellView<ShopFreeTicketItemCellData> {
 public:
  void Init() override {
    _icon->Show(_data->Layout.Icon, _data->Layout.IconScale, _data->Layout.UseShineEffect);
    UpdateState();
  }

  void Awake() override { _button->OnClick.Add({&FreeTicket::Instance(), &FreeTicket::TryShowVideo}); }
  void Start() override { ui::RefreshWithView(*this, {this, &CellViewShopFreeTicketItem::UpdateState}); }
  void OnEnable() override { UpdateState(); }
  void OnDisable() override { _refresh.Cancel(); }

  static constexpr auto Fields() {
    using C = CellViewShopFreeTicketItem;
    return ExtendFields<ListCell>(Field("card", &C::_card), Field("icon", &C::_icon), Field("button", &C::_button),
                                  Field("offer", &C::_offer), Field("subText", &C::_subText),
                                  Field("countdown", &C::_countdown));
  }

 private:
  void UpdateState() {
    const AdUnitState state = FreeTicket::Videos().GetState(ads::PlacementName::RewardedVideoStoreTicket);
    const TimeSpan left = FreeTicket::CooldownLeft();
    const bool isCounting = left > TimeSpan();
    _card->SetActive(state != AdUnitState::ServiceNotAvailable);
    // A loaded video isn't enough: during the cooldown the button stays off even when one is
    // ready.
    _button->SetInteractable(state == AdUnitState::Ready && !isCounting);
    _subText->Content =
        state == AdUnitState::Ready ? Localisation::Text("rewarded_watch_for_ticket") : ads::WhyNoVideo(state);
    _offer->SetActive(!isCounting);
    _countdown->Object().SetActive(isCounting);

    // Several callers lead here, so the waiting call is dropped first; otherwise each would start
    // a chain of its own.
    _refresh.Cancel();
    if (!isCounting) return;
    // With 4 minutes and 59 seconds left the clock reads 04:59; at zero the return above ends the
    // chain.
    _countdown->Content = "<sprite=0> " + TimeFormatHelper::GetClockFormat(left);
    // An inactive cell starts no timer; OnEnable takes the countdown up again.
    if (IsActiveAndEnabled()) _refresh = CallAfter(1, [this] { UpdateState(); });
  }

  Ref<GameObject> _card;
  Ref<ProductIcon> _icon;
  Ref<ui::VXButton> _button;
  Ref<GameObject> _offer;  // what the button shows unless it counts down
  Ref<Text> _subText, _countdown;
  DelayedCall _refresh;
};

}  // namespace

const Register<CellViewShopFreeTicketItem> registered;

}  // namespace vexmo::economy
