/*
 * Sends an account change to the server and tells the player if it is refused. Without a
 * connection it shows the offline popup and sends nothing. A failed request is put into words and
 * shown in one of two ways: as a popup if the place that asked is still active and nobody types
 * there, otherwise as a notice.
 */
#include "social/profile/AccountUpdate.h"

#include "account/LocalPlayer.h"
#include "engine/canvas/InputField.h"
#include "platform/Device.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

// A popup would end the typing.
bool IsAtRest(const Component& place) {
  return place.Object().IsActiveInHierarchy() &&
         std::ranges::none_of(place.Object().GetComponentsInChildren<InputField>(), &InputField::IsSelected);
}

void ShowFailure(const std::string& explanation) {
  const auto popup = std::make_shared<ui::GenericPopupData>();
  popup->SetInformation(Terms::ERROR_OOPS_TITLE(), explanation);
  ui::UISystem::Instance()->ShowPopup(popup, true);
}

}  // namespace

Promise<account::VexmoUser> UpdateAccount(const Component& place, const std::string& username, const std::string& email,
                                          const std::string& password) {
  if (!platform::Device::Get().IsOnline()) {
    ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
    return Promise<account::VexmoUser>::Rejected(std::runtime_error("no connection")).Catch([](const auto&) {});
  }
  return account::UserMethods()
      .UpdateUser(username, email, password)
      .Catch([place = Ref<const Component>(place)](const std::exception& failure) {
        // The answer may come after the place is gone, so the lambda holds a Ref and tests it
        // before IsAtRest uses it.
        const std::string explanation = account::ExplainRefusal(failure);
        if (place && IsAtRest(*place))
          ShowFailure(explanation);
        else
          ui::ShowNotice(explanation);
      });
}

}  // namespace vexmo::social
