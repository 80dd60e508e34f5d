/*
 * Gathers what is kept of a player into documents, and settles in their Fields tables how the
 * copies of two devices become one. RuleOf turns such a table into the MergeRule that NoteChanges
 * and MergeCopies walk. A plain Field is one value, taken from the copy that changed it later;
 * merge::Each goes down into members or entries, and Higher keeps the larger value. A new member
 * has to stand in its table too, or a merge drops it.
 */
#pragma once

#include "account/state/Bookkeeping.h"
#include "account/state/Changes.h"
#include "account/state/ModeProgress.h"
#include "account/state/PartyRoomsClaimed.h"
#include "account/state/Progress.h"
#include "services/bus/CosmeticsPublicData.h"

namespace vexmo::account {

// For the player's own devices alone.
struct VexmoUserState : VersionedState {
  // MergeCopies leaves this out of its result, as it does lastUpdated and version, because they
  // belong to one copy. Whoever reads a merged document has to fill them in.
  int64_t userId = 0;
  GameSettingsState gameSettings;
  UserDataState userData;
  ClassicState classicMode;
  ClassicSpecialState classicSpecialMode;
  // One value in a merge, so the whole list comes from one copy; VexmoPublicUserState merges its
  // list entry by entry.
  std::vector<PartyProgressionDataMain> partyCategoryProgressions;
  PartyProgressionDataMain partyMainProgression = PartyProgressionDataMain::MakeMain();
  // Merged like a set, each number known by its text: duplicates become one, and 10 comes before 2
  // afterwards. A level that one device has removed stays out, unless it was added again later.
  std::vector<int> partyRewardLevelsToClaim;
  // The type is qualified because the member has the same name. Fleeting in Changes.cpp also knows
  // this member by its path, and forgets removals in it after 14 days instead of 180; a new name
  // has to be changed there too.
  account::PartyRoomsClaimed PartyRoomsClaimed;
  SingleModeProgress singleModeProgress;
  BlasterModeProgress blasterModeProgress;
  BlasterGameModeData blasterGameModeData;
  std::map<std::string, DailyQuestionProgress> dailyQuestionProgresses;  // by event
  DailyQuizProgress dailyQuizProgress;
  EventPopupRemoteData eventPopupData;
  account::ChurnedFriendsPopupData ChurnedFriendsPopupData;
  AdsUserState adsUserState;
  std::vector<UnlockableQuizProgress> unlockableQuizProgresses;

  std::string ToString() const;

  static constexpr auto Fields() {
    using S = VexmoUserState;
    return ExtendFields<VersionedState>(
        Field("userId", &S::userId), merge::Each("gameSettings", &S::gameSettings),
        merge::Each("userData", &S::userData), merge::Each("classicMode", &S::classicMode),
        merge::Each("classicSpecialMode", &S::classicSpecialMode),
        Field("partyCategoryProgressions", &S::partyCategoryProgressions),
        Field("partyMainProgression", &S::partyMainProgression),
        merge::Each("partyRewardLevelsToClaim", &S::partyRewardLevelsToClaim),
        merge::Each("PartyRoomsClaimed", &S::PartyRoomsClaimed),
        merge::Each("singleModeProgress", &S::singleModeProgress),
        merge::Each("blasterModeProgress", &S::blasterModeProgress),
        Field("blasterGameModeData", &S::blasterGameModeData),
        merge::Each("dailyQuestionProgresses", &S::dailyQuestionProgresses),
        merge::Each("dailyQuizProgress", &S::dailyQuizProgress), merge::Each("eventPopupData", &S::eventPopupData),
        Field("ChurnedFriendsPopupData", &S::ChurnedFriendsPopupData), Field("adsUserState", &S::adsUserState),
        merge::Each("unlockableQuizProgresses", &S::unlockableQuizProgresses));
  }
};

struct DailyQuizPublicProgress {
  // Higher notes no time of change and takes the larger number: 5 in one copy and 0 in the other
  // give 5.
  int streak = 0;

  static constexpr auto Fields() { return FieldTable(merge::Higher("streak", &DailyQuizPublicProgress::streak)); }
};

// All its members are plain Fields, so RuleOfEntry treats the record as one value: for each event,
// the copy that changed it later wins.
struct LeagueProgress {
  OptionalText CurrentLeague;

  static constexpr auto Fields() { return FieldTable(Field("CurrentLeague", &LeagueProgress::CurrentLeague)); }
};

// What other players may see.
struct VexmoPublicUserState : VersionedState {
  static constexpr int CurrentDataVersion = 1;  // below it the stars of Progress mean nothing

  int dataVersion = 0;
  int64_t userId = 0;
  PartyProgressionDataMain partyMainProgression = PartyProgressionDataMain::MakeMain();
  std::vector<PartyProgressionData> partyCategoryProgressions;
  services::CosmeticsPublicData CosmeticsPublicData;
  account::DailyQuizPublicProgress DailyQuizPublicProgress;
  std::map<std::string, LeagueProgress> LeagueProgresses;  // by event
  // Each new document gets a Progress of its own, but a copy of the document points to the same
  // one, and a change through either shows in both.
  SharedProgress Progress = std::make_shared<account::Progress>();
  bool chatEnabled = true;

  static constexpr auto Fields() {
    using S = VexmoPublicUserState;
    return ExtendFields<VersionedState>(merge::Higher("dataVersion", &S::dataVersion), Field("userId", &S::userId),
                                        merge::Each("partyMainProgression", &S::partyMainProgression),
                                        merge::Each("partyCategoryProgressions", &S::partyCategoryProgressions),
                                        merge::Each("CosmeticsPublicData", &S::CosmeticsPublicData),
                                        merge::Each("DailyQuizPublicProgress", &S::DailyQuizPublicProgress),
                                        merge::Each("LeagueProgresses", &S::LeagueProgresses),
                                        merge::Each("Progress", &S::Progress), Field("chatEnabled", &S::chatEnabled));
  }
};

// Keeps the progress a second time.
struct VexmoPublicUserState2 : VersionedState {
  SharedProgress Progress = std::make_shared<account::Progress>();

  static constexpr auto Fields() {
    // The Progress is its own rank here and comes whole from one copy, while VexmoPublicUserState
    // puts it together from both. Equal ranks mean equal values, so the time of change decides
    // nothing.
    return ExtendFields<VersionedState>(
        merge::Further("Progress", &VexmoPublicUserState2::Progress, merge::By<"Progress">));
  }
};

// What the player did in one interval. Games are counted by mode, questions by category, money by currency.
struct ClientStats {
  using Counts = std::map<std::string, int>;

  Counts GameStarted, GameEnded;
  Counts GameTier1Started, GameTier1Ended;
  Counts GameTier2Started, GameTier2Ended;
  Counts QCategoryCorrect, QCategoryWrong, QCategorySelected;
  Counts CurrencyCollected;
  int Friends = 0;

  static constexpr auto Fields() {
    using S = ClientStats;
    return FieldTable(Field("GameStarted", &S::GameStarted), Field("GameEnded", &S::GameEnded),
                      Field("GameTier1Started", &S::GameTier1Started), Field("GameTier1Ended", &S::GameTier1Ended),
                      Field("GameTier2Started", &S::GameTier2Started), Field("GameTier2Ended", &S::GameTier2Ended),
                      Field("QCategoryCorrect", &S::QCategoryCorrect), Field("QCategoryWrong", &S::QCategoryWrong),
                      Field("QCategorySelected", &S::QCategorySelected),
                      Field("CurrencyCollected", &S::CurrencyCollected), Field("Friends", &S::Friends));
  }
};

struct VexmoStatsUserState : VersionedState {
  // A plain Field, so a merge takes the whole map from the copy that changed it later and doesn't
  // add up the counts of an interval.
  std::map<std::string, ClientStats> Stats;  // by interval

  static constexpr auto Fields() { return ExtendFields<VersionedState>(Field("Stats", &VexmoStatsUserState::Stats)); }
};

}  // namespace vexmo::account
