#pragma once

#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

struct FtueViewModel : ui::IViewModel {
  Action<> OnClosed;
};

// Welcomes a newcomer: to the duels ("WelcomePopup"), or to the party with its first tickets ("PartyWelcomePopup").
class FtueViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  bool IsStillTrue() const override;  // another device may have been welcomed to the party
  void Awake() override;

  static constexpr auto Fields() {
    using F = FtueViewController;
    return ExtendFields<UIViewController>(Field("body", &F::_bodyText), Field("party", &F::_isPartyPopup),
                                          Field("continue", &F::_continueButton));
  }

 private:
  void Hidden();

  Ref<Text> _bodyText;
  bool _isPartyPopup = false;
  Ref<ui::VXButton> _continueButton;
  Action<> _onClosed;
};

}  // namespace vexmo::shell
