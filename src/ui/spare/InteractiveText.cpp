#include "engine/canvas/Text.h"

namespace vexmo::ui {

// A label that shows by its colour whether it can be tapped.
class InteractiveText : public Component {
 public:
  void SetInteractable(bool isInteractable) {
    _text->SetColour(isInteractable ? _interactiveColor : _nonInteractiveColor);
  }

  static constexpr auto Fields() {
    using T = InteractiveText;
    return FieldTable(Field("text", &T::_text), Field("interactiveColor", &T::_interactiveColor),
                      Field("nonInteractiveColor", &T::_nonInteractiveColor));
  }

 private:
  Ref<Text> _text;
  Colour _interactiveColor;
  Colour _nonInteractiveColor{185 / 255.f, 185 / 255.f, 185 / 255.f};
};

const Register<InteractiveText> registered;

}  // namespace vexmo::ui
