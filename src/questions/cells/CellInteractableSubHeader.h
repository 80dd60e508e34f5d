#pragma once

#include "engine/canvas/Image.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::questions {

struct InteractableSubHeaderCellData : ui::SubHeaderCellData {
  std::string ButtonText;
  Action<> OnButtonClick;
  bool ShowIcon = true;

 protected:
  float CalculateHeight() const override { return 170; }
};

// The title of a section with a button. Without a text or an action of its own a row keeps the last one's.
class CellInteractableSubHeader : public ui::CellView<InteractableSubHeaderCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    using C = CellInteractableSubHeader;
    return ExtendFields<ListCell>(Field("text", &C::_text), Field("background", &C::_image),
                                  Field("button", &C::_button), Field("buttonText", &C::_buttonText),
                                  Field("buttonIcon", &C::_buttonIcon));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _image;
  Ref<ui::VXButton> _button;
  Ref<Text> _buttonText;
  Ref<GameObject> _buttonIcon;
};

}  // namespace vexmo::questions
