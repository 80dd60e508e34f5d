/*
 * Checks the text rules by themselves and then the fields that use them. The rules are plain
 * functions from a string to a yes or no, tried against a table of texts at the edges of what they
 * allow. The widget tests build fields from templates, run a frame, and then set, type or tap and
 * read back the icon, the error picture or the submitted text.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "tests/support/Finger.h"
#include "tests/ui/WidgetTest.h"
#include "ui/spare/VXSearchField.h"

namespace vexmo::ui {
namespace {

using Rules = InputFieldValidations;

TEST(InputFieldValidations, KnowWhatWillDo) {
  const std::string long16(16, 'a'), long17(17, 'a'), long100(100, 'a'), long101(101, 'a');
  // Lengths come in pairs around each limit: 16 and 17 for a user name, 100 and 101 for a search,
  // 250 and 251 for a chat message. Length counts in units, so eight planets make 16 and pass,
  // while nine make 18 and fail. "guest" is refused in a user name when "#" follows it, in upper
  // or lower case, yet may be searched for.
  const struct {
    bool (*rule)(const std::string&);
    std::string text;
    bool isFine;
  } cases[] = {
      {Rules::UsernameValidation, "Al", false},
      {Rules::UsernameValidation, "Ada", true},
      {Rules::UsernameValidation, long16, true},
      {Rules::UsernameValidation, long17, false},
      {Rules::UsernameValidation, "🪐🪐🪐🪐🪐🪐🪐🪐", true},  // two units each
      {Rules::UsernameValidation, "🪐🪐🪐🪐🪐🪐🪐🪐🪐", false},
      {Rules::UsernameValidation, "GuEsT#12", false},
      {Rules::UsernameValidation, "guest12", true},
      {Rules::UsernameValidation, "   ", false},
      {Rules::LegacyUsernameValidation, "A", true},
      {Rules::LegacyUsernameValidation, "guest#", false},
      {Rules::UsernameSearchValidation, "guest#", true},
      {Rules::UsernameSearchValidation, long100, true},
      {Rules::UsernameSearchValidation, long101, false},
      {Rules::ChatMessageValidation, std::string(250, 'a'), true},
      {Rules::ChatMessageValidation, std::string(251, 'a'), false},
      {Rules::PasswordValidation, "ab", false},
      {Rules::PasswordValidation, "abc", true},
      {Rules::EmailValidation, "ada@example.org", true},
      {Rules::EmailValidation, "ada@example", false},
  };
  for (const auto& [rule, text, isFine] : cases) EXPECT_EQ(rule(text), isFine) << text;
}

class InputFields : public WidgetTest {
 protected:
  static std::string Mark(const VXInputField& field) {
    const GameObject& icon = *field.Object().Find("Box/Icon");
    // A hidden icon gives an empty name, so one comparison covers both whether a mark is shown and
    // which one.
    return icon.IsActive() ? icon.GetComponent<Image>()->Sprite()->Name() : "";
  }
};

TEST_F(InputFields, TellWhetherTheTextWillDo) {
  Templates::Add("Form", ParseJson(R"({"children": [{"name": "Password", "use": "TextField"},
    {"name": "Again", "use": "TextField", "VXInputField": {"mustMatch": "../Password", "alwaysShowIcon": true}}]})"));
  GameObject& form = Instantiate(Templates::Named("Form"));
  auto& password = *form.Find("Password")->GetComponent<VXInputField>();
  auto& again = *form.Find("Again")->GetComponent<VXInputField>();
  RunFrame();
  for (VXInputField* field : {&password, &again}) {
    field->SetValidation(Rules::PasswordValidation);
    // Setting the same rule a second time must leave the field working as after the first.
    field->SetValidation(Rules::PasswordValidation);
  }
  password.SetText("abc");
  EXPECT_EQ(Mark(password), "Icons/check");
  // Four letters satisfy the password rule, so the cross comes from mustMatch: "abcd" differs from
  // the "abc" in the other field.
  again.SetText("abcd");
  EXPECT_EQ(Mark(again), "Icons/cross");
  again.SetText("abc");
  EXPECT_TRUE(again.IsValid);
  password.SetText("");
  again.SetText("");
  // Emptying a field takes its mark away, but alwaysShowIcon keeps the cross on the second one.
  EXPECT_EQ(Mark(password), "");
  EXPECT_EQ(Mark(again), "Icons/cross");
}

TEST_F(InputFields, BlinkWhenTheyAreRefused) {
  auto& field = *Instantiate(Templates::Named("TextField")).GetComponent<VXInputField>();
  const Image& error = *field.Object().Find("Box/Error")->GetComponent<Image>();
  RunFrame();
  field.PingValidationErrorFeedback();
  Pass(0.6);
  // The error picture is caught faded out in mid-blink, and a second later it must have come to
  // rest fully visible. Touching the field then removes it.
  EXPECT_NEAR(error.Alpha(), 0, 0.1);
  Pass(1);
  EXPECT_FLOAT_EQ(error.Alpha(), 1);
  Tap(field.InputField().Object());
  EXPECT_FALSE(error.Object().IsActive());
}

TEST_F(InputFields, SearchForWhatIsWritten) {
  auto& search = *Instantiate(Templates::Named("SearchField")).GetComponent<VXSearchField>();
  const GameObject& button = *search.Object().Find("Search");
  std::string told;
  search.OnSubmit.Add([&](std::string text) { told += text + " "; });
  search.OnEmpty.Add([&] { told += "empty "; });
  search.SetValidation(Rules::UsernameSearchValidation);
  RunFrame();
  // The tap gives the field the focus, without which the typed letter would not reach it.
  Tap(search.InputField().InputField().Object());
  Input::Typed("A");
  RunFrame();
  EXPECT_TRUE(button.GetComponent<Button>()->IsInteractable);  // with the first letter, not the second
  Tap(button);
  Tap(search.InputField().InputField().Object());
  // Return must submit just as the button does. The text survives the first submission, so "A" is
  // told twice, and after the field is emptied the button reports "empty" instead.
  Input::KeyDown(Key::Return);
  RunFrame();
  search.InputField().SetText("");
  Tap(button);
  EXPECT_EQ(told, "A A empty ");
}

}  // namespace
}  // namespace vexmo::ui
