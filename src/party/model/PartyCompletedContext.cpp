#include "party/model/PartyCompletedContext.h"

#include "engine/core/Strings.h"
#include "party/model/PartyEventData.h"
#include "party/model/PartyProgressionManager.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::party {

namespace {

using ContextType = PartyCompletedContext::ContextType;
using Terms = services::ScriptLocalization;

constexpr int ClimbLow = 2, ClimbMedium = 6, ClimbHigh = 10;  // at most
constexpr int PositionsUntilNextReward = 5;
constexpr int PlacedOk = 3;

struct Result {
  size_t categoriesBeforeRound = 0;
  int position = 0;
  int climbed = 0;
  int distanceToNextReward = 0;
  ContextType type = ContextType::None;
};
Result& Shared() { return ProcessWide<Result>(); }

size_t CategoriesPlayed() { return PartyProgressionManager::Instance().GetCategoryProgressions().size(); }

// The bundle of the better position, when that is another one.
const PartyRewardBundle* BetterReward(const PartyEventData& event, int position, int betterPosition) {
  const PartyRewardBundle* own = event.GetRewardForPosition(std::max(position, 0));
  const PartyRewardBundle* better = event.GetRewardForPosition(std::max(betterPosition, 0));
  return own && own->FromPos != better->FromPos ? better : nullptr;
}

ContextType Choose(const Result& result, const PartyEventData& event) {
  using enum ContextType;
  const auto [categoriesBeforeRound, position, climbed, distance, type] = result;
  if (categoriesBeforeRound == 0 && CategoriesPlayed() == 1) return FirstTimePlayed;
  if (position == 0) return climbed != 0 ? JustReachedFirstPosition : FirstPosition;
  if (climbed > 0 && BetterReward(event, position + climbed, position)) return NewRewardTier;
  if (climbed > ClimbHigh) return ClimbedWow;
  if (BetterReward(event, position, position - PositionsUntilNextReward)) return CloseToNextReward;
  if (climbed != 0) return climbed <= ClimbLow ? ClimbedLow : climbed <= ClimbMedium ? ClimbedMedium : ClimbedHigh;
  const auto& round = event.GetCurrentGameData();
  return !round || round->GetFinalPositionForLocalPlayer() <= PlacedOk ? NoClimbButOk : Catastrophe;
}

services::Term TermOf(const Result& result) {
  using enum ContextType;
  switch (result.type) {
    case None:
      Log::Error("Missing ContextType, returning default string.");
      break;
    case FirstTimePlayed:
      break;
    case ClimbedLow:
      return result.climbed == 1 ? Terms::party_popup_context_climb_low_singular : Terms::party_popup_context_climb_low;
    case ClimbedMedium:
      return Terms::party_popup_context_climb_mid;
    case ClimbedHigh:
      return Terms::party_popup_context_climb_high;
    case ClimbedWow:
      return Terms::party_popup_context_climb_wow;
    case NewRewardTier:
      return Terms::party_popup_context_new_reward;
    case AlmostTopThree:
      return Terms::party_popup_context_almost_top_three;
    case JustRechedTopThree:
      return Terms::party_popup_context_reached_top_three;
    case TopThree:
      return Terms::party_popup_context_top_three;
    case JustReachedFirstPosition:
      return Terms::party_popup_context_reached_top;
    case FirstPosition:
      return Terms::party_popup_context_top;
    case CloseToNextReward:
      return result.distanceToNextReward == 1 ? Terms::party_popup_context_close_to_reward_singular
                                              : Terms::party_popup_context_close_to_reward;
    case NoClimbButOk:
      return Terms::party_popup_context_no_climb_ok;
    case Catastrophe:
      return Terms::party_popup_context_no_climb_bad;
  }
  return Terms::party_popup_context_first_time_play;
}

}  // namespace

void PartyCompletedContext::SetProgressionCountForNewPlayerCheck() {
  Shared().categoriesBeforeRound = CategoriesPlayed();
}

void PartyCompletedContext::SetValues(int currentPosition, int previousPosition, const PartyEventData& event) {
  Result& result = Shared();
  result.position = currentPosition;
  result.climbed = previousPosition - currentPosition;
  const auto* nextReward = BetterReward(event, currentPosition, currentPosition - PositionsUntilNextReward);
  result.distanceToNextReward = nextReward ? currentPosition - nextReward->ToPos : 0;
  result.type = Choose(result, event);
}

ContextType PartyCompletedContext::GetContextType() { return Shared().type; }
int PartyCompletedContext::CurrentPosition() { return Shared().position; }
int PartyCompletedContext::PositionsClimbed() { return Shared().climbed; }

std::string PartyCompletedContext::GetText() {
  const Result& result = Shared();
  const int number = result.type == ContextType::CloseToNextReward ? result.distanceToNextReward : result.climbed;
  return FillIn(TermOf(result)(), {std::to_string(number)});
}

bool PartyCompletedContext::ShouldDoConfetti() {
  // Every other happy result comes with a climb.
  return PositionsClimbed() != 0 || GetContextType() == ContextType::FirstTimePlayed ||
         GetContextType() == ContextType::FirstPosition;
}

social::AvatarAnimationType PartyCompletedContext::GetAvatarAnimation() {
  return ShouldDoConfetti() ? social::AvatarAnimationType::Excited : social::AvatarAnimationType::Wink;
}

}  // namespace vexmo::party
