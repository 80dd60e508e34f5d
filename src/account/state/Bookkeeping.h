#pragma once

#include "connector/Request.h"
#include "engine/data/MergedFields.h"
#include "services/time/SerializableDateTime.h"

// What the private document remembers of the player beside the modes: settings, and what was shown when.
namespace vexmo::account {

using connector::OptionalText;

struct GameSettingsState {
  bool pushNotificationsEnabled = false;
  bool pushNotificationsPopupViewed = false;
  int64_t pushNotificationsDismissedTicks = 0;
  bool sfxEnabled = true;
  bool vibrationsEnabled = true;
  bool inGameNotifications = true;

  std::string ToString() const;

  static constexpr auto Fields() {
    using S = GameSettingsState;
    return FieldTable(Field("pushNotificationsEnabled", &S::pushNotificationsEnabled),
                      Field("pushNotificationsPopupViewed", &S::pushNotificationsPopupViewed),
                      Field("pushNotificationsDismissedTicks", &S::pushNotificationsDismissedTicks),
                      Field("sfxEnabled", &S::sfxEnabled), Field("vibrationsEnabled", &S::vibrationsEnabled),
                      Field("inGameNotifications", &S::inGameNotifications));
  }
};

struct UserDataState {
  static constexpr int64_t MigrationDone = -1;

  int64_t LastSeenDailyQuizLostStreakPopup = 0;
  int64_t LastSeenOfferPopup = 0;
  int64_t lastSeenTicketAd = 0;
  bool wasOnboarded = false;
  bool wasOnboardedToParty = false;
  std::vector<std::string> newCosmetics;
  std::vector<int64_t> arenaEventScores;
  int64_t lastMigrationAttempt = 0;  // of the statistics on the server: a packed date, or MigrationDone
  bool HasSeenReActivation = false;
  std::optional<services::SerializableDateTime> dailyRewardLastClaimedDate;
  int dailyRewardNextRewardDay = 0;    // how many days in a row it had been collected by then
  std::map<int, int> dailyRewardDays;  // the same for the last days on which it was, counted from year 1
  int64_t dailyRewardStreakEnds = 0;   // when the day after the last one ends, where that was collected
  std::string LiveAccessToken;
  std::string clientVersion = "0.0.0";  // the one whose migrations have run
  std::vector<int> ReadMessagesIDs;
  int NumConvertedReferrals = 0;
  OptionalText LastSeenNewsVersion;

  void SetTicketRewardedTimestamp();
  DateTime GetTicketRewardedTimestamp() const { return DateTime(lastSeenTicketAd); }
  void AddReadMessageID(int id);                            // once
  void SetLastSeenNewsVersion(const std::string& version);  // nothing when it is no version

  std::string ToString() const;

  static Json DailyReward(const Json& userData);  // the last day on which it was collected, and the streak
  static Json RankOfVersion(const Json& version);

  static constexpr auto Fields() {
    using S = UserDataState;
    return FieldTable(
        Field("LastSeenDailyQuizLostStreakPopup", &S::LastSeenDailyQuizLostStreakPopup),
        Field("LastSeenOfferPopup", &S::LastSeenOfferPopup), Field("lastSeenTicketAd", &S::lastSeenTicketAd),
        Field("wasOnboarded", &S::wasOnboarded), Field("wasOnboardedToParty", &S::wasOnboardedToParty),
        Field("newCosmetics", &S::newCosmetics), Field("arenaEventScores", &S::arenaEventScores),
        Field("lastMigrationAttempt", &S::lastMigrationAttempt), Field("HasSeenReActivation", &S::HasSeenReActivation),
        merge::Further("dailyRewardLastClaimedDate", &S::dailyRewardLastClaimedDate, &S::DailyReward),
        merge::Further("dailyRewardNextRewardDay", &S::dailyRewardNextRewardDay, &S::DailyReward),
        merge::Higher("dailyRewardDays", &S::dailyRewardDays),
        merge::Higher("dailyRewardStreakEnds", &S::dailyRewardStreakEnds),
        Field("LiveAccessToken", &S::LiveAccessToken),
        merge::Higher("clientVersion", &S::clientVersion, &S::RankOfVersion),
        merge::Each("ReadMessagesIDs", &S::ReadMessagesIDs),
        merge::Higher("NumConvertedReferrals", &S::NumConvertedReferrals),
        Field("LastSeenNewsVersion", &S::LastSeenNewsVersion));
  }
};

// The popups that the server's configuration describes.
struct EventPopupRemoteData {
  std::map<std::string, int64_t> LastSeenPopup;
  std::map<std::string, int64_t> LastSeenTag;
  std::map<std::string, int> TimesSeenPopup;
  std::vector<std::string> CompletedEvents;

  static constexpr auto Fields() {
    using D = EventPopupRemoteData;
    return FieldTable(merge::Each("LastSeenPopup", &D::LastSeenPopup), merge::Each("LastSeenTag", &D::LastSeenTag),
                      merge::Sum("TimesSeenPopup", &D::TimesSeenPopup),
                      merge::Each("CompletedEvents", &D::CompletedEvents));
  }
};

struct SeenChurnedUserData {
  int64_t userId = 0;
  int64_t lastShownPopup = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("userId", &SeenChurnedUserData::userId),
                      Field("lastShownPopup", &SeenChurnedUserData::lastShownPopup));
  }
};

// Friends who stopped playing and may be invited back.
struct ChurnedFriendsPopupData {
  int64_t LastFirstShown = 0;
  int TimesShownSinceLastFirstShown = 0;
  std::vector<SeenChurnedUserData> UninvitedChurnedUsers;

  static constexpr auto Fields() {
    using D = ChurnedFriendsPopupData;
    return FieldTable(Field("LastFirstShown", &D::LastFirstShown),
                      Field("TimesShownSinceLastFirstShown", &D::TimesShownSinceLastFirstShown),
                      Field("UninvitedChurnedUsers", &D::UninvitedChurnedUsers));
  }
};

struct AdsLimitation {
  int skipAmount = 0;
  int64_t endDate = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("skipAmount", &AdsLimitation::skipAmount), Field("endDate", &AdsLimitation::endDate));
  }
};

struct AdsUserState {
  int tryShowCount = 0;
  std::optional<std::vector<AdsLimitation>> limitations;

  static constexpr auto Fields() {
    return FieldTable(Field("tryShowCount", &AdsUserState::tryShowCount),
                      Field("limitations", &AdsUserState::limitations));
  }
};

}  // namespace vexmo::account
