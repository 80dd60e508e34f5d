/*
 * Types, presses keys and taps as a user would, and checks a text field's value, its events and
 * where its caret goes. Type and Press hand their input over and then run one frame, in which the
 * selected field takes it. The listeners of the fixture's field write what they hear into one
 * trace, and Trace returns and empties it, so each check sees just the events since the last one.
 * Tests that need more fields make them from the same template, but those are not traced.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/InputField.h"
#include "engine/core/Strings.h"
#include "engine/input/Clipboard.h"
#include "engine/objects/Template.h"
#include "tests/support/Finger.h"

namespace vexmo {
namespace {

// Outside the fixture, as the listeners capture nothing; the constructor empties it for the next
// test.
std::string trace;

class Typing : public testing::Test {
 protected:
  Typing() {
    trace.clear();
    Templates::Add("Field", ParseJson(R"({
      "rect": {"size": [600, 100]}, "Image": {}, "InputField": {"text": "Area/Text", "placeholder": "Area/Hint"},
      "children": [{"name": "Area", "rect": {"anchor": "stretch", "insets": [20, 0, 20, 0]}, "Mask": {}, "children": [
        {"name": "Text", "rect": {"anchor": "stretch"}, "Text": {"align": "left"}},
        {"name": "Hint", "rect": {"anchor": "stretch"}, "Text": {"text": "Name"}}]}]})"));
    field = Instantiate(Templates::Named("Field")).GetComponent<InputField>();
    field->OnValueChanged.Add([](std::string text) { trace += "changed:" + text + " "; });
    field->OnSubmit.Add([](std::string text) { trace += "submit:" + text + " "; });
    field->OnEndEdit.Add([](std::string text) { trace += "end:" + text + " "; });
    field->OnSelected.Add([] { trace += "selected "; });
  }

  void Type(const std::string& text) {
    Input::Typed(text);
    RunFrame();
  }
  // "Left", "^Left" with control, "+Left" with shift.
  void Press(const std::string& keys) {
    static const std::map<std::string, Key> names{{"Left", Key::Left},
                                                  {"Right", Key::Right},
                                                  {"Home", Key::Home},
                                                  {"End", Key::End},
                                                  {"Erase", Key::Backspace},
                                                  {"Delete", Key::Delete},
                                                  {"Return", Key::Return},
                                                  {"Back", Key::Escape},
                                                  {"Up", Key::Up},
                                                  {"Down", Key::Down},
                                                  {"a", Key::A},
                                                  {"c", Key::C},
                                                  {"x", Key::X},
                                                  {"v", Key::V},
                                                  {"Tab", Key::Tab}};
    // The keys are all sent before a single frame runs, so the field must take them one after
    // another within it. A name that isn't in the map throws.
    for (std::string key : Split(keys, " ")) {
      const bool control = key[0] == '^', shift = key[0] == '+';
      Input::KeyDown({names.at(control || shift ? key.substr(1) : key), shift, control});
    }
    RunFrame();
  }
  static std::string Trace() { return std::exchange(trace, ""); }
  const std::string& Shown() const { return field->TextComponent().Content; }

  InputField* field;
};

TEST_F(Typing, TabulatorGoesRoundTheFieldsThatCanBeReached) {
  const auto add = [](float y) {
    GameObject& object = Instantiate(Templates::Named("Field"));
    object.Transform.AnchoredPosition.y = y;
    return object.GetComponent<InputField>();
  };
  // The second field lies exactly over the covered one, and "off" can't be used, so the tabulator
  // has to pass over both.
  InputField *covered = add(-200), *second = add(-200), *off = add(-400), *last = add(-600);
  off->IsInteractable = false;
  second->SetValue("old");
  InputField::EnterFirst();
  EXPECT_TRUE(field->IsSelected());
  Press("Tab");
  // Entering by tabulator selects the old value, so typing replaces it.
  Type("new");
  EXPECT_EQ(second->Value(), "new");
  EXPECT_EQ(covered->Value(), "");
  Press("Tab");
  EXPECT_TRUE(last->IsSelected());
  // After the last field it goes on with the first, and with shift from the first back to the
  // last.
  Press("Tab");
  EXPECT_TRUE(field->IsSelected());
  Press("+Tab");
  EXPECT_TRUE(last->IsSelected());
}

TEST_F(Typing, ReturnGoesOnToAFieldThatIsStillEmpty) {
  GameObject& object = Instantiate(Templates::Named("Field"));
  object.Transform.AnchoredPosition.y = -200;
  auto* password = object.GetComponent<InputField>();
  field->Select();
  Type("Ada");
  Press("Return");
  EXPECT_TRUE(password->IsSelected());
  // Moving on ends the editing but submits nothing, as another field is still empty. Once that is
  // filled too, Return leaves it.
  EXPECT_EQ(Trace(), "selected changed:Ada end:Ada ");
  Type("secret");
  Press("Return");
  EXPECT_FALSE(password->IsSelected()) << "sent";
}

TEST_F(Typing, GoesToTheFieldThatWasTapped) {
  // Nothing is selected yet, so this letter goes nowhere.
  Type("x");
  EXPECT_EQ(field->Value(), "");
  Tap(field->Object());
  EXPECT_TRUE(field->IsSelected());
  Type("Ada");
  EXPECT_FALSE(field->Placeholder()->IsEnabled());
  Press("Return");
  EXPECT_EQ(Trace(), "selected changed:Ada submit:Ada end:Ada ");
  // Return stays visible to others after the field has used it, unlike the back key below.
  EXPECT_TRUE(Input::WentDown(Key::Return));
  field->Select();
  Press("Back");
  EXPECT_FALSE(field->IsSelected());
  EXPECT_FALSE(Input::WentDown(Key::Escape)) << "only closes the keyboard";
  field->Select();
  Tap(Vector2{1000, 1900});
  // The back key and a tap elsewhere both end the editing without submitting, and the value stays.
  EXPECT_EQ(Trace(), "selected end:Ada selected end:Ada ");
  field->IsInteractable = false;
  Tap(field->Object());
  EXPECT_FALSE(field->IsSelected());
  field->SetValue("");
  // A locked field can't be selected, but setting its value from code still works and is told.
  EXPECT_EQ(Trace(), "changed: ");
  EXPECT_TRUE(field->Placeholder()->IsEnabled());
}

TEST_F(Typing, EditsAsPeopleExpect) {
  struct Case {
    const char* keys;
    const char* typed;
    const char* expected;
  };
  // Each case starts from "one two" with the caret at its end, so two steps left put x before
  // "wo". With control, steps and deletions go by words. In a single line, Up leads to the start
  // and Down to the end.
  const Case cases[] = {
      {"Left Left", "x", "one txwo"},
      {"^Left", "x", "one xtwo"},
      {"Home Delete", "O", "One two"},
      {"^Erase", "2", "one 2"},
      {"+Left +Left Erase", "", "one t"},
      {"^a", "new", "new"},
      {"^a Left", "x", "xone two"},
      {"^a ^x ^v ^v", "", "one twoone two"},
      {"Up +End", "x", "x"},
      {"Home ^Delete Down", "!", "two!"},
  };
  field->Select();
  for (const auto& [keys, typed, expected] : cases) {
    field->SetValue("one two");
    Press(keys);
    if (*typed) Type(typed);
    EXPECT_EQ(field->Value(), expected) << keys;
  }
}

TEST_F(Typing, NeverSplitsACharacter) {
  field->Select();
  // A family of three people joined by invisible joiners, and an e followed by a separate accent.
  // Each counts as one step for the caret and for deleting.
  Type("é👩‍👩‍👧e\u0301");
  Press("Erase");
  EXPECT_EQ(field->Value(), "é👩‍👩‍👧");
  Press("Left Erase");
  EXPECT_EQ(field->Value(), "👩‍👩‍👧");
  Press("Delete");
  EXPECT_EQ(field->Value(), "");
  // The thumb counts as two, as in UTF-16: a, b and one thumb make 4, so the second no longer
  // fits.
  field->CharacterLimit = 4;
  Type("ab👍👍c");
  EXPECT_EQ(field->Value(), "ab👍");
  Press("^a");
  // Broken UTF-8 and a line break leave nothing to insert, and then the selected text must not be
  // deleted either.
  Type("\xFF\xC3\n");
  EXPECT_EQ(field->Value(), "ab👍");
}

TEST_F(Typing, TakesOnlyWhatTheContentAllows) {
  // A line break with a tab becomes one space, and tags are kept as plain characters. Letters
  // beyond ASCII count as alphanumeric. An address loses its spaces and any @ after the first.
  const std::tuple<ContentType, const char*, const char*> cases[] = {
      {ContentType::Standard, "a <b>c</b>\n\t!", "a <b>c</b> !"},
      {ContentType::Alphanumeric, "Åsa 99_!", "Åsa99"},
      {ContentType::EmailAddress, "a b@@c.de@f", "ab@c.def"},
      {ContentType::Password, "pä ss!", "pä ss!"},
  };
  field->Select();
  for (const auto& [type, typed, expected] : cases) {
    field->ContentType = type;
    field->SetValue("");
    Type(typed);
    EXPECT_EQ(field->Value(), expected);
  }
  // One dot for each of the six characters, though ä takes two bytes.
  EXPECT_EQ(Shown(), "••••••");
  Press("^a ^c");
  // A password can't be copied out, so the clipboard stays empty.
  EXPECT_EQ(Clipboard::Text(), "");
  field->ContentType = ContentType::Standard;
  // Sees the text so far: both leading spaces are refused while it is empty, but the one after "a"
  // is taken.
  field->AcceptsCharacter = [](const std::string& before, char32_t character) {
    return !before.empty() || character != ' ';
  };
  field->SetValue("");
  Type("  a b");
  EXPECT_EQ(field->Value(), "a b");
}

TEST_F(Typing, ShowsCharactersInTheMaking) {
  field->Select();
  Type("ab");
  Press("Left");
  // Throws away the events so far.
  Trace();
  // Characters that an input method is still composing are shown at the caret but aren't part of
  // the value, and they raise no event.
  Input::Composing("に");
  RunFrame();
  EXPECT_EQ(Shown(), "aにb");
  EXPECT_EQ(field->Value(), "ab");
  // While composing, the key belongs to the input method and must not delete the "a" before the
  // caret.
  Press("Erase");
  EXPECT_EQ(field->Value(), "ab");
  Input::Composing("");
  Type("日");
  EXPECT_EQ(field->Value(), "a日b");
  EXPECT_EQ(Trace(), "changed:a日b ");
}

TEST_F(Typing, KeepsTheCaretInSightAndPutsItWhereOneTaps) {
  field->Select();
  Type("a rather long sentence that never fits into its field");
  const Text& text = field->TextComponent();
  // The text has moved left by more than 100 units to keep the caret at its end in sight.
  EXPECT_LT(text.Transform().WorldBounds().x, field->Transform().WorldBounds().x - 100);
  Press("Home");
  Type("W");
  // The text now begins "Wa rather", so index 3 is just before the r, and the dash goes there.
  const Rect third = text.CaretAt(3);
  Tap(text.Transform().ToWorld({third.x + 1, third.Centre().y}));
  Type("-");
  EXPECT_EQ(field->Value().substr(0, 5), "Wa -r");
  // Selects from index 1 to 4, which is "a -". Deleting it joins W and "rather".
  Swipe(text.Transform().ToWorld(text.CaretAt(1).Centre()), text.Transform().ToWorld(text.CaretAt(4).Centre()));
  Press("^c");
  EXPECT_EQ(Clipboard::Text(), "a -");
  Press("Delete");
  EXPECT_EQ(field->Value().substr(0, 5), "Wrath");
}

TEST_F(Typing, LeavesALongTextUnderTheFinger) {
  field->Select();
  for (int i = 0; i < 20; ++i) Type("far too long ");
  const Text& text = field->TextComponent();
  // The part that is drawn has to reach the caret at the end of 260 characters, not stop at the
  // text's own box.
  EXPECT_GE(text.DrawnArea().Max().x, text.CaretAt(Shown().size()).x) << "or it would never be drawn";
  // Both taps hit the same place. If the text scrolled between them, the two letters would end up
  // apart.
  for (const char* letter : {"X", "Y"}) {
    Tap(field->Object());
    Type(letter);
  }
  EXPECT_TRUE(Shown().find("XY") != std::string::npos || Shown().find("YX") != std::string::npos) << Shown();
  Press("^a");
  Type("short");
  EXPECT_EQ(text.Transform().AnchoredPosition.x, 0) << "a text that fits lies at its start";
}

TEST_F(Typing, PastesAnAddressOverAnother) {
  field->ContentType = ContentType::EmailAddress;
  field->SetValue("ada@example.org");
  field->Select();
  Clipboard::SetText("ben@example.com");
  Press("^a ^v");
  // The @ of the selected address is on its way out and must not count against the new one.
  // Another @ typed afterwards is refused.
  EXPECT_EQ(field->Value(), "ben@example.com");
  Type("@");
  EXPECT_EQ(field->Value(), "ben@example.com");
}

TEST_F(Typing, PastesLinesAsOne) {
  field->Select();
  Clipboard::SetText("one\r\ntwo\n");
  Press("^v");
  // The carriage return and line feed together become one space, and the break at the end is
  // dropped.
  EXPECT_EQ(field->Value(), "one two");
}

TEST_F(Typing, WritesSeveralLines) {
  // The second field appears at the same place, so the first one makes way.
  field->Object().SetActive(false);
  Templates::Add("Lines", ParseJson(R"({"use": "Field", "InputField": {"multiLine": true}})"));
  InputField& lines = *Instantiate(Templates::Named("Lines")).GetComponent<InputField>();
  lines.Select();
  Type("one");
  Press("Return");
  Type("two");
  EXPECT_EQ(lines.Value(), "one\ntwo");
  // Up goes to the line above here, where a field with a single line would go to its start.
  Press("Home Up End");
  Type("!");
  EXPECT_EQ(lines.Value(), "one!\ntwo");
}

TEST_F(Typing, TellsHowItEnded) {
  std::vector<KeyboardStatus> told;
  field->OnKeyboardStatusChanged.Add([&](KeyboardStatus status) { told.push_back(status); });
  for (const char* key : {"Return", "Back"}) {
    field->Select();
    Press(key);
  }
  field->Select();
  Tap({10, 10});
  using enum KeyboardStatus;
  // A field tells Visible when it is selected and then one status for how it was left.
  EXPECT_EQ(told, (std::vector{Visible, Done, Visible, Cancelled, Visible, LostFocus}));
}

}  // namespace
}  // namespace vexmo
