#include "engine/canvas/InputField.h"

namespace vexmo::ui {

namespace {

// Shows a part while the field beside it has the focus.
class FocusRing : public Component {
 public:
  void LateUpdate() override { _ring->SetActive(_field->IsSelected()); }

  static constexpr auto Fields() {
    return FieldTable(Field("field", &FocusRing::_field), Field("ring", &FocusRing::_ring));
  }

 private:
  Ref<InputField> _field;
  Ref<GameObject> _ring;
};

}  // namespace

const Register<FocusRing> registered;

}  // namespace vexmo::ui
