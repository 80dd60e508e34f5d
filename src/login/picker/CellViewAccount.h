/*
 * Holds an account with its tap action, and the row that shows them. The row switches between two
 * backgrounds as the language is enabled or not, but a tap reaches the action in either case.
 */
#pragma once

#include "connector/records/Users.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::login {

class AccountPickerCellData : public ui::BaseCellData {
 public:
  // A copy, independent of the list it came from.
  connector::SessionUser SessionUser;
  Action<const connector::SessionUser&> OnClick;

 protected:
  float CalculateHeight() const override { return 150; }
};

// A name with its flag. An account whose language isn't open yet looks switched off, but says why when it is tapped.
class CellViewAccount : public ui::CellView<AccountPickerCellData> {
 public:
  void Init() override;

  void Awake() override;

  static constexpr auto Fields() {
    using C = CellViewAccount;
    return ExtendFields<ListCell>(
        Field("button", &C::_vxButton), Field("flag", &C::_flagImage), Field("username", &C::_usernameText),
        Field("arrow", &C::_arrow), Field("background", &C::_background),
        Field("disabledBackground", &C::_disabledBackground), Field("disabledMaterial", &C::_disabledMaterial));
  }

 private:
  // The account passed on lives in the cell's data, so a receiver that closes the list must first
  // copy what it needs.
  void OnTap() { _data->OnClick(_data->SessionUser); }

  Ref<ui::VXButton> _vxButton;
  Ref<Image> _flagImage;
  Ref<Text> _usernameText;
  Ref<GameObject> _arrow;
  Ref<Image> _background;
  // The enabled one isn't a field: Awake takes it from the image.
  std::optional<Shape> _disabledBackground, _enabledBackground;
  MaterialRef _disabledMaterial;
};

}  // namespace vexmo::login
