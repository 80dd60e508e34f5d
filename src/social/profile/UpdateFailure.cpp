/*
 * Turns a failed account change into a popup with a text the player can understand. Explain picks
 * the text by the kind of failure, going from the most specific answer to the general one, and
 * ShowUpdateFailure puts it under a common title.
 */
#include "social/profile/UpdateFailure.h"

#include "account/ServerErrorException.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using connector::ServerError;
using services::ScriptLocalization;

namespace {

std::string Explain(const std::exception& failure, const std::string& username, const std::string& email) {
  // The cast of a pointer gives null instead of throwing, so a failure that isn't the server's
  // refusal ends in the general text.
  const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
  if (!refusal) return ScriptLocalization::ERROR_OOPS_MESS();

  const auto& key = refusal->Error.ServerDetailedKey;
  // The name is what the player typed, so it is escaped to keep markup in it from being rendered.
  if (key == "NAME_TAKEN_MESS")
    return FillIn(services::ConvertToCSharpFormat(ScriptLocalization::LOGIN_NAME_X_TAKEN()), {EscapeMarkup(username)});
  if (key == "EMAIL_TAKEN_MESS") return FillIn(ScriptLocalization::error_email_x_taken(), {EscapeMarkup(email)});
  if (key == "LOGIN_NOT_FOUND_MESS" || key == "LOGIN_FAILED_MESS") return ScriptLocalization::login_failed();
  // Reached only when no detailed key matched. A refusal with an unlisted key and the message
  // WrongPassword, for example, still gives the login text.
  for (const auto message :
       {ServerError::UnknownUsername, ServerError::UserNotFound, ServerError::WrongUser, ServerError::WrongPassword})
    if (refusal->Error.ServerMessage == message) return ScriptLocalization::login_failed();
  return ScriptLocalization::ERROR_OOPS_MESS();
}

}  // namespace

void ShowUpdateFailure(const std::exception& failure, const std::string& username, const std::string& email) {
  const auto notice = std::make_shared<ui::GenericPopupData>();
  notice->SetInformation(ScriptLocalization::ERROR_OOPS_TITLE(), Explain(failure, username, email));
  ui::UISystem::Instance()->ShowPopup(notice, true);
}

}  // namespace vexmo::social
