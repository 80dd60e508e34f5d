/*
 * Shows a row of colour buttons for the item that is worn, and reports a tap as that same item in
 * another colour. The cell makes as many buttons as the row has colours and keeps them for later
 * rows. Each button takes its state from the row data through Offer and Describe of EditorChoice.
 */
#include "engine/objects/Template.h"
#include "services/texts/Localisation.h"
#include "social/avatar/catalogue/AvatarColor.h"
#include "social/editor/ColorPickerCellData.h"
#include "social/editor/EditorChoice.h"
#include "ui/lists/CellView.h"

namespace vexmo::social {

namespace {

class ColorPickerButton : public EditorChoice {
 public:
  void Show(const ColorPickerCellData& row, size_t index) {
    const AvatarColor& colour = *row.Colors[index];
    _background->SetColour(colour.Color());
    // Type and item stay as worn; only the colour is swapped.
    const CosmeticComponentPublicData entry{row.Worn.tID, row.Worn.iID, colour.Name()};
    // The callback and the entry are copied into the action, so a tap doesn't read the row again.
    // The chosen colour is found by address, not by name.
    Offer(colour, colour.Name(), &colour == row.Selected, [chosen = row.ColorChanged, entry] { chosen(entry); });
    Describe(services::Localisation::Text("avatar_colour"), index);
  }

  static constexpr auto Fields() {
    return ExtendFields<EditorChoice>(Field("background", &ColorPickerButton::_background));
  }

 private:
  Ref<Image> _background;
};

class CellColorPicker : public ui::CellView<ColorPickerCellData> {
 public:
  void Init() override {
    while (_buttons.size() < _data->Colors.size()) _buttons.emplace_back(Instantiate(*_buttonTemplate, _container));
    // Spare buttons are hidden, not destroyed: after 10 colours, a row of 7 hides the last three,
    // and Offer shows them again when needed.
    for (size_t index = 0; index < _buttons.size(); ++index)
      if (index < _data->Colors.size())
        _buttons[index]->Show(*_data, index);
      else
        _buttons[index]->Object().SetActive(false);
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("button", &CellColorPicker::_buttonTemplate),
                                  Field("container", &CellColorPicker::_container));
  }

 private:
  Ref<ColorPickerButton> _buttonTemplate;
  Ref<GameObject> _container;
  std::vector<Ref<ColorPickerButton>> _buttons;
};

}  // namespace

const Register<ColorPickerButton, CellColorPicker> registered;

}  // namespace vexmo::social
