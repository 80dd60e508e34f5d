/*
 * Carries a public number, which clips can drive, into the glow position of the image's material,
 * and writes it only on frames where it has changed.
 */
#include "engine/canvas/Image.h"

namespace vexmo::ui {

namespace {

constexpr auto GlowPosition = "_GlowPos";

}  // namespace

// Lets clips move the shine over the image beside it: "ExposeShineParam.value".
class ExposeShineParam : public Component {
 public:
  float Value = 0;

  void Start() override {
    _image = GetComponent<Image>();
    if (!_image || !_image->Material()) throw std::runtime_error(Object().Path() + " has no image that shines");
    // Both copies begin at the material's own number, replacing a value set earlier, so Update
    // writes nothing until something moves it.
    Value = _lastValue = _image->Material()->NumberOf(GlowPosition);
  }

  void Update() override {
    if (Value == _lastValue || !_image) return;
    _image->Material()->Set(GlowPosition, Value);
    _lastValue = Value;
  }

  static constexpr auto Fields() { return FieldTable(Field("value", &ExposeShineParam::Value)); }

 private:
  Ref<Image> _image;
  float _lastValue = 0;
};

const Register<ExposeShineParam> registered;

}  // namespace vexmo::ui
