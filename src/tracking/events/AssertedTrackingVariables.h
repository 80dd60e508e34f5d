/*
 * Gives each event variable a fixed key and the check that goes with it, so that events are put
 * together from ready pairs. The named methods call a general one with their key and bounds. Plain
 * text goes to NotEmpty, OneOf or Unchecked, depending on how strict the variable is, and text
 * that may be null goes straight to GetGenericString.
 */
#pragma once

#include <climits>
#include <cstdint>
#include <string_view>
#include <vector>

#include "tracking/events/TrackedVariable.h"

namespace vexmo::tracking {

// The variables of the hand-written events, each with its key and its checks.
class AssertedTrackingVariables {
 public:
  using Text = std::string_view;

  static TrackedVariable GetGenericString(Text key, NullableText value);
  // Without bounds any int passes; a single bound is taken as the minimum.
  static TrackedVariable GetGenericInt(Text key, int value, int minimum = INT_MIN, int maximum = INT_MAX);
  static TrackedVariable GetGenericBool(Text key, bool value);
  static TrackedVariable GetLongList(Text key, const std::vector<int64_t>& values);
  static TrackedVariable GetStringList(Text key, const std::vector<std::string>& values);

  // The plural forms are the accepted ones: "videos" passes and "video" fails.
  static TrackedVariable GetAd_class(Text value) {
    return OneOf("ad_class", value, {"interstitials", "videos", "banners", "offerwalls"});
  }
  static TrackedVariable GetGenerated_rev(bool value) { return GetGenericBool("generated_rev", value); }
  static TrackedVariable GetAd_info(Text value) { return Unchecked("ad_info", value); }

  static TrackedVariable GetView(Text value) { return NotEmpty("view", value); }
  // Null is allowed here, unlike in GetView, whose text must hold something.
  static TrackedVariable GetViewData(const NullableText& value) { return GetGenericString("viewData", value); }
  static TrackedVariable GetElement(Text value) { return NotEmpty("element", value); }
  static TrackedVariable GetValue(const NullableText& value) { return GetGenericString("value", value); }
  static TrackedVariable GetStatus(Text value) {
    return OneOf("status", value, {"Skipped", "Loaded", "Started", "Ready"});
  }
  static TrackedVariable GetSeconds(float value);

  static TrackedVariable GetRoom(Text value) { return NotEmpty("room", value); }
  // Sent as text, since the id has 64 bits and GetGenericInt takes an int.
  static TrackedVariable GetOpponentUserId(int64_t value) { return Unchecked("opponentUserId", std::to_string(value)); }
  // Counts from 1, so an index that starts at 0 has to be raised by one before it comes here.
  static TrackedVariable GetRoundIndex(int value) { return GetGenericInt("roundIndex", value, 1, 6); }
  static TrackedVariable GetCategoryId(Text value) { return NotEmpty("categoryId", value); }
  static TrackedVariable GetRoundScore(int value) { return GetGenericInt("roundScore", value, 0); }
  static TrackedVariable GetIsFriend(bool value) { return GetGenericBool("isFriend", value); }
  // An empty quiz passes, as this goes unchecked.
  static TrackedVariable GetQuiz(Text value) { return Unchecked("quiz", value); }

  static TrackedVariable GetProduct(Text value) { return NotEmpty("product", value); }
  static TrackedVariable GetTicketCount(int value) { return GetGenericInt("ticketCount", value, 1); }
  static TrackedVariable GetIsReward(bool value) { return GetGenericBool("isReward", value); }
  static TrackedVariable GetReason(Text value) { return Unchecked("reason", value); }

  static TrackedVariable GetPartyId(Text value) { return NotEmpty("partyId", value); }
  static TrackedVariable GetRoomId(Text value) { return Unchecked("roomId", value); }
  // The key is entryType, without the party of the method's name.
  static TrackedVariable GetPartyEntryType(Text value) { return Unchecked("entryType", value); }
  static TrackedVariable GetPartyDuration(int value) { return GetGenericInt("partyDuration", value); }
  static TrackedVariable GetRoundPosition(int value) { return GetGenericInt("roundPosition", value, 1); }
  // Takes 1 to 5, while GetParticipants sets no bounds.
  static TrackedVariable GetRoundParticipants(int value) { return GetGenericInt("roundParticipants", value, 1, 5); }
  static TrackedVariable GetXp(int value) { return GetGenericInt("xp", value, 0); }  // a round itself gives none
  static TrackedVariable GetTotalScore(int value) { return GetGenericInt("totalScore", value, 0); }
  // The first place is 1, and 100 is the last that passes.
  static TrackedVariable GetFinalPosition(int value) { return GetGenericInt("finalPosition", value, 1, 100); }
  static TrackedVariable GetParticipants(int value) { return GetGenericInt("participants", value); }
  static TrackedVariable GetRewardTypes(Text value) { return NotEmpty("rewardTypes", value); }
  static TrackedVariable GetRewardAmounts(Text value) { return NotEmpty("rewardAmounts", value); }
  static TrackedVariable GetOldLevel(int value) { return GetGenericInt("oldLevel", value, 0); }
  // Its minimum is one above GetOldLevel's, so a rise from level 0 to level 1 passes in both.
  static TrackedVariable GetNewLevel(int value) { return GetGenericInt("newLevel", value, 1); }

 private:
  // Copies the view into a string, so the value can be empty but not null.
  static TrackedVariable Unchecked(Text key, Text value) { return GetGenericString(key, std::string(value)); }
  static TrackedVariable NotEmpty(Text key, Text value);
  static TrackedVariable OneOf(Text key, Text value, std::vector<std::string> possibleValues);
};

}  // namespace vexmo::tracking
