/*
 * Fills one of two welcome popups, told apart by _isPartyPopup, and completes the welcome when the
 * view is hidden. The continue button merely navigates back; the payment and the model's callback
 * wait in Hidden, which listens to OnHidden.
 */
#include "shell/popups/FtueViewController.h"

#include "account/LocalPlayer.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "party/model/ArenaConfigCommon.h"
#include "services/texts/Localisation.h"

namespace vexmo::shell {

using services::Localisation;

namespace {

// Read for the button's text and again for the payment, so that the promise and the payment come
// from one setting.
int WelcomeTickets() { return party::ArenaConfigCommon::Read().WelcomeTicketReward; }
}  // namespace

void FtueViewController::Awake() {
  OnHidden.Add({this, &FtueViewController::Hidden});
  _continueButton->OnClick.Add({this, [this] { Navigateback(); }});
}

void FtueViewController::SetModel(const ui::ViewModelRef& viewModel) {
  if (const auto model = ui::ModelAs<FtueViewModel>(viewModel)) _onClosed = model->OnClosed;
  if (_isPartyPopup) {
    _bodyText->Content = Localisation::Text("ftue_popup_party_info");
    _continueButton->Text->Content =
        FillIn(Localisation::Text("ftue_popup_party_button"), {std::to_string(WelcomeTickets())});
  } else {
    _bodyText->Content = FillIn(Localisation::Text("ftue_popup_welcome_info"),
                                {Localisation::Text("GAME_START_NEW_GAME_BUTTON"), Localisation::Text("VIEW_SOCIAL")});
  }
}

bool FtueViewController::IsStillTrue() const {
  // The other welcome has no condition here and so holds in any case.
  return !_isPartyPopup || !account::PrivateState().UserDataState().wasOnboardedToParty;
}

void FtueViewController::Hidden() {
  // Looked up again on hiding, because the flag may have been set while the popup was open; then
  // no tickets are paid.
  if (_isPartyPopup && IsStillTrue())
    economy::RewardPayer::Instance().Pay({.Id = "party-welcome",
                                          .Items = {{economy::PartyRewardItemType::Tickets, WelcomeTickets()}},
                                          .Reason = economy::ChangeTicketBalanceData::ReasonNewPlayerReward});
  std::exchange(_onClosed, {})();  // records the welcome, so its tickets must be owed by now
}

const Register<FtueViewController> registered;

}  // namespace vexmo::shell
