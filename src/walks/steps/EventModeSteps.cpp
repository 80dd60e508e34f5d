/*
 * Answers the true-or-false statements of an event, rightly or wrongly, by a swipe or by a button.
 * Judge waits for a run that awaits a judgement, works out which side to choose, and hands the
 * gesture to the walk as an ordinary step.
 */
#include "engine/objects/World.h"
#include "events/modes/vudured/VuduredQuestionContainer.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using events::VuduredQuestionContainer;

VuduredQuestionContainer* FindOpenRun() {
  for (VuduredQuestionContainer* run : World::Get().FindAll<VuduredQuestionContainer>())
    if (run->AwaitsJudgement()) return run;
  return nullptr;
}

void Judge(Walk& walk, const Step& step, bool isBySwipe) {
  if (!walk.WaitUntil([] { return FindOpenRun() != nullptr; })) throw std::runtime_error("no statement waits");
  // "judge wrong" on a true statement compares true with false and so taps False. On a false
  // statement it compares false with false and taps True.
  const bool asTrue = FindOpenRun()->CorrectAnswerIsTrue() == (step.Word(1) == "right");
  if (isBySwipe)
    walk.Do(asTrue ? "drag Statement right 320" : "drag Statement left 320");
  else
    walk.Do(asTrue ? "tap Judge/True" : "tap Judge/False");
  walk.PassTime(0.1);
}

const Steps registered([](Walk& walk) {
  walk.Teach("swipe", [&walk](const Step& step) { Judge(walk, step, true); });
  walk.Teach("judge", [&walk](const Step& step) { Judge(walk, step, false); });
});

}  // namespace

}  // namespace vexmo::walks
