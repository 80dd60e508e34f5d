/*
 * Declares a button that connects its own click to Contact, so a screen only has to place it.
 */
#pragma once

#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

// Leads to the support.
class ContactButtonElement : public ButtonElement {
 public:
  void OnStart() override { OnClick().Add({this, &ContactButtonElement::Contact}); }
  void OnEnable() override;
  void ApplyTheme() override;

 private:
  void Contact();
};

}  // namespace vexmo::privacy
