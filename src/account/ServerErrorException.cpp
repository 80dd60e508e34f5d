/*
 * Turns a failed request into the text the player gets to see. ExplainRefusal picks out refusals
 * by the server, looks for a taken name or address first, and leaves the rest to IsWrongLogin.
 */
#include "account/ServerErrorException.h"

#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::account {

using connector::ServerError;

// The server may name the reason by key or by message, and one match is enough.
bool IsWrongLogin(const ServerError& error) {
  const std::string &key = error.ServerDetailedKey, &message = error.ServerMessage;
  return key == "LOGIN_NOT_FOUND_MESS" || key == "LOGIN_FAILED_MESS" || message == ServerError::UnknownUsername ||
         message == ServerError::UserNotFound || message == ServerError::WrongUser ||
         message == ServerError::WrongPassword;
}

std::string ExplainRefusal(const std::exception& failure) {
  const auto* refusal = dynamic_cast<const ServerErrorException*>(&failure);
  // Any other exception, such as a lost connection, gets the general text.
  if (!refusal) return Terms::ERROR_OOPS_MESS();

  const auto about = [](const services::Term& term, const connector::OptionalText& sent) {
    // What the player typed is escaped, so a name with markup in it appears as text and doesn't
    // format the message.
    return FillIn(services::ConvertToCSharpFormat(term()), {EscapeMarkup(sent.value_or(""))});
  };
  const auto& key = refusal->Error.ServerDetailedKey;
  if (key == "NAME_TAKEN_MESS") return about(Terms::LOGIN_NAME_X_TAKEN, refusal->Name);
  if (key == "EMAIL_TAKEN_MESS") return about(Terms::error_email_x_taken, refusal->Mail);
  return IsWrongLogin(refusal->Error) ? Terms::login_failed() : Terms::ERROR_OOPS_MESS();
}

}  // namespace vexmo::account
