/*
 * Decides which message, confetti and avatar animation follow a round. One shared result carries
 * the state between the static calls. SetProgressionCountForNewPlayerCheck must run before the
 * round, then SetValues works out the climb, the distance to the next reward and the type, and the
 * getters read what it left.
 */
#include "party/model/PartyCompletedContext.h"

#include "engine/core/Strings.h"
#include "party/model/PartyEventData.h"
#include "party/model/PartyProgressionManager.h"
#include "party/model/VexmoPartyMethods.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::party {

namespace {

using ContextType = PartyCompletedContext::ContextType;
constexpr int ClimbLow = 2, ClimbMedium = 6, ClimbHigh = 10;  // at most
constexpr int PositionsUntilNextReward = 5;
constexpr int PlacedOk = 3;

struct Result {
  bool isFirstRound = false;
  int position = 0;
  int climbed = 0;
  int distanceToNextReward = 0;
  ContextType type = ContextType::None;
};
Result& Shared() { return ProcessWide<Result>(); }

// Experience comes with the first claim. Until then the parties that were played are still listed.
bool HasPlayedAParty() {
  // The list of parties may be absent; then experience alone decides.
  const auto& parties = VexmoPartyMethods::Instance().GetEvents();
  return PartyProgressionManager::Instance().GetMainProgressionData().XP > 0 ||
         (parties && std::ranges::any_of(parties->Events, &PartyEventData::UserHasPlayed));
}

// 0 when there is none.
int DistanceToNextReward(const PartyEventData& event, int position) {
  // Counts the places up to the one just above the player's own bundle: position 12 in a bundle
  // from 10 needs 3, to reach 9. Without a bundle, or in one that starts at 0, there is nothing to
  // aim for.
  const PartyRewardBundle* own = event.GetRewardForPosition(position);
  return own && own->FromPos > 0 ? position - own->FromPos + 1 : 0;
}

// The order of the rules is the priority, as several can hold at once. First position beats even a
// first round, and a new reward tier beats the size of the climb.
ContextType Choose(const Result& result, const PartyEventData& event) {
  using enum ContextType;
  const auto [isFirstRound, position, climbed, distance, type] = result;
  if (position == 0) return climbed != 0 ? JustReachedFirstPosition : FirstPosition;
  if (isFirstRound) return FirstTimePlayed;
  // Adding the climb gives back the former position. The bundles are compared by address, so two
  // positions without a reward count as the same tier.
  if (climbed > 0 && event.GetRewardForPosition(position) != event.GetRewardForPosition(position + climbed))
    return NewRewardTier;
  if (climbed > ClimbHigh) return ClimbedWow;
  // Comes before the smaller climbs: a climb of 4 that ends 2 places from the next reward speaks
  // of the reward.
  if (distance > 0 && distance <= PositionsUntilNextReward) return CloseToNextReward;
  if (climbed != 0) return climbed <= ClimbLow ? ClimbedLow : climbed <= ClimbMedium ? ClimbedMedium : ClimbedHigh;
  const auto& round = event.GetCurrentGameData();
  // Positions start at 0, so the last of 100 participants is at 99. Being last is a Catastrophe
  // however well the round went.
  const bool isLast = position + 1 == std::ssize(event.GetAllParticipants());
  return !isLast && (!round || round->GetFinalPositionForLocalPlayer() <= PlacedOk) ? NoClimbButOk : Catastrophe;
}

services::Term TermOf(const Result& result) {
  using enum ContextType;
  // FirstTimePlayed leaves the switch for the shared return at the end, and so does None after its
  // log entry.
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

// Kept in the shared result until SetValues reads it. Asked after the round, the party just played
// could already count and hide that it was the first.
void PartyCompletedContext::SetProgressionCountForNewPlayerCheck() { Shared().isFirstRound = !HasPlayedAParty(); }

// Choose reads the fields from the shared result, so the type is set last. From 7 to 4 is a climb
// of 3; a fall is negative.
void PartyCompletedContext::SetValues(int currentPosition, int previousPosition, const PartyEventData& event) {
  Result& result = Shared();
  result.position = currentPosition;
  result.climbed = previousPosition - currentPosition;
  result.distanceToNextReward = DistanceToNextReward(event, currentPosition);
  result.type = Choose(result, event);
}

ContextType PartyCompletedContext::GetContextType() { return Shared().type; }
int PartyCompletedContext::CurrentPosition() { return Shared().position; }
int PartyCompletedContext::PositionsClimbed() { return Shared().climbed; }

std::string PartyCompletedContext::GetText() {
  const Result& result = Shared();
  // The text takes a single number: the places still missing when a reward is close, otherwise the
  // climb.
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
