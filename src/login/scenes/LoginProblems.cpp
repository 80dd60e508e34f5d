/*
 * Turns a failed login or registration into text for the player, and a failed login also into the
 * step that follows. Both functions look for a ServerErrorException and choose by its contents;
 * other failures of a login get the general text and the login form.
 */
#include "login/scenes/LoginProblems.h"

#include "account/ServerErrorException.h"
#include "engine/core/Log.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::login {

namespace {
constexpr std::string_view Banned = "Player banned";
}  // namespace

LoginProblem ProblemOfLogin(const std::exception& failure) {
  const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
  if (!refusal) return {Terms::ERROR_OOPS_MESS()};
  const std::string& key = refusal->Error.ServerDetailedKey;
  const std::string& message = refusal->Error.ServerMessage;
  Log::Error("OnLoginError serverErrorLocalizationKey = {}, serverErrorMessage = {}", key, message);
  // Tested before the message, so wrong credentials lead back to the login form whatever the
  // server wrote.
  if (account::IsWrongLogin(refusal->Error)) return {Terms::login_failed()};
  if (message == Banned) return {Terms::banned_user_login_feedback(), LoginProblem::Next::StartScreenUnlessThereIsOne};
  return {Terms::ERROR_OOPS_MESS(), message.empty() ? LoginProblem::Next::LoginForm : LoginProblem::Next::StartScreen};
}

std::string ProblemOfRegistration(const std::exception& failure) {
  const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
  // Empty strings stand for a failure that isn't a server refusal, which is therefore logged here
  // too, unlike in ProblemOfLogin.
  const std::string key = refusal ? refusal->Error.ServerDetailedKey : "";
  const std::string message = refusal ? refusal->Error.ServerMessage : "";
  Log::Error("OnCreateUserFailed serverErrorLocalizationKey = {}, serverErrorMessage = {}", key, message);
  if (message == Banned) return Terms::banned_user_create_new_account_feedback();
  return account::ExplainRefusal(failure);
}

}  // namespace vexmo::login
