/*
 * Fills in a promotion's texts, waits for the player, and resolves the promise with Dismissed or
 * Converted. The optional _show holds what one showing needs; closing and converting both take it
 * out through ProcessClose, so a showing isn't answered twice. SetupForShowing has to run before
 * the promotion's pictures are put on the two images, because it remembers the textures it finds
 * there.
 */
#include "ads/crosspromo/IUnit.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "platform/AddressOpener.h"
#include "platform/OtherApps.h"

namespace vexmo::ads {

namespace {

// A promotion over the whole screen.
class Interstitial : public IUnit {
 public:
  void SetupForShowing(const Promise<CrossPromoResult>& result, const AssetData& asset, const std::string& appId,
                       const std::string& attributionUrl) override {
    // The present textures are kept as fallbacks, and ProcessClose puts them back so that the next
    // promotion doesn't start with this one's pictures.
    _show = {result, LowerCase(appId), attributionUrl, _overlayImage->Texture(), _creativeImage->Texture()};
    _title->Content = Text::Escape(asset.TitleText);
    _description->Content = Text::Escape(asset.DescriptionText);
    _ctaCaption->Content = Text::Escape(asset.CtaText);
  }
  RawImage& GetOverlayImage() const override { return *_overlayImage; }
  RawImage& GetCreativeImage() const override { return *_creativeImage; }
  void Dismiss() override {
    // Without a showing this does nothing, so Escape, which Update checks at any time, is harmless
    // then.
    if (_show) ProcessClose().result.Resolve({CrossPromoResultStatus::Dismissed});
  }

  void Awake() override {
    _closeButton->OnClick.Add({this, &Interstitial::Dismiss});
    _ctaButton->OnClick.Add({this, &Interstitial::Convert});
  }
  void Update() override {
    if (Input::WentDown(Key::Escape)) Dismiss();
  }

  static constexpr auto Fields() {
    using I = Interstitial;
    return FieldTable(Field("overlayImage", &I::_overlayImage), Field("creativeImage", &I::_creativeImage),
                      Field("closeButton", &I::_closeButton), Field("ctaButton", &I::_ctaButton),
                      Field("ctaCaption", &I::_ctaCaption), Field("title", &I::_title),
                      Field("description", &I::_description));
  }

 private:
  struct Show {
    Promise<CrossPromoResult> result;
    std::string appId, attributionUrl;
    TextureRef overlayFallback, creativeFallback;
  };

  Show ProcessClose() {
    // Needs a showing, which both callers check first. _show is emptied before the promise is
    // resolved, so a listener that calls Dismiss finds nothing left to close.
    const Show show = *std::exchange(_show, std::nullopt);
    _overlayImage->SetTexture(show.overlayFallback);
    _creativeImage->SetTexture(show.creativeFallback);
    return show;
  }

  // The answer comes first, so that it is tracked before the other app takes over.
  void Convert() {
    if (!_show) return;
    const Show show = ProcessClose();
    auto& apps = platform::OtherApps::Get();
    // Asked before resolving, because the answer carries it and the same value then picks the app
    // or the address. With the app absent and an empty address, nothing opens.
    const bool isInstalled = apps.CanOpenApplication(show.appId);
    show.result.Resolve({CrossPromoResultStatus::Converted, isInstalled});
    if (isInstalled)
      apps.OpenApplication(show.appId);
    else if (!show.attributionUrl.empty())
      platform::AddressOpener::Get().Open(show.attributionUrl);
  }

  Ref<RawImage> _overlayImage, _creativeImage;
  Ref<Button> _closeButton, _ctaButton;
  Ref<Text> _ctaCaption, _title, _description;
  std::optional<Show> _show;
};

}  // namespace

const Register<Interstitial> registered({"CrossPromoInterstitial"});

}  // namespace vexmo::ads
