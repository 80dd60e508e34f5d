#include "engine/canvas/Image.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

namespace {

// Gives the button above it these colours for as long as the price shows, so that it never looks like the free one.
class PriceGround : public Component {
 public:
  void OnEnable() override { Swap(); }
  void OnDisable() override { Swap(); }

  static constexpr auto Fields() { return FieldTable(Field("gradient", &PriceGround::_gradient)); }

 private:
  void Swap() {
    auto* button = Object().Parent() ? Object().Parent()->GetComponent<Image>() : nullptr;
    if (!button || !button->Panel()) return;
    Shape shape = *button->Panel();
    std::swap(shape.gradient, _gradient);
    button->SetPanel(std::move(shape));
  }

  std::vector<Colour> _gradient;
};

}  // namespace

const Register<PriceGround> registered;

}  // namespace vexmo::ui
