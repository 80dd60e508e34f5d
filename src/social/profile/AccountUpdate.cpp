#include "social/profile/AccountUpdate.h"

#include "account/LocalPlayer.h"
#include "account/ServerErrorException.h"
#include "engine/core/Strings.h"
#include "platform/Device.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using connector::ServerError;

namespace {

std::string Explain(const std::exception& failure, const std::string& username, const std::string& email) {
  const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
  if (!refusal) return Terms::ERROR_OOPS_MESS();

  const auto& key = refusal->Error.ServerDetailedKey;
  if (key == "NAME_TAKEN_MESS")
    return FillIn(services::ConvertToCSharpFormat(Terms::LOGIN_NAME_X_TAKEN()), {EscapeMarkup(username)});
  if (key == "EMAIL_TAKEN_MESS") return FillIn(Terms::error_email_x_taken(), {EscapeMarkup(email)});
  if (key == "LOGIN_NOT_FOUND_MESS" || key == "LOGIN_FAILED_MESS") return Terms::login_failed();
  for (const auto message :
       {ServerError::UnknownUsername, ServerError::UserNotFound, ServerError::WrongUser, ServerError::WrongPassword})
    if (refusal->Error.ServerMessage == message) return Terms::login_failed();
  return Terms::ERROR_OOPS_MESS();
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
  return ui::LoadingOverlay::While(account::UserMethods().UpdateUser(username, email, password))
      .Catch([place = Ref<const Component>(place), username, email](const std::exception& failure) {
        const std::string explanation = Explain(failure, username, email);
        place && place->Object().IsActiveInHierarchy() ? ShowFailure(explanation) : ui::ShowNotice(explanation);
      });
}

}  // namespace vexmo::social
