/*
 * Draws the statistics of one question in a special quiz. Init fills the header, texts, bar and
 * answer buttons, then finds the round that the question belongs to and has MarkAnswer put both
 * players on the answers they chose. The quiz holds its questions in one long list but the answers
 * by round, so the position is split into a round and a place within it.
 */
#include "quizzes/results/CellQuestionStatistics.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "questions/answers/AnswerGroup.h"
#include "questions/cards/CategoryHeader.h"
#include "services/extensions/StringExtensions.h"
#include "services/language/FlagsSource.h"
#include "services/texts/Localisation.h"
#include "social/widgets/PercentageStatsComponent.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::quizzes {

using questions::AnswerIndex;

namespace {

class CellQuestionStatistics : public ui::CellView<QuestionStatisticsCellData> {
 public:
  void Init() override {
    const SpecialQuizDataModel& quiz = *_data->QuizModel;
    const int position = _data->GlobalQuestionIndex;
    const questions::QuestionDataModel& question = quiz.questions[position];
    // A question without statistics gets a default model, so the code below needs no checks for
    // it.
    const auto statistics = question.questionStatistics.value_or(questions::QuestionStatisticsDataModel());
    // True only for the first fill of this cell. When the list fills it again, the values appear
    // without animation.
    const bool animate = !std::exchange(_wasFilled, true);

    // The position counts from zero, so position 4 of 18 shows as 5/18.
    _categoryHeader->Show(fmt::format("{}/{}", position + 1, quiz.questions.size()), quiz.GetColor());
    _questionText->Content = services::RemoveUnsupportedCharactersForTextComponent(question.question);
    // A half goes to the even number: a ratio of 0.125 makes 12.5 and shows 12, while 0.375 makes
    // 37.5 and shows 38.
    _countryText->Content = FillIn(services::Localisation::Text("STATS_QUIZ_QUESTION_PERCENTAGE_CORRECT_LABEL"),
                                   {std::to_string(int(RoundHalfToEven(100 * statistics.correctAnswerRatio)))});
    _countryBar->Show(statistics.correctAnswerRatio, ui::Colors::GreenColor, animate);

    // Counts along with the buttons, so their order decides which answer each one shows.
    int option = 0;
    for (const auto& button : _answers->Buttons()) {
      button->Init(option, question.GetAnswerOptionByIndex(option), nullptr,
                   statistics.GetPercentageByAnswerIndex(option),
                   option == statistics.GetChosenOptionIndex() ? services::FlagsSource::Instance().GetFlag() : nullptr);
      // Compares first and then moves on, which makes this the last use of option for the current
      // button.
      option++ == AnswerIndex::Correct ? button->SetAsCorrect() : button->SetAsDefault();
      button->ShowStats(animate);
    }

    const auto rounds = quiz.GetFullRounds();
    // Whole division gives the round: with three questions in a round, position 7 lies in round 2,
    // and MarkAnswer finds place 1. A round that is not in the list is skipped, and its question
    // shows no players.
    if (const size_t round = position / SpecialQuizDataModel::QuestionsPerRound; round < rounds.size()) {
      MarkAnswer(rounds[round].playerATurn);
      MarkAnswer(rounds[round].playerBTurn);
    }
  }

  static constexpr auto Fields() {
    using C = CellQuestionStatistics;
    return ExtendFields<ListCell>(Field("category", &C::_categoryHeader), Field("question", &C::_questionText),
                                  Field("country", &C::_countryText), Field("bar", &C::_countryBar),
                                  Field("answers", &C::_answers));
  }

 private:
  void MarkAnswer(std::optional<duel::PlayerTurnModel> turn) {
    const size_t place = _data->GlobalQuestionIndex % SpecialQuizDataModel::QuestionsPerRound;
    // A player may have no turn in this round, or one with fewer answers. Neither leaves a mark.
    if (!turn || place >= turn->Answers.size()) return;
    const int option = turn->Answers[place].index;
    // An answer that has no button is passed over.
    if (auto* button = _answers->ButtonOf(option))
      button->MarkUserAnswer(turn->User.GetCosmeticsData(), option == AnswerIndex::Correct, 0);
  }

  Ref<questions::CategoryHeader> _categoryHeader;
  Ref<Text> _questionText, _countryText;
  Ref<social::PercentageStatsComponent> _countryBar;
  Ref<questions::AnswerGroup> _answers;
  bool _wasFilled = false;
};

}  // namespace

const Register<CellQuestionStatistics> registered;

}  // namespace vexmo::quizzes
