/*
 * Answers the open question by tapping a right or wrong button, and sends the game to the
 * background for a while. Buttons are found by their state and not by their text, so a walk
 * needn't know the questions.
 */
#include "engine/canvas/Canvas.h"
#include "engine/objects/World.h"
#include "questions/answers/QuestionAnswerButton.h"
#include "questions/models/QuestionDataModel.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using questions::QuestionAnswerButton;

QuestionAnswerButton* FindOpenAnswer(bool isRight) {
  // Of several wrong answers the first one found is taken. Null means that no fitting button
  // awaits a tap.
  for (QuestionAnswerButton* button : World::Get().FindAll<QuestionAnswerButton>())
    if (button->AwaitsTap() && (button->AnswerIndex() == questions::AnswerIndex::Correct) == isRight) return button;
  return nullptr;
}

void Answer(Walk& walk, bool isRight) {
  if (!walk.WaitUntil([=] { return FindOpenAnswer(isRight) != nullptr; }))
    throw std::runtime_error("no question waits for an answer");
  // Looked up again after the wait, so that the tap goes to the button as it is now.
  walk.Tap(FindOpenAnswer(isRight)->Object());
}

// No frame passes in the background.
void GoToBackground(Walk& walk, double seconds) {
  World::Get().Focus(false);
  World::Get().Pause(true);
  // The clock leaps the whole time at once, so the game meets the seconds as one gap when it
  // returns.
  walk.Time.Advance(seconds);
  walk.PassFrame();
  // Undone in reverse: the game is unpaused first and gets the focus last.
  World::Get().Pause(false);
  World::Get().Focus(true);
}

const Steps registered([](Walk& walk) {
  walk.Teach("answer right", [&walk](const Step&) { Answer(walk, true); });
  walk.Teach("answer wrong", [&walk](const Step&) { Answer(walk, false); });
  walk.Teach("background", [&walk](const Step& step) { GoToBackground(walk, step.Number(1)); });
});

}  // namespace

}  // namespace vexmo::walks
