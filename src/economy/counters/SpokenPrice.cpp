#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::economy {

namespace {

// On a button that costs coins, or what `unit` names: the screen reader tells the price too.
class SpokenPrice : public Component, public platform::SpokenState {
 public:
  std::string State() const override { return _number->Content + " " + services::Localisation::Text(_unit); }

  static constexpr auto Fields() {
    return FieldTable(Field("number", &SpokenPrice::_number), Field("unit", &SpokenPrice::_unit));
  }

 private:
  Ref<Text> _number;
  std::string _unit = "shop_section_coins";
};

}  // namespace

const Register<SpokenPrice> registered;

}  // namespace vexmo::economy
