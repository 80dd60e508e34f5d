/*
 * Runs a race as a loop of routines and callbacks. RunQuestionFlow deals a card and starts the
 * countdown, whose end brings the answers; once one is chosen, ShowParticipantUpdateView plays the
 * scores, then calls OnShown for the next question or raises OnRoundCompleted after the last.
 * InitRace has to come first, since it sets the participants' view and the questions.
 */
#include "party/round/RaceQuestionContainer.h"

namespace vexmo::party {

using questions::AnswerIndex;

void RaceQuestionContainer::InitRace(questions::QuestionList questions, questions::CategoryList categories,
                                     PartyModeParticipantsView& participants) {
  _participantView = participants;
  const int count = int(questions.size());
  InitRun(std::move(questions), count, std::move(categories));
  _card->SetCardFrontActive(false);
  _card->Back().NumberText().Object().SetActive(true);
}

Routine RaceQuestionContainer::RunQuestionFlow() {
  // The index still belongs to the previous question: at index 1 the sign shows number 3, and the
  // card takes its category from _questions.at(2).
  const int number = _currentQuestionIndex + 2;
  _roundSign->ShowSign(number, number == _questionCount);
  _roundSign->HideSign(0.6f);
  _participantView->SetStateQuestionStart();
  co_await Seconds{0.85};

  ShowCategoryOf(_questions.at(number - 1));
  const Promise<> shown, flipped;
  ShowCategoryCard([shown] { shown.Resolve(); });
  co_await shown;
  co_await Seconds{0.15};
  ShowNextQuestionWithFlip({}, [flipped] { flipped.Resolve(); });
  co_await flipped;
  co_await Seconds{0.4};
  _countdown->StartCountDown({this, &RaceQuestionContainer::ShowAnswers});
}

void RaceQuestionContainer::OnQuestionWillShow(int questionIndex) {
  _card->Back().NumberText().Content = fmt::format("{}/{}", questionIndex + 1, _questionCount);
}

void RaceQuestionContainer::ShowAnswers(bool) {
  ShowTimer(true, true);
  AnimateShowAnswers(AnswerIndex::Count, {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
}

std::optional<bool> RaceQuestionContainer::Judge(int answerIndex) {
  // Score goes first because IsAhead depends on the points just booked. An empty result means the
  // race goes on.
  Score(answerIndex, _timer->GetCurrentNormValue());
  return IsLastQuestion() ? std::optional(IsAhead()) : std::nullopt;
}

void RaceQuestionContainer::OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) {
  NoteAnswer(answerIndex);
  _participantView->SetAnswersOnParticipants(questionIndex);
  StartRoutine(ShowParticipantUpdateView(std::move(onConfirmed)));
}

Routine RaceQuestionContainer::ShowParticipantUpdateView(Action<> onConfirmed) {
  co_await Seconds{1.5};
  const auto hidden = [this, onConfirmed] {
    _card->SetCardFrontActive(false);
    _card->SetCardBackActive(false);
    SetAnswerUIActive(false);
    onConfirmed();
  };
  // Not awaited, so the question leaves while the scores are already running.
  AnimateHideQuestion(false, {this, hidden});
  co_await _participantView->ShowScores(_currentQuestionIndex, IsLastQuestion());
  IsLastQuestion() ? OnRoundCompleted() : OnShown();
}

}  // namespace vexmo::party
