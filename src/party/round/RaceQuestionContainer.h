#pragma once

#include "party/round/PartyModeParticipantsView.h"
#include "party/round/PartyQuestionCountdown.h"
#include "questions/view/RoundSignController.h"
#include "questions/view/TimedQuestionContainer.h"

namespace vexmo::party {

// The questions of a race, in which a right answer is worth more the sooner it comes. They follow each other without a
// tap: sign, card, countdown, answer, scores.
class RaceQuestionContainer : public questions::TimedQuestionContainer {
 public:
  Event<> OnRoundCompleted;  // when the last scores have been shown; the race was booked with its last answer

  void OnShown() override { StartRoutine(RunQuestionFlow()); }

  static constexpr auto Fields() {
    return ExtendFields<TimedQuestionContainer>(Field("countdown", &RaceQuestionContainer::_countdown),
                                                Field("roundSign", &RaceQuestionContainer::_roundSign));
  }

 protected:
  void InitRace(questions::QuestionList questions, questions::CategoryList categories,
                PartyModeParticipantsView& participants);

  std::optional<bool> Judge(int answerIndex) override;
  virtual void Score(int answerIndex, float timeLeft) = 0;  // the share of the time
  virtual bool IsAhead() const = 0;                         // after the last answer

  void OnQuestionWillShow(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

  Ref<PartyModeParticipantsView> _participantView;

 private:
  Routine RunQuestionFlow();
  void ShowAnswers(bool endedEarly);
  Routine ShowParticipantUpdateView(Action<> onConfirmed);

  Ref<PartyQuestionCountdown> _countdown;
  Ref<questions::RoundSignController> _roundSign;
};

}  // namespace vexmo::party
