/*
 * Lays out the first choice of the login and carries it out. Start deals the three actions to the
 * buttons in one of two orders, depending on the test group of a new player. An answer tracks the
 * tap, marks its step in the funnel and hands over to the login scene. Login takes a detour: it
 * first asks which accounts the device knows.
 */
#include "login/screens/LoginStartScreenViewController.h"

#include "account/seams/PrivacyCentre.h"
#include "account/state/VexmoUserStateMethods.h"
#include "login/scenes/LoginMain.h"
#include "login/screens/NewPlayerFlow.h"
#include "services/texts/LocalisedText.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "tracking/Tracking.h"

namespace vexmo::login {

using tracking::FirstTimeFunnel;
using tracking::Tracking;

void LoginStartScreenViewController::Awake() {
  // The flag is optional in LoginScreen but needed here. This listener is added ahead of the
  // base's own, which opens the choice of language on the same tap.
  _countryButton->OnTapped.Add({this, [this] { TrackTap(_countryButton->Name()); }});
  LoginScreen::Awake();
  OnWillShow.Add({this, &LoginStartScreenViewController::EnterFunnel});
  _helpButton->OnClick.Add({this, &LoginStartScreenViewController::ShowHelp});
}

void LoginStartScreenViewController::Start() {
  LoginScreen::Start();
  // The order is read once, so the player's status has to be set before Start.
  const auto& order = NewPlayerFlow::IsNewPlayerWithGuestFirst() ? _testButtonOrder : _controlButtonOrder;
  const std::array buttons = {_mainButton, _secondaryButton1, _secondaryButton2};
  // Stops at the shorter of the two: with two actions in the order, the third button is left
  // untouched.
  for (size_t i = 0; i < buttons.size() && i < order.size(); ++i) SetUp(*buttons[i], order[i]);
}

void LoginStartScreenViewController::SetUp(ui::VXButton& button, LoginAction action) {
  using Self = LoginStartScreenViewController;
  // Label and answer are set in one go, so that a button does what it says.
  const auto meaning = [&](const char* term, void (Self::*answer)()) {
    button.Text->GetComponent<services::LocalisedText>()->SetTerm(term);
    button.OnClick.Add({this, answer});
  };
  // Drops earlier answers, so that a button never carries two actions.
  button.OnClick.Clear();
  switch (action) {
    case LoginAction::Login:
      return meaning("LOGIN_LOGIN", &Self::Login);
    case LoginAction::Guest:
      return meaning("LOGIN_PLAY_GUEST", &Self::PlayAsGuest);
    case LoginAction::CreateAccount:
      return meaning("LOGIN_NEW", &Self::CreateAccount);
  }
}

void LoginStartScreenViewController::EnterFunnel() { Tracking::TrackFunnelBegin(FirstTimeFunnel, 0, 1, false); }

void LoginStartScreenViewController::Login() {
  TrackTap("LoginButton");
  Main().Wait().Begin();
  _userMethods->GetUsersByDevice()
      .Then(this,
            [this](const account::GetUsersByDeviceResponse& answer) {
              Main().Wait().End();
              // No known account means nothing to pick from, so the form comes at once.
              if (answer.Users.Items().empty())
                ShowLoginForm();
              else
                PickAccount(answer.Users.Items());
            })
      .Catch(this, [this](const std::exception& error) {
        // The player isn't told of the failure: the form opens just as it does for a device
        // without accounts.
        Log::Error("[LoginStartScreenViewController] GetUsersByDevice Exception:{0}", error.what());
        Main().Wait().End();
        ShowLoginForm();
      });
}

void LoginStartScreenViewController::ShowLoginForm() {
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 4, 2, true);
  Main().ShowLogin();
}

void LoginStartScreenViewController::PickAccount(const std::vector<connector::SessionUser>& accounts) {
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 3, 2, true);
  // The form goes along as an action, so the picker has a way to it.
  Main().ShowAccountPicker(accounts, {this, &LoginStartScreenViewController::ShowLoginForm});
}

void LoginStartScreenViewController::CreateAccount() {
  TrackTap("CreateButton");
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 1, 2, true);
  Main().ShowCreateAccount();
}

void LoginStartScreenViewController::PlayAsGuest() {
  TrackTap("GuestButton");
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 2, 2, true);
  // Laid down before the guest goes on, in the same place that the form for a new account uses,
  // and so replaces whatever was left there.
  account::VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() =
      social::AvatarSource::Instance().CreateDefaultAvatarData();
  Main().ContinueAsGuest();
}

void LoginStartScreenViewController::ShowHelp() {
  TrackTap(_helpButton->Name());
  account::Neighbour<account::PrivacyCentre>().ShowQuestions(services::CurrentCentreLanguage());
}

const Register<LoginStartScreenViewController> registered;

}  // namespace vexmo::login
