#include "account/ServerErrorException.h"

#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::account {

using connector::ServerError;

std::string ExplainRefusal(const std::exception& failure) {
  const auto* refusal = dynamic_cast<const ServerErrorException*>(&failure);
  if (!refusal) return Terms::ERROR_OOPS_MESS();

  const auto about = [](const services::Term& term, const connector::OptionalText& sent) {
    return FillIn(services::ConvertToCSharpFormat(term()), {EscapeMarkup(sent.value_or(""))});
  };
  const auto& key = refusal->Error.ServerDetailedKey;
  if (key == "NAME_TAKEN_MESS") return about(Terms::LOGIN_NAME_X_TAKEN, refusal->Name);
  if (key == "EMAIL_TAKEN_MESS") return about(Terms::error_email_x_taken, refusal->Mail);
  if (key == "LOGIN_NOT_FOUND_MESS" || key == "LOGIN_FAILED_MESS") return Terms::login_failed();
  for (const auto message :
       {ServerError::UnknownUsername, ServerError::UserNotFound, ServerError::WrongUser, ServerError::WrongPassword})
    if (refusal->Error.ServerMessage == message) return Terms::login_failed();
  return Terms::ERROR_OOPS_MESS();
}

}  // namespace vexmo::account
