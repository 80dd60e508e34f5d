#include "social/report/UserToggleButton.h"

#include "account/VexmoUserExtensions.h"
#include "services/texts/Localisation.h"
#include "social/friends/VexmoFriendMethods.h"
#include "ui/popups/ShowInformation.h"
#include "ui/views/UIViewController.h"

namespace vexmo::social {

void UserToggleButton::Awake() {
  _button->OnClick.Add({this, &UserToggleButton::Toggle});
  ui::RefreshWithView(*this, {this, &UserToggleButton::ShowState});
}

void UserToggleButton::SetUser(std::optional<VexmoUser> user) {
  _user = std::move(user);
  Object().SetActive(_user && !account::VexmoUserExtensions::IsLocalUser(_user->userId));
  ShowState();
}

void UserToggleButton::Toggle() {
  if (!_user || !VexmoFriendMethods::Instance().IsInitialized()) return;
  SendToggle()
      .Catch([](const std::exception& error) {  // as with the hundredth friend
        Log::Warning(error.what());
        ui::ShowNotice(services::Localisation::Text("ERROR_OOPS_MESS"));
      })
      .Finally(this, [this, userId = _user->userId] {
        ShowState();  // of whoever the row shows by now
        OnToggled();
        if (_user && _user->userId == userId) OnSettled();
      });
}

}  // namespace vexmo::social
