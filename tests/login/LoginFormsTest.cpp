/*
 * Opens the login and registration screens, types into their fields and checks whether the button
 * is open and which problem the message names. Open has to come first, as the other helpers look
 * their parts up in the screen it makes. The text of a field stays until it is written again, so
 * each step builds on those before.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "login/scenes/LoginMain.h"
#include "login/screens/LoginMainSubViewModel.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {
namespace {

class LoginForms : public testing::Test {
 protected:
  void Open(const std::string& view) {
    screen = Instantiate(Templates::Named(view));
    screen->GetComponent<ui::UIViewController>()->SetModel(std::make_shared<LoginMainSubViewModel>());
    RunFrame();
  }
  void Write(const std::string& field, const std::string& text) {
    Part<ui::VXInputField>(field).InputField().SetValue(text);
  }
  // Dereferences what it finds: the part has to exist below Safe/Form and carry a T.
  template <class T>
  T& Part(const std::string& name) {
    return *screen->Find("Safe/Form/" + name)->GetComponent<T>();
  }
  bool MayGoOn(const std::string& button) { return Part<Button>(button).IsInteractable; }
  // A hidden message counts as none, whatever text it still holds.
  std::string Message() {
    const auto& message = Part<Text>("Message");
    return message.Object().IsActive() ? message.Content : "";
  }

  Ref<GameObject> screen;
};

TEST_F(LoginForms, AnAccountNeedsANameAndAPassword) {
  services::VXLanguageHelper::SetLocale("en_GB");
  Open("CreateAccountScreen");
  EXPECT_FALSE(MayGoOn("Create"));
  Write("Username", "Marlene");
  EXPECT_FALSE(MayGoOn("Create"));
  Write("Password", "secret");
  EXPECT_TRUE(MayGoOn("Create")) << "an address that nobody touched isn't missed";

  const auto text = [](const char* term) { return services::Localisation::Text(term); };
  // The rows form one sequence, for each writes a single field and the others keep their text. The
  // last two show it: the password of 16 characters is refused, and a valid name after it leaves
  // the button shut with the password's message still up. A null problem stands for an open button
  // and no message.
  const struct {
    const char *field, *text, *label, *problem;
  } cases[] = {
      {"Username", "Marlene Marlene M", "GENERAL_USERNAME", "create_account_err_too_long"},
      {"Username", "   ", "GENERAL_USERNAME", "create_account_err_forbidden_chars"},
      {"Username", "guest#12", "GENERAL_USERNAME", "create_account_err_invalid"},
      {"Username", "Marlene", nullptr, nullptr},
      {"Password", "sixteen letters!", "GENERAL_PWD", "create_account_err_too_long"},
      {"Password", "ab", "GENERAL_PWD", "create_account_err_too_short"},
      {"Password", "secret", nullptr, nullptr},
      {"Email", "marlene", "GENERAL_EMAIL", "create_account_err_invalid"},
      {"Email", "marlene@example.org", nullptr, nullptr},
      {"Email", "", nullptr, nullptr},
      {"Password", "sixteen letters!", "GENERAL_PWD", "create_account_err_too_long"},
      {"Username", "Ada", "GENERAL_PWD", "create_account_err_too_long"},
  };
  for (const auto& each : cases) {
    Write(each.field, each.text);
    EXPECT_EQ(MayGoOn("Create"), !each.problem) << each.text;
    EXPECT_EQ(Message(), each.problem ? text(each.label) + " " + text(each.problem) : "") << each.text;
  }
}

TEST_F(LoginForms, ALoginTrimsTheNameAndRefusesGuests) {
  Open("LoginScreen");
  Write("Password", "secret");
  Write("Username", " Marlene ");
  EXPECT_EQ(Part<ui::VXInputField>("Username").Text(), "Marlene");
  EXPECT_TRUE(MayGoOn("Login"));
  // Capitals don't get a guest name past the check.
  Write("Username", "GUEST#12");
  EXPECT_FALSE(MayGoOn("Login"));
  Write("Username", "Marlene");
  Write("Password", "ab");
  EXPECT_FALSE(MayGoOn("Login"));
}

}  // namespace
}  // namespace vexmo::login
