/*
 * Checks how a failed login or registration is turned into a text for the player and, for a login,
 * into the place to go to next. Refusal builds the server's error; a plain runtime_error stands
 * for a failure without an answer.
 */
#include <gtest/gtest.h>

#include "account/ServerErrorException.h"
#include "login/scenes/LoginProblems.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"

namespace vexmo::login {
namespace {

using Next = LoginProblem::Next;

account::ServerErrorException Refusal(const std::string& message, const std::string& detailedKey = {}) {
  const connector::ServerErrorResponse answer{.message = message, .detailedKey = detailedKey};
  return account::ServerErrorException(connector::ServerError(answer), "Ada", "ada@example.org");
}
std::string Text(const char* term) { return services::Localisation::Text(term); }

TEST(LoginProblems, LeadTheWayOnAfterALogin) {
  // A key decides before the message does: "internal error" with LOGIN_NOT_FOUND_MESS leads back
  // to the form, the same message without a key to the start screen.
  const struct {
    std::string message, key;
    const char* term;
    Next next;
  } cases[] = {
      {"", "LOGIN_FAILED_MESS", "login_failed", Next::LoginForm},
      {"internal error", "LOGIN_NOT_FOUND_MESS", "login_failed", Next::LoginForm},
      {"wrong password", "", "login_failed", Next::LoginForm},
      {"user_not_found", "", "login_failed", Next::LoginForm},
      {"Player banned", "", "banned_user_login_feedback", Next::StartScreenUnlessThereIsOne},
      {"internal error", "", "ERROR_OOPS_MESS", Next::StartScreen},
  };
  for (const auto& each : cases) {
    const LoginProblem problem = ProblemOfLogin(Refusal(each.message, each.key));
    EXPECT_EQ(problem.body, Text(each.term)) << each.message << each.key;
    EXPECT_EQ(problem.next, each.next) << each.message << each.key;
  }
  // An error that isn't the server's leaves the player at the form.
  EXPECT_EQ(ProblemOfLogin(std::runtime_error("no network")).next, Next::LoginForm);
}

TEST(LoginProblems, NameWhatIsTaken) {
  services::VXLanguageHelper::SetLocale("en_GB");
  // The name and address given to Refusal have to turn up in the text. "Ada is" depends on the
  // English wording, hence the locale.
  EXPECT_NE(ProblemOfRegistration(Refusal("", "NAME_TAKEN_MESS")).find("Ada is"), std::string::npos);
  EXPECT_NE(ProblemOfRegistration(Refusal("", "EMAIL_TAKEN_MESS")).find("ada@example.org"), std::string::npos);
  EXPECT_EQ(ProblemOfRegistration(Refusal("Player banned")), Text("banned_user_create_new_account_feedback"));
  EXPECT_EQ(ProblemOfRegistration(std::runtime_error("no network")), Text("ERROR_OOPS_MESS"));
}

}  // namespace
}  // namespace vexmo::login
