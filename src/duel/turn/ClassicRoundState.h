#pragma once

#include <string>

namespace vexmo::duel {

// The kind of turn that the player has before them.
enum class RoundFlowState {
  None,
  Waiting,
  ClassicPendingAcceptSentInvite,
  ClassicPendingAcceptReceivedInvite,
  ClassicChoosePlayFirst,  // opens the duel
  ClassicPlayChoosePlay,   // answers the opponent's round and opens the next, sent together
  ClassicPlay,             // answers the opponent's round
  ClassicChoosePlay,       // opens a round
  ClassicPlayFinal,
  ClassicFinished,
  ClassicInterrupted,
  SpecialPlay,
  SpecialPlayFinal,
  SpecialFinished
};

enum class RoundViewState { None, Matching, CategoryView, QuestionView, StatsView, MatchResult };

enum class RoundCompletionState { Ongoing, StepCompleted, RoundCompleted, MatchCompleted };

struct ClassicRoundState {
  RoundFlowState FlowState = RoundFlowState::None;
  RoundViewState ViewState = RoundViewState::None;
  RoundCompletionState CompletionState = RoundCompletionState::Ongoing;

  std::string ToString() const;
};

}  // namespace vexmo::duel
