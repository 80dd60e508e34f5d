/*
 * Adds a light and two text colours to the plain navigation button. A press that isn't a selection
 * yet changes only the base's flags, as SetAsHighlighted isn't overridden.
 */
#include "ui/navigation/UINavBarButton.h"

namespace vexmo::ui {
namespace {

// A page's name on a pill, which lights up while that page shows.
class TextTabButton : public UINavBarButton {
 public:
  void SetAsSelected() override {
    // The base has to run too: its flag decides whether presses are ignored and what is spoken.
    UINavBarButton::SetAsSelected();
    _light->SetActive(true);
    _text->SetColour(_selectedTextColour);
  }
  void SetAsDefault() override {
    UINavBarButton::SetAsDefault();
    _light->SetActive(false);
    _text->SetColour(_textColour);
  }

  static constexpr auto Fields() {
    using B = TextTabButton;
    return ExtendFields<UINavBarButton>(Field("light", &B::_light), Field("textColour", &B::_textColour),
                                        Field("selectedTextColour", &B::_selectedTextColour));
  }

 private:
  Ref<GameObject> _light;
  Colour _textColour, _selectedTextColour;
};

}  // namespace

const Register<TextTabButton> registered;

}  // namespace vexmo::ui
