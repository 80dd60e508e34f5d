/*
 * Parts the header into an interface for views and a component that implements it around an
 * optional back button. A tap on the button reaches a view through the event that
 * OnBackButtonPressed returns, and two flags together decide whether the button shows.
 */
#pragma once

#include "engine/canvas/Button.h"

namespace vexmo::ui {

// What a view asks of the bar at its top.
class IUIViewControllerHeader {
 public:
  virtual ~IUIViewControllerHeader() = default;

  virtual Event<>& OnBackButtonPressed() = 0;
  virtual void DisableBackButton() = 0;
  virtual void EnableBackButton() = 0;
  virtual void OnWillShow() = 0;
  virtual void SetActive(bool active) = 0;
};

// Without a button the event can still be subscribed to, but nothing here raises it.
class BaseViewControllerHeader : public Component, public IUIViewControllerHeader {
 public:
  Event<>& OnBackButtonPressed() override { return _onBackButtonPressed; }
  void DisableBackButton() override;
  void EnableBackButton() override;  // unless this header never has one
  void OnWillShow() override {}
  // Switches the whole header object, not just the button.
  void SetActive(bool active) override { Object().SetActive(active); }

  void OnEnable() override;
  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Optional("backButton", &BaseViewControllerHeader::_backButton),
                      Field("disableBackButton", &BaseViewControllerHeader::_disableBackButton));
  }

 private:
  void ShowBackButton();

  Event<> _onBackButtonPressed;
  Ref<Button> _backButton;
  bool _disableBackButton = false;  // for good
  bool _softDisable = false;        // for now
};

}  // namespace vexmo::ui
