#include "social/profile/UsernameEditor.h"

#include "account/ServerErrorException.h"
#include "account/VexmoUserMethods.h"
#include "backend/HubModules.h"
#include "engine/core/Strings.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using connector::ServerError;
using services::ScriptLocalization;

const RegisterComponent<UsernameEditor> usernameEditor("UsernameEditor");

namespace {

std::string Explain(const std::exception& failure, const std::string& typed) {
  const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
  if (!refusal) return ScriptLocalization::ERROR_OOPS_MESS();
  if (refusal->Error.ServerDetailedKey == "NAME_TAKEN_MESS")
    return FillIn(services::ConvertToCSharpFormat(ScriptLocalization::LOGIN_NAME_X_TAKEN()), {EscapeMarkup(typed)});
  for (const auto message :
       {ServerError::UnknownUsername, ServerError::UserNotFound, ServerError::WrongUser, ServerError::WrongPassword})
    if (refusal->Error.ServerMessage == message) return ScriptLocalization::login_failed();
  return ScriptLocalization::ERROR_OOPS_MESS();
}

}  // namespace

void UsernameEditor::Awake() {
  _usernameInput->SetValidation(&ui::InputFieldValidations::UsernameValidation);
  InputField& field = _usernameInput->InputField();
  field.ContentType = ContentType::Alphanumeric;
  field.OnSelected.Add({this, &UsernameEditor::OnUserNameEdit});
  field.OnEndEdit.Add({this, &UsernameEditor::OnUsernameEdited});
}

void UsernameEditor::SetUsername(const std::string& username) {
  _username = username;
  _usernameInput->SetText(_username);
  _usernameInput->HideValidationIcon();
  _usernameEditIcon->SetActive(true);
}

void UsernameEditor::OnUsernameEdited(std::string typed) {
  if (!_usernameInput->Accepts(typed) || typed == _username) return SetUsername(_username);
  _usernameInput->HideValidationIcon();
  auto& users = *backend::FindModule<account::VexmoUserMethods>();
  ui::LoadingOverlay::While(users.UpdateUser(typed, users.UserData().GetEmail().value_or(""), ""))
      .Then([](const account::VexmoUser&) { services::Broadcaster::Publish(services::UserLiveDataUpdatedMessage()); })
      .Then(this,
            [this](const account::VexmoUser& user) {
              SetUsername(user.username.value_or(""));
              OnRenamed(_username);
            })
      .Catch(this, [this, typed](const std::exception& failure) { OnRefused(failure, typed); });
}

void UsernameEditor::OnRefused(const std::exception& failure, const std::string& typed) {
  SetUsername(_username);
  ui::UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation(
                                          ScriptLocalization::ERROR_OOPS_TITLE(), Explain(failure, typed)),
                                      true);
}

}  // namespace vexmo::social
