#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

namespace {

// On a button that costs coins: the screen reader tells the price too.
class CoinPrice : public Component, public platform::SpokenState {
 public:
  std::string State() const override {
    return _number->Content + " " + services::Localisation::Text("shop_section_coins");
  }

  static constexpr auto Fields() { return FieldTable(Field("number", &CoinPrice::_number)); }

 private:
  Ref<Text> _number;
};

const RegisterComponent<CoinPrice> coinPrice("CoinPrice");

}  // namespace

}  // namespace vexmo::solo
