#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

// Hands a screen the click of a button somewhere below it.
class ViewInteractiveComponent : public Component {
 public:
  Event<>& OnButtonClick() const { return _button->OnClick; }

  static constexpr auto Fields() { return FieldTable(Field("button", &ViewInteractiveComponent::_button)); }

 private:
  Ref<VXButton> _button;
};

const Register<ViewInteractiveComponent> registered;

}  // namespace vexmo::ui
