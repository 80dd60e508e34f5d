/*
 * Flashes a ground behind a product: Show fades it in to its highlight and out again to nothing.
 * The highlight is the alpha the image had before Awake hid it, so Awake must run before Show.
 */
#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"

namespace vexmo::economy {

namespace {

// Lights up behind a product for a moment, as brightly as its file has it.
class ShopItemBackground : public Component {
 public:
  void Show() {
    // Ends a flash still running, so two don't fight over the same alpha.
    _flash.Stop();
    _flash = Tween::InOrder({Tween::Alpha(*_background, _highlightAlpha, _inDuration).Ease(Ease::InSine),
                             Tween::Alpha(*_background, 0, _outDuration).Ease(Ease::OutQuad)});
  }

  void Awake() override {
    // Read before the next line clears it, or the highlight would be zero.
    _highlightAlpha = _background->Alpha();
    _background->SetAlpha(0);
  }

  static constexpr auto Fields() {
    using B = ShopItemBackground;
    return FieldTable(Field("background", &B::_background), Field("inDuration", &B::_inDuration),
                      Field("outDuration", &B::_outDuration));
  }
  static constexpr auto Methods() { return MethodTable(Method("Show", &ShopItemBackground::Show)); }

 private:
  Ref<Image> _background;
  float _inDuration = 0, _outDuration = 0;
  float _highlightAlpha = 0;
  Tween _flash;
};

}  // namespace

const Register<ShopItemBackground> registered;

}  // namespace vexmo::economy
