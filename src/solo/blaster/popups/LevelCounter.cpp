#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

namespace {

// Puts the number of the level that was played into its text. The progress is already further by then.
class LevelCounter : public Component {
 public:
  void Start() override {
    _text->Content =
        FillIn(services::Localisation::Text(_term), {std::to_string(LevelManager::Instance()->NodeNumber())});
  }

  static constexpr auto Fields() {
    return FieldTable(Field("text", &LevelCounter::_text), Field("term", &LevelCounter::_term));
  }

 private:
  Ref<Text> _text;
  std::string _term;
};

}  // namespace

const Register<LevelCounter> registered;

}  // namespace vexmo::solo
