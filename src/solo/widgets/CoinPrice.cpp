#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

namespace {

// On a button that costs coins, or what `unit` names: the screen reader tells the price too.
class CoinPrice : public Component, public platform::SpokenState {
 public:
  std::string State() const override { return _number->Content + " " + services::Localisation::Text(_unit); }

  static constexpr auto Fields() {
    return FieldTable(Field("number", &CoinPrice::_number), Field("unit", &CoinPrice::_unit));
  }

 private:
  Ref<Text> _number;
  std::string _unit = "shop_section_coins";
};

const RegisterComponent<CoinPrice> coinPrice("CoinPrice");

}  // namespace

}  // namespace vexmo::solo
