/*
 * Plays a round of three fixed questions on top of QuestionContainerBase. Start sets the round up
 * and shows the category card, and the continue button leads to NextQuestion, which flips to a
 * question, deals its answers, unlocks them and starts the timer. A chosen answer comes back in
 * OnAnswerSelected, which marks a dot and offers the button again; that leads to the next question
 * or, after the last, out of the view. The steps are chained by callbacks, so one that isn't
 * passed on stops the round.
 */
#include "account/CosmeticsData.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"
#include "services/audio/GameSounds.h"
#include "tools/gallery/Players.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::gallery {

namespace {

using namespace questions;

// The first answer in each list is the correct one. Every question gets statistics, which
// ShowShares reads without a check.
QuestionList Questions() {
  const auto text = [](const char* question, std::array<const char*, 4> answers) {
    return QuestionDataModel{.type = QuestionDataModel::TextType,
                             .question = question,
                             .correct = answers[0],
                             .wrong1 = answers[1],
                             .wrong2 = answers[2],
                             .wrong3 = answers[3],
                             .questionStatistics = QuestionStatisticsDataModel{58, 27, 15, 0}};
  };
  QuestionList questions{
      text("Which city was the first to run trains under its streets, in 1863?",
           {"London", "Paris", "Budapest", "New York"}),
      text("Which country flies this flag?", {"Jamaica", "Tanzania", "Guyana", "Senegal"}),
      text("Why do the clocks of Nepal stand apart from those of nearly every other country in the world?",
           {"They are a quarter of an hour ahead of those in India", "They have thirty hours on their faces",
            "They are put forward twice every summer", "They run anticlockwise"})};
  // Read when Start runs, so PlayersPage::Pictures() must be set by then. One picture serves all
  // four densities.
  const std::string address = PlayersPage::Pictures() + "/picture/flag-jamaica.png";
  questions[1].type = QuestionDataModel::ImageType;
  questions[1].image = ImageDataModel::FromImageReference(
      ImageReference{.UrlLdpi = address, .UrlMdpi = address, .UrlHdpi = address, .UrlXhdpi = address});
  return questions;
}

// The least that a mode does: three questions with a timer, an opponent and a button to go on.
class GalleryRound : public QuestionContainerBase {
 public:
  void Start() override {
    const Colour colour = CategorySpriteMapper::Instance().GetMap("5")->GetLeftColor();
    Init("gallery", 0, Questions(), {CategoriesHelper::CreateCategoryDataModel("5", colour)}, true);
    OnShown();
  }

  void OnShown() override {
    // Needs at least one category, which is why Start calls Init with one before it comes here.
    _card->Front().SetContent(_categoriesData.front());
    ShowCategoryCard({this, [this] { ShowContinueButton({this, &GalleryRound::NextQuestion}); }});
  }

  static constexpr auto Fields() {
    return ExtendFields<QuestionContainerBase>(Field("timer", &GalleryRound::_timer),
                                               Field("continue", &GalleryRound::_continue),
                                               Field("dots", &GalleryRound::_dots));
  }

 protected:
  void OnSetAnswerLayout() override { _answers->SetQuestion(CurrentQuestion(), AnswerClick()); }
  void OnQuestionWillShow(int) override { ShowTimer(true, true); }
  void OnAnswersShown(int) override { StartQuestionTimer(); }

  void OnShowOpponentAnswers(int) override {
    // The opponent takes answer 0 on questions 0 and 2, and answer 1 on question 1.
    const int theirs = _currentQuestionIndex % 2;
    GetAnswerButtonByAnswerIndex(theirs)->MarkUserAnswer({.avatarCode = "0203020100"}, theirs == 0, 0.4f);
  }

  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override {
    // There must be a dot for every question, as the index isn't checked. Whatever isn't Correct,
    // a timeout included, gets the other picture.
    _dots[questionIndex]->SetSprite(answerIndex == AnswerIndex::Correct ? "Pictures/valid" : "Pictures/invalid");
    if (IsLastQuestion()) ShowShares();
    // Holds a copy of onConfirmed, because it runs after the click and the hiding animation, long
    // after this method has returned. The answer is confirmed before the round moves on or closes.
    const auto goOn = [this, onConfirmed] {
      onConfirmed();
      IsLastQuestion() ? GetComponent<ui::UIViewController>()->Navigateback() : NextQuestion();
    };
    ShowContinueButton({this, [this, goOn] { AnimateHideQuestion(true, {this, goOn}); }});
  }

  void ShowContinueButton(Action<> onClick) override {
    // Hides the button before onClick runs, so that what onClick starts doesn't begin with the
    // button still on show.
    const auto go = [this, onClick] {
      _continue->Hide();
      onClick();
    };
    _continue->OnClick.Add({this, go});
    _continue->Show();
  }
  // Passes the click on to the continue button, so both ways run the same handler.
  void CardButtonClick() override { _continue->Click(); }

  void ShowTimer(bool show, bool animated) override {
    _timer->SetActive(show, animated);
    if (show) _timer->ResetUI();
  }
  void StartQuestionTimer() override {
    services::GameSounds::PlayQuestionTimerCountdown();
    _timer->StartTimer(GetTimerDuration());
  }
  float GetTimerDuration() const override { return 20; }
  void StopTimer() override { _timer->StopTimer(); }
  // Running out of time takes the path of a click, with an index that stands for no answer.
  void OnTimeIsUp() override { OnAnswerButtonClick(AnswerIndex::TimeOut); }
  void AddTimerListeners() override { _timer->OnTimeIsUp.Add({this, &GalleryRound::OnTimeIsUp}); }

 private:
  void NextQuestion() {
    // Runs once the answers are dealt. The timer starts from here by way of OnAnswersShown, so no
    // time is lost while the answers are still locked.
    const auto open = [this] {
      SetAnswerUIInteraction(true);
      OnAnswersShown(_currentQuestionIndex);
    };
    const auto deal = [this, open] {
      AnimateShowAnswers(AnswerIndex::Count, {this, open});
      SetAnswerUIInteraction(false);
    };
    ShowNextQuestionWithFlip({this, deal}, {});
  }

  void ShowShares() {
    // Looks the share up by the button's own answer index and not by its position, so the order of
    // the buttons doesn't matter.
    for (const auto& button : _answers->Buttons())
      button->ShowAnswerStats(CurrentQuestion().questionStatistics->GetPercentageByAnswerIndex(button->AnswerIndex()),
                              nullptr, true, button->State());
  }

  Ref<TimerController> _timer;
  Ref<ui::VXButton> _continue;
  std::vector<Ref<Image>> _dots;
};
const RegisterComponent<GalleryRound> registered("GalleryRound");

}  // namespace

}  // namespace vexmo::gallery
