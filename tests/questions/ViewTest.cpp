/*
 * Plays question views on a screen with a clock that moves only when a test says so. Views are
 * built from named templates, run frame by frame and tapped like a player would, then read back
 * through labels, button states and notes. Single parts such as timer, button, card and picker
 * come first, whole boards after them. NotingMode writes down the calls a board makes, so that
 * their order can be compared.
 */
#include <gmock/gmock.h>

#include "account/CosmeticsData.h"
#include "engine/canvas/Canvas.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/Template.h"
#include "questions/categories/CategoryButtons.h"
#include "questions/modular/GenericQuestionContainerBase.h"
#include "questions/view/QuestionContainerBase.h"
#include "server/content/StoredQuestion.h"
#include "tests/questions/Examples.h"
#include "tests/support/Finger.h"
#include "tests/support/Pass.h"
#include "tests/support/PictureServer.h"

namespace vexmo::questions {

namespace {

using testing::ElementsAre;

class QuestionView : public testing::Test {
 protected:
  QuestionView() {
    Clock::Use(&_clock);
    _screen.Transform.StretchOverParent();
    _screen.AddComponent<Canvas>();
  }

  template <class T>
  T& Show(const std::string& view) {
    // The view hangs below the canvas of the screen, and one frame passes before a test touches
    // it.
    T& shown = *Instantiate(Templates::Named(view), &_screen).GetComponent<T>();
    Pass(0);
    return shown;
  }
  void Pass(double seconds) { support::Pass(_clock, seconds, 0.05); }
  // Asking for zero seconds still gives a frame, and its length is the whole absence. The view
  // thus meets the time away in one piece, as after a real return.
  void StayAway(double seconds) {
    World::Get().Pause(true);
    support::Pass(_clock, 0, seconds);
    World::Get().Pause(false);
  }

  ManualClock _clock;
  GameObject& _screen = GameObject::Make("Screen");
};

TEST_F(QuestionView, TimeInTheBackgroundCountsUnlessTheTimerIsPaused) {
  auto& timer = Show<TimerController>("TimerCircle");
  const Text& label = *timer.Object().GetComponentInChildren<Text>();
  int timeOuts = 0;
  timer.OnTimeIsUp.Add([&] { ++timeOuts; });
  timer.StartTimer(20);
  Pass(5.5);
  // Moving the time of day by an hour must not cost the timer anything; only time that really
  // passes counts.
  _clock.Set(_clock.UtcNow().AddHours(1));
  StayAway(10);
  // Of 20 seconds 5.5 and 10 are gone. The 4.5 left are rounded up, so the label reads 0 only when
  // the time is over.
  EXPECT_EQ(label.Content, "5");

  timer.Pause(true);
  // These 60 seconds fall into the timer's own pause and are not taken off. The four after it
  // leave 0.5, shown as 1.
  StayAway(60);
  timer.Pause(false);
  Pass(4);
  EXPECT_EQ(label.Content, "1");
  EXPECT_EQ(timeOuts, 0);
  StayAway(30);
  EXPECT_EQ(label.Content, "0");
  Pass(1);
  EXPECT_EQ(timeOuts, 1);

  timer.StartTimer(1);
  timer.StopTimer();
  // A stopped timer must stay silent, however long the absence and the frames after it last.
  StayAway(30);
  Pass(2);
  EXPECT_EQ(timeOuts, 1);
}

TEST_F(QuestionView, AMarkerThatIsStillToComeHasItsPlaceAndEndsWithItsQuestion) {
  auto& button = Show<QuestionAnswerButton>("AnswerButton");
  const auto shown = [&] { return button.Object().GetComponentsInChildren<AnswerButtonUserMarker>().size(); };
  button.Init(0, "Right", {});
  button.MarkUserAnswer({}, true, 0.4f);
  button.MarkUserAnswer({}, true, 0.4f);
  // Both markers have the same delay of 0.4 seconds and must end up side by side, neither taking
  // the other's place.
  Pass(0.5);
  EXPECT_EQ(shown(), 2);

  button.MarkUserAnswer({}, true, 0.4f);
  // The new question comes while the third marker is still waiting. It has to cancel that one as
  // well as remove the two on show, or the old marker would appear on the new answer.
  button.Init(1, "Wrong", {});
  Pass(0.5);
  EXPECT_EQ(shown(), 0);
}

// Texts shrink to fit their box, so the size they are drawn in tells whether they are too long. A
// question that fails here has to be shortened in the data.
TEST_F(QuestionView, EveryQuestionAndAnswerOfThePoolFitsInLargeLetters) {
  const auto data = Folders::Assets().parent_path() / "server/data";
  std::vector files = Files::List(data / "questions");
  files.push_back(data / "picture-questions.json");
  std::vector<server::StoredQuestion> all;
  for (const auto& file : files) std::ranges::move(FromText<decltype(all)>(Files::Read(file)), std::back_inserter(all));

  auto& card = Show<QuestionCard>("QuestionCard");
  auto& button = Show<QuestionAnswerButton>("AnswerButton");
  const Text& caption = *card.Object().Find("Content/Caption/Text")->GetComponent<Text>();
  const Text& answer = *button.Object().GetComponentInChildren<Text>();
  for (const auto& stored : all) {
    const bool hasPicture = !stored.picture.empty();
    card.SetQuestion({.type = hasPicture ? "IMAGE" : "TEXT", .question = stored.question});
    // A question beside a picture stands in the caption and may shrink to 44; without one it has
    // the card to itself and must keep 56.
    EXPECT_GE((hasPicture ? caption : card.QuestionText()).DrawnSize(), hasPicture ? 44 : 56) << stored.question;
    // Only the longest of the four answers is tried. Length is counted in bytes, which is not
    // quite the drawn width.
    button.Init(0,
                std::max(stored.correct, std::ranges::max(stored.wrong, {}, &std::string::size),
                         [](const auto& a, const auto& b) { return a.size() < b.size(); }),
                {});
    EXPECT_GE(answer.DrawnSize(), 40) << answer.Content;
  }
}

TEST_F(QuestionView, ThePickerTellsWhichThirdWasTapped) {
  auto& picker = Show<CategoryButtons>("CategoryPicker");
  std::vector<int> picked;
  picker.BuildUI(std::vector(3, CategoryDataModel("1", "Name", "#FFF")), [&](int place) { picked.push_back(place); });
  // The points 200, -100 and 200, -130 lie about 27 and 33 degrees below the horizontal. They fall
  // on either side of the border between the first two thirds. The categories are all alike, so
  // only the place can tell them apart.
  for (const Vector2 place : {Vector2{200, 100}, {200, -100}, {200, -130}, {0, -200}, {-200, 100}, {0, 200}})
    Tap(picker.Transform().ToWorld(place));
  EXPECT_THAT(picked, ElementsAre(0, 0, 1, 1, 2, 1));
}

// A mode that only notes what it is told.
class NotingMode : public QuestionContainerBase {
 public:
  std::vector<std::string> notes;
  // Kept instead of called, so that a test decides when the answer is confirmed.
  Action<> confirm;

  void OnShown() override {
    const auto shown = [this] { OnAnswersShown(_currentQuestionIndex); };
    // The first callback brings in the four answers and reports them shown, which must come before
    // the timer is expected to run. The second notes that the card has landed.
    ShowNextQuestionWithFlip({this,
                              [this, shown] {
                                AnimateShowAnswers(4, {this, shown});
                              }},
                             {this, [this] { notes.push_back("landed"); }});
  }
  bool IsTimed() const { return _timer->IsRunning(); }
  QuestionAnswerButton& Answer(int index) const { return *GetAnswerButtonByAnswerIndex(index); }

 protected:
  void OnSetAnswerLayout() override { _answers->SetQuestion(CurrentQuestion(), AnswerClick()); }
  void OnShowOpponentAnswers(int) override { notes.push_back("opponents"); }
  void OnAnswerSelected(int, int, Action<> onConfirmed) override { confirm = onConfirmed; }
  void SetLoadingTextureUIEnabled(bool enable, const std::string& text) override {
    // The base goes first, so the note tells how the button stands after the change.
    QuestionContainerBase::SetLoadingTextureUIEnabled(enable, text);
    notes.push_back(_continueButton->IsEnabled() ? "can go on" : "must wait");
  }
};

void AddNotingView() {
  // The template names NotingMode and ties its parts to children of the board. That works because
  // the type is registered at the end of this file.
  Templates::Add("Noting", ParseJson(R"({"use": "QuestionBoard", "NotingMode": {
                     "card": "Card", "answers": "Answers", "timer": "Timer", "continue": "Continue"}})"));
}

TEST_F(QuestionView, APictureThatStaysAwayHoldsNobodyUp) {
  support::PictureServer pictures;
  pictures.HoldBack(true);
  AddNotingView();
  auto& mode = Show<NotingMode>("Noting");
  mode.Init("room", 0, {PictureQuestion(pictures.Url("/face/1.png"))}, {{"1", "Name", "#FFF"}}, true);
  mode.OnShown();
  // The picture is held back for good. After 9 seconds the board still waits, after 11 it has
  // given up and turned the card without it.
  Pass(9);
  EXPECT_THAT(mode.notes, ElementsAre("must wait"));
  Pass(2);
  EXPECT_THAT(mode.notes, ElementsAre("must wait", "can go on", "landed"));
}

TEST_F(QuestionView, ACardWaitsForItsPictureAndTakesOneAnswer) {
  support::PictureServer pictures;
  pictures.HoldBack(true);
  AddNotingView();
  auto& mode = Show<NotingMode>("Noting");
  mode.OnPreAnswer.Add(
      [&](int answer, int question, int) { mode.notes.push_back(fmt::format("{} to {}", answer, question)); });
  mode.OnAnswer.Add([&](int answer, int) { mode.notes.push_back(fmt::format("confirmed {}", answer)); });
  // The last argument starts the round at its second question, the one with the picture.
  mode.Init("room", 0, {TextQuestion(), PictureQuestion(pictures.Url("/face/1.png"))}, {{"1", "Name", "#FFF"}}, true,
            1);
  mode.OnShown();
  Pass(3);
  EXPECT_TRUE(mode.IsLastQuestion());
  EXPECT_THAT(std::exchange(mode.notes, {}), ElementsAre("must wait"));

  pictures.HoldBack(false);
  // The download takes real time, not clock time, so frames are run until both notes are there.
  // The limit ends the loop if the picture doesn't come.
  for (int frame = 0; frame < 20'000 && mode.notes.size() < 2; ++frame) Pass(0);
  Pass(0.5);
  EXPECT_THAT(std::exchange(mode.notes, {}), ElementsAre("can go on", "landed"));

  Pass(1);
  EXPECT_TRUE(mode.IsTimed());

  Tap(mode.Answer(2).Object());
  EXPECT_FALSE(mode.IsTimed());
  EXPECT_EQ(mode.Answer(2).State(), ButtonState::Wrong);
  EXPECT_EQ(mode.Answer(0).State(), ButtonState::Correct);
  // The second tap comes after the answer was taken and must leave no note, even though it hits
  // the right answer.
  Tap(mode.Answer(0).Object());
  mode.confirm();
  EXPECT_THAT(mode.notes, ElementsAre("2 to 1", "opponents", "confirmed 2"));
}

TEST_F(QuestionView, ASeriesEndsOnceAndAsItsConditionSays) {
  using enum GameEndState;
  const struct {
    const char* condition;
    std::vector<int> answers;  // to five questions, as long as they come
    // One right answer after a wrong one reaches a maxScore of 1. One right answer of two
    // questions misses a maxScore of 2. Without a condition the series is won once its five
    // questions are through, even with five wrong answers.
    GameEndState end;
  } cases[] = {{R"({"maxScore": 1})", {1, 0}, Won},
               {R"({"maxScore": 2, "maxQuestions": 2})", {0, AnswerIndex::TimeOut}, Lost},
               {"{}", {1, 1, 1, 1, 1}, Won}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.condition);
    Templates::Add(each.condition,
                   {{"use", "ModularQuestionBoard"}, {"EndConditionModule", ParseJson(each.condition)}});
    auto& series = Show<GenericQuestionContainerBase>(each.condition);
    std::vector<GameEndState> ends;
    series.Init("-1", 0, QuestionList(5, TextQuestion()), {{"1", "Name", "#FFF"}},
                [&](GameEndData data) { ends.push_back(data.EndState); });
    const auto goOn = [&] {
      Pass(1);
      Tap(*series.Object().Find("Continue"));
      Pass(2);
    };
    for (const int answer : each.answers) {
      goOn();
      ASSERT_EQ(series.State(), QuestionContainerState::Playing);
      QuestionAnswerButton* button = series.GetComponent<AnswerModule>()->GetAnswerButtonByAnswerIndex(answer);
      // There is no button for running out of time, so the null pointer means to let 20 seconds
      // pass.
      button ? Tap(button->Object()) : Pass(20);
      EXPECT_EQ(series.CurrentState().LastAnswerIndex, answer);
    }
    EXPECT_THAT(ends, testing::IsEmpty());
    goOn();
    // Going on once more after the end must not report it a second time.
    goOn();
    EXPECT_THAT(ends, ElementsAre(each.end));
    // The old board has to leave the screen before the next case shows its own.
    series.Object().DestroyAtOnce();
  }
}

}  // namespace

// Runs before main, so the template can find NotingMode by name in each test.
const Register<NotingMode> registered;

}  // namespace vexmo::questions
