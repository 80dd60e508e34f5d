#pragma once

#include <string>
#include <string_view>

namespace vexmo::tracking {

// The words and ids that callers of TrackingApi send.
class TrackingApiHelper {
 public:
  // Reasons in the economy. "Rv" is paid by a rewarded video.
  static constexpr const char* FreeContinue = "free_continue";
  static constexpr const char* PaidContinue = "paid_continue";
  static constexpr const char* RvContinue = "rv_continue";
  static constexpr const char* PaidSwap = "paid_swap";
  static constexpr const char* FreeSwap = "free_swap";
  static constexpr const char* RvPlay = "rv_play";
  static constexpr const char* PaidReroll = "paid_reroll";
  static constexpr const char* RvReroll = "rv_reroll";

  // Kinds of deep link, and why one failed.
  static constexpr const char* DeeplinkInvite = "friend_invite_sent";
  static constexpr const char* DeeplinkInviteReceived = "friend_invite_received";
  static constexpr const char* DLFailUserId = "invalid_userid";
  static constexpr const char* DLFailLocale = "locale_mismatch";
  static constexpr const char* DLFailTooManyGames = "too_many_games";
  static constexpr const char* DLFailInviteExisting = "invite_already_sent";
  static constexpr const char* DLFailServerError = "server_error";

  static std::string ShortGuid();
  // What analytics calls the reason for a change of a balance.
  static std::string GetBiEconomyReason(std::string_view reason);
  // "BlasterModeEntry" becomes "blaster_mode_entry"; a run of capitals starts one word.
  static std::string ToBiCase(std::string_view text);
};

}  // namespace vexmo::tracking
