/*
 * Puts a round's state into one line of text, using each enumeration value as the index into a
 * table of names.
 */
#include "duel/turn/ClassicRoundState.h"

#include <fmt/format.h>

#include <array>

namespace vexmo::duel {

namespace {
// In the order of their enumerations.
constexpr std::array FlowNames{"None",
                               "Waiting",
                               "ClassicPendingAcceptSentInvite",
                               "ClassicPendingAcceptReceivedInvite",
                               "ClassicChoosePlayFirst",
                               "ClassicPlayChoosePlay",
                               "ClassicPlay",
                               "ClassicChoosePlay",
                               "ClassicPlayFinal",
                               "ClassicFinished",
                               "ClassicInterrupted",
                               "SpecialPlay",
                               "SpecialPlayFinal",
                               "SpecialFinished"};
constexpr std::array ViewNames{"None", "Matching", "CategoryView", "QuestionView", "StatsView", "MatchResult"};
constexpr std::array CompletionNames{"Ongoing", "StepCompleted", "RoundCompleted", "MatchCompleted"};
}  // namespace

std::string ClassicRoundState::ToString() const {
  // at() throws std::out_of_range for a value beyond its table. The tables take their length from
  // their lists, so a forgotten name still compiles: a new enumerator needs its name at the same
  // place. ClassicPlay is 6 and finds the seventh name.
  return fmt::format("FlowState:{} ViewState:{} CompletionState:{}", FlowNames.at(size_t(FlowState)),
                     ViewNames.at(size_t(ViewState)), CompletionNames.at(size_t(CompletionState)));
}

}  // namespace vexmo::duel
