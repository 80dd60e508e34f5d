/*
 * Draws one offer as a large card: colours, stickers, title, icon, availability and the items
 * within. Init does the whole of it from the cell's data and runs again on each refresh, so its
 * steps must also undo what an earlier run left behind. Looks come from the layout, with the
 * cell's own colours, title and icon where that has nothing usable; the number left comes from the
 * catalogue's current offer, not from the copy in the cell's data. A click on the button also
 * reports the names of the offers in the catalogue.
 */
#include "economy/shop/TimeFormatHelper.h"
#include "economy/shop/cells/OfferItemView.h"
#include "economy/shop/cells/PurchaseButton.h"
#include "economy/shop/cells/ShopCellData.h"
#include "engine/core/Strings.h"
#include "engine/objects/Template.h"
#include "services/texts/Localisation.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/TrackingMethods.h"
#include "ui/lists/CellView.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::economy {

namespace {

using services::Localisation;

// A part of the cell that an offer may colour, with the colours that it has otherwise.
struct ColorGradient {
  Ref<ui::UIGradient> Part;
  Colour TopColor, BottomColor;

  void Show(const OfferColorFade& fade) const {
    // Both colours come from the offer or neither does: a fade with a good top and an unreadable
    // bottom shows the cell's own pair, never a mix.
    const auto [top, bottom] = fade.Parse().value_or(std::pair(TopColor, BottomColor));
    Part->SetGradientColors(top, bottom);
  }

  static constexpr auto Fields() {
    using G = ColorGradient;
    return FieldTable(Field("part", &G::Part), Field("top", &G::TopColor), Field("bottom", &G::BottomColor));
  }
};

// The same for a small text on a ground of one colour.
struct Sticker {
  Ref<Image> Background;
  Ref<Text> Label;
  Colour RegularColor;

  void Show(const std::string& text, const std::string& colour) const {
    // Empty text hides the ground, which is how an offer without a discount or an end date gets no
    // sticker.
    Background->Object().SetActive(!text.empty());
    Background->SetColour(ParseColour(colour).value_or(RegularColor));
    Label->Content = text;
  }

  static constexpr auto Fields() {
    return FieldTable(Field("background", &Sticker::Background), Field("label", &Sticker::Label),
                      Field("colour", &Sticker::RegularColor));
  }
};

void TrackAllOffers() {
  std::vector<std::string> names;
  // An offer without a campaign name still adds an empty entry, so the list is as long as the
  // catalogue's.
  for (const auto& offer : Catalogue::GetOffers()) names.push_back(offer.CampaignName().value_or(""));
  tracking::TrackingMethods::EvaluateEvent("AllOffers",
                                           {tracking::AssertedTrackingVariables::GetStringList("OfferNames", names)});
}

// An offer with all that is in it, dressed as the server says.
class CellViewOfferShopLargeItem : public ui::CellView<ShopOfferLargeItemCellData> {
 public:
  void Init() override {
    const backend::OfferData& offer = _data->OfferData;
    const OfferLayoutData& layout = _data->OfferLayoutData;
    _header.Show(layout.HeaderColor);
    _background.Show(layout.BackgroundColor);
    _cutOut.Show(layout.BackgroundBottomFadeColor);
    _discount.Show(Text::Escape(layout.Discount), layout.DiscountStickerColor);
    // Worked out when Init runs; the text doesn't count down by itself between refreshes.
    _timeLeft.Show(offer.HasEndDate() ? TimeFormatHelper::GetShopOfferFormat(Catalogue::TimeLeft(offer)) : "",
                   layout.TimerColor);
    _title->Content = Localisation::Text(layout.TitleLoca.empty() ? _titleTerm : layout.TitleLoca);
    _title->Transform().AnchoredPosition.x = offer.HasEndDate() ? _titleOffset : 0;
    ShowIcon(layout);
    ShowAvailability();
    ShowItems(layout.FontColor);
  }
  void RefreshCellView() override { Init(); }

  void Awake() override {
    // Added in Awake rather than in Init, which would add one more handler at each refresh.
    _button->OnProductClicked.Add([](const backend::ProductData&, bool) { TrackAllOffers(); });
  }
  void Start() override { ui::RefreshWithView(*this, {this, &CellViewOfferShopLargeItem::Init}); }

  static constexpr auto Fields() {
    using C = CellViewOfferShopLargeItem;
    return ExtendFields<ListCell>(
        Field("header", &C::_header), Field("background", &C::_background), Field("cutOut", &C::_cutOut),
        Field("discount", &C::_discount), Field("timeLeft", &C::_timeLeft), Field("title", &C::_title),
        Field("titleTerm", &C::_titleTerm), Field("titleOffset", &C::_titleOffset), Field("icon", &C::_icon),
        Field("defaultIcon", &C::_defaultIcon), Field("limited", &C::_limited), Field("button", &C::_button),
        Field("soldOut", &C::_soldOut), Field("items", &C::_itemContainer), Field("item", &C::_itemTemplate));
  }

 private:
  void ShowIcon(const OfferLayoutData& layout) {
    const std::string& art = Sprite::Exists(layout.Icon) ? layout.Icon : _defaultIcon;
    ui::ShowRemotePicture(*_icon, layout.IconURL, {.placeholder = art});
    _icon->Transform().Scale = {layout.IconScale, layout.IconScale, 1};
  }

  void ShowAvailability() {
    const backend::OfferData* current = Catalogue::FindOffer(_data->OfferData.CampaignKey);
    // An offer that is gone or has ended counts as none left, so one with 3 items still in stock
    // shows as sold out once its time is up.
    const int left = current && !Catalogue::HasEnded(*current) ? current->AvailableItems : 0;
    _limited->Object().SetActive(left > 0);
    _button->Object().SetActive(left > 0);
    _soldOut->SetActive(left <= 0);
    // Past this point current can't be null, since a number above zero comes only from an offer
    // that was found.
    if (left <= 0) return;
    _limited->Content =
        FillIn(left == 1 ? Localisation::Text("shop_purchase_left") : Localisation::Text("shop_purchases_left"),
               {std::to_string(left)});
    _button->Init(_data->Contents.Product, 1, current);
  }

  void ShowItems(const OfferColorFade& fontColor) {
    // Refreshes would otherwise pile up items. The exchange empties the list first, so it doesn't
    // refer to views that are being destroyed.
    for (const auto& item : std::exchange(_items, {})) item->Object().DestroyAtOnce();
    for (const OfferItem& each : _data->Contents.Items) {
      OfferItemView& item = Instantiate(*_itemTemplate, _itemContainer.Get());
      item.Initialize(each.Config, each.Amount);
      // Without a readable pair the new item keeps the gradient of its template.
      if (const auto fade = fontColor.Parse()) item.SetTextGradientColor(fade->first, fade->second);
      _items.push_back(item);
    }
  }

  ColorGradient _header, _background, _cutOut;
  Sticker _discount, _timeLeft;
  Ref<Text> _title;
  std::string _titleTerm;
  float _titleOffset = 0;  // makes room for the time left
  Ref<Image> _icon;
  std::string _defaultIcon;
  Ref<Text> _limited;
  Ref<PurchaseButton> _button;
  Ref<GameObject> _soldOut;
  Ref<GameObject> _itemContainer;
  Ref<OfferItemView> _itemTemplate;
  std::vector<Ref<OfferItemView>> _items;
};

}  // namespace

const Register<CellViewOfferShopLargeItem> registered;

}  // namespace vexmo::economy
