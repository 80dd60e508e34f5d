/*
 * Holds the licence screen's elements and its text, while OnEnable and OnDisable connect and
 * disconnect the close button.
 */
#pragma once

#include "privacy/elements/ButtonElement.h"
#include "privacy/hub/AbstractViewWrapper.h"

namespace vexmo::privacy {

// The licences of all that the game is built with.
class LicensesWrapper : public AbstractViewWrapper {
 public:
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    using L = LicensesWrapper;
    return FieldTable(Field("title", &L::_title), Field("body", &L::_licensesBody), Field("close", &L::_closeButton));
  }

 private:
  Ref<TitleElement> _title;
  Ref<TextElement> _licensesBody;
  Ref<ButtonElement> _closeButton;
  // Read once in Awake, so this object does not show a later change of the file.
  std::string _licenseText;
};

}  // namespace vexmo::privacy
