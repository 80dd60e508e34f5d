/*
 * Tests the player's documents: their defaults, how the copies of several devices merge, and how
 * they travel between phone and server. StateTest works on the two documents themselves, with a
 * clock that is moved by hand, and hands them server texts through Take. Other tests play random
 * histories from fixed seeds and demand that the copies end up alike. StateOnServerTest runs a
 * whole phone against a server and changes the stored document behind its back.
 */
#include <gmock/gmock.h>

#include "account/VexmoUser.h"
#include "account/seams/ConnectedPartyRooms.h"
#include "engine/data/Folders.h"
#include "platform/DeviceId.h"
#include "server/core/Server.h"
#include "tests/account/Phone.h"
#include "tests/account/RandomChange.h"

namespace vexmo::account {
namespace {

using backend::ServerAction;

// Merges the server's text into the document. The answer is WriteLocalState when the result holds
// something that the server still lacks, and None when there is nothing to send.
ServerAction Take(backend::IUserStatePersistedData& document, const std::string& text) {
  return document.UpdateFromServerData(text);
}

class StateTest : public testing::Test {
 protected:
  StateTest() { Clock::Use(&_clock); }

  ManualClock _clock;
  VexmoPersistedUserState& _own = Assets::Named<VexmoPersistedUserState>("PrivateState");
  VexmoPersistedPublicUserState& _open = Assets::Named<VexmoPersistedPublicUserState>("PublicState");
};

TEST_F(StateTest, WhatIsNewBeginsWithItsDefaults) {
  // Compares the whole text, so that the names of the members and their order are held fast along
  // with the values.
  EXPECT_EQ(ToText(VexmoPublicUserState2()),
            R"({"lastUpdated":0,"version":0,"changed":null,"Progress":{"level":1,"stars":0,"starsSinceLevelUp":0,)"
            R"("starsSpentOnLevelUp":0,"starsFromCurrency":0,"starsFromDevTool":0,"hasCheckedFramesUnlocked":false,)"
            R"("unlockedFeatures":null}})");
  const Json own = ToJson(VexmoUserState());
  EXPECT_EQ(own.at("userData").at("clientVersion"), "0.0.0");
  EXPECT_EQ(own.at("userData").at("dailyRewardLastClaimedDate"), nullptr);
  EXPECT_EQ(own.at("partyMainProgression").at("Key"), "party_main_progress");
  EXPECT_EQ(own.at("PartyRoomsClaimed").at("ClaimedRooms"), Json::array());
}

TEST_F(StateTest, OfOlderGamesTheLaterSaveWinsAndNothingThatAddsUpIsLost) {
  struct Case {
    const char* server;
    ServerAction action;
    int ads, referrals;
  };
  for (
      const Case& each : {
          // The local copy has 2 ads and 3 referrals. In the first case the server's save is older
          // in spite of its version 9: the 2 ads stay, but its 5 referrals win as the larger
          // number. In the second its save is later, so its 4 ads are taken, while the local 3
          // referrals outdo its 1 and have to be written. In the third the server is ahead in
          // both, and nothing is left to write.
          Case{
              R"({"version":9,"lastUpdated":1,"userData":{"NumConvertedReferrals":5},"adsUserState":{"tryShowCount":4}})",
              ServerAction::WriteLocalState, 2, 5},
          Case{R"({"version":1,"lastUpdated":900000000000000000,"userData":{"NumConvertedReferrals":1},
                    "adsUserState":{"tryShowCount":4}})",
               ServerAction::WriteLocalState, 4, 3},
          Case{R"({"version":1,"lastUpdated":900000000000000000,"userData":{"NumConvertedReferrals":4},
                    "adsUserState":{"tryShowCount":4}})",
               ServerAction::None, 4, 4},
          Case{R"({"version":0})", ServerAction::WriteLocalState, 2, 3},
      }) {
    // The document is one and the same in every round and would otherwise keep what the case
    // before has left in it.
    _own.Clear();
    _own.UserDataState().NumConvertedReferrals = 3;
    _own.AdsUserState().tryShowCount = 2;
    _own.Save(false);
    EXPECT_EQ(Take(_own, each.server), each.action) << each.server;
    EXPECT_EQ(_own.AdsUserState().tryShowCount, each.ads) << each.server;
    EXPECT_EQ(_own.UserDataState().NumConvertedReferrals, each.referrals) << each.server;
    EXPECT_TRUE(_own.IsMergedAndValidated());
  }
}

// Though answers get lost, and writes overtake each other.
TEST_F(StateTest, DevicesAgreeOnTheLastChangeOfEachMember) {
  // What a device holds between its turns: its id, its copy of the document, and the text it has
  // sent that may not have arrived yet.
  struct Device {
    std::string id;
    VexmoUserState document;
    std::string onItsWay;
  };
  for (int history = 0; history < 8; ++history) {
    Random::Seed(history);
    std::array<Device, 3> devices{Device{"phone"}, Device{"tablet"}, Device{"desktop"}};
    // The 100 bombs are a common beginning and belong to no device's changes, so they must count
    // once and not three times.
    for (Device& device : devices) device.document.blasterModeProgress.boostCount["Bomb"] = 100;
    std::string server;
    int last = 0;
    std::map<std::string, int> expected;
    std::set<int> messages;
    int bombs = 100;
    // The one document asset serves the three devices in turn: a device's copy is put in, merged
    // with the server's text and taken out again. A text still on its way is replaced here, as if
    // it had got lost.
    const auto synchronise = [&](Device& device) {
      _own.Set(device.document);
      device.onItsWay = Take(_own, server) == ServerAction::WriteLocalState ? _own.GetDataString() : "";
      device.document = _own.Document();
    };
    const auto change = [&](Device& device) {
      // Sums are noted separately for each device, so the id has to be this device's before Save
      // notes the change.
      platform::RestoreDeviceId(device.id);
      _own.Set(device.document);
      const int member = Random::Whole(6);
      // The counter gives every change a value of its own, so the end shows exactly whose change
      // has won.
      if (member == 0) _own.Settings().pushNotificationsDismissedTicks = expected["settings"] = ++last;
      if (member == 1) _own.UserDataState().LastSeenOfferPopup = expected["offer"] = ++last;
      if (member == 2) _own.AdsUserState().tryShowCount = expected["ads"] = ++last;
      if (member == 3) _own.UserDataState().AddReadMessageID(*messages.insert(++last).first);
      if (member == 4) {
        // From -2 to 1. The changes of the devices add up: with +1 on the phone and -2 on the
        // tablet, 100 bombs become 99.
        const int more = Random::Whole(4) - 2;
        _own.BlasterModeProgress().boostCount["Bomb"] += more;
        bombs += more;
      }
      if (member == 5) ++_own.BlasterModeProgress().completedLevels;
      _own.Save(false);
      device.document = _own.Document();
    };
    for (int step = 0; step < 80; ++step) {
      // Time moves before every deed, so no two changes bear the same time and the last one is
      // beyond dispute.
      _clock.Advance(1);
      Device& device = devices[size_t(Random::Whole(3))];
      const int deed = Random::Whole(4);
      if (deed == 0) synchronise(device);
      // Replaces the server's text as a whole, even if another device has written since. The text
      // is not cleared either, so it can arrive a second time, later on.
      if (deed == 1 && !device.onItsWay.empty()) server = device.onItsWay;
      if (deed > 1) change(device);
    }
    // One round is not enough: the phone comes first and cannot yet know what the desktop is about
    // to send. The second round brings it the rest.
    for (int round = 0; round < 2; ++round)
      for (Device& device : devices) {
        synchronise(device);
        if (!device.onItsWay.empty()) server = device.onItsWay;
      }
    for (const Device& device : devices) {
      EXPECT_EQ(device.document.gameSettings.pushNotificationsDismissedTicks, expected["settings"]) << history;
      EXPECT_EQ(device.document.userData.LastSeenOfferPopup, expected["offer"]) << history;
      EXPECT_EQ(device.document.adsUserState.tryShowCount, expected["ads"]) << history;
      EXPECT_THAT(device.document.userData.ReadMessagesIDs, testing::UnorderedElementsAreArray(messages)) << history;
      EXPECT_EQ(device.document.blasterModeProgress.boostCount.at("Bomb"), bombs) << history;
      // Nothing is on its way any more, so the server's text, too, holds everything.
      EXPECT_EQ(device.onItsWay, "") << history;
    }
  }
}

template <class Document>
void ExpectTheSameInAnyOrder(Document start) {
  // The random changes begin behind these members, which the document keeps about itself.
  constexpr int ownMembers = 3;
  const MergeRule rule = RuleOf<Document>();
  const auto merge = [&rule](const Document& one, const Document& other) {
    // The result goes through text and back, as it would on its way over the server.
    return FromText<Document>(JsonText(MergeCopies(rule, {one, ToJson(one)}, {other, ToJson(other)})));
  };
  start.changed.emplace();
  for (int history = 0; history < 12; ++history) {
    Random::Seed(history);
    std::vector copies(3, start);
    for (int step = 1; step <= 80; ++step) {
      const int device = Random::Whole(3);
      Document& copy = copies[device];
      if (Random::Whole(4) == 0) {
        copy = merge(copy, Random::Choice(copies));
      } else {
        // NoteChanges finds out what is new by comparing with this copy, so it has to be taken
        // before the change.
        const Document before = copy;
        RandomChange::MakeInMember(copy, ownMembers);
        // The step serves as the time and the index as the name of the device, so each change has
        // a time of its own within a history.
        copy.changed = NoteChanges(rule, {before, ToJson(before)}, {copy, ToJson(copy)}, step, std::to_string(device));
      }
    }
    const std::string merged = ToText(merge(merge(copies[0], copies[1]), copies[2]));
    for (int order = 0; order < 4; ++order) {
      Random::Shuffle(copies);
      const Document two = merge(copies[0], copies[1]);
      // Merges `two` in twice, for a copy that arrives again must change nothing. The shuffling
      // before it tries other orders of the same three copies.
      ASSERT_EQ(ToText(merge(merge(copies[2], two), two)), merged) << "history " << history;
    }
  }
}

TEST(DocumentsTest, BecomeTheSameInWhicheverOrderTheyAreMergedAndHoweverOften) {
  ExpectTheSameInAnyOrder(VexmoUserState());
  ExpectTheSameInAnyOrder(VexmoPublicUserState());
}

TEST_F(StateTest, ATierOfTheDailyQuizIsWonOnceOnAllDevices) {
  // Times are hours from the beginning of the calendar, which makes them easy to compare with the
  // tablet's: first try at 30, win at 40.
  const auto hours = [](int count) { return DateTime().AddHours(count).Ticks(); };
  const std::string tablet = fmt::format(R"({{"version":9,"changed":{{"dailyQuizProgress":1000}},"dailyQuizProgress":
    {{"ongoingInstance":"this","lastFirstTry":{},"lastWin":{},"tier":3}}}})",
                                         hours(30), hours(40));
  // The phone has slept since last week, which ended on the tablet's day, or since yesterday, and plays before it has
  // heard of the tablet.
  for (const auto& [instance, lastFirstTry, lastWin, tier] : {std::tuple("last", 10, 20, 5),
                                                              {"last", 25, 26, 5},
                                                              {"this", 10, 20, 5},
                                                              {"this", 41, 20, 5},
                                                              {"this", 41, 0, 0},
                                                              {"this", 41, 42, 1}}) {
    // In the last case the phone has won at hour 42 and stands at tier 1, the tablet won at 40 and
    // stands at 3. The result is 3: the two wins are not added up, and the later one does not push
    // the tier back.
    _own.Clear();
    auto& quiz = _own.DailyQuizProgress();
    quiz.ongoingInstance = instance;
    quiz.lastFirstTry = hours(lastFirstTry);
    quiz.lastWin = hours(lastWin);
    quiz.tier = tier;
    _own.Save(false);
    Take(_own, tablet.c_str());
    EXPECT_EQ(_own.DailyQuizProgress().ongoingInstance, "this");
    EXPECT_EQ(_own.DailyQuizProgress().tier, 3) << instance << lastFirstTry;
  }
}

TEST_F(StateTest, ExtraTriesOfADeviceWithAnOlderGameStillAddUp) {
  _own.UserDataState().clientVersion = "1.17.0";
  // The phone's event 7 is ahead of the tablet's event 3, so its 4 levels stay and the tablet's 9
  // are dropped. The extra tries are a sum across both: 2 + 3 = 5.
  _own.SingleModeProgress() = {{.eventId = 7, .completedLevels = 4, .extraTries = 2}};
  _own.Save(false);
  Take(_own, R"({"version":9,"changed":{"singleModeProgress.extraTries +tab":3},"userData":{"clientVersion":"1.16.4"},
                 "singleModeProgress":{"eventId":3,"completedLevels":9,"extraTries":3}})");
  const auto& merged = _own.SingleModeProgress();
  EXPECT_EQ(std::tuple(merged.eventId, merged.completedLevels, merged.extraTries), std::tuple(7, 4, 5));
}

TEST_F(StateTest, StarsOfBothDevicesCountAndThoseOfTheWalletOnce) {
  _open.Document().dataVersion = 1;
  // The phone has 5 stars from the wallet and 4 of its own, the server 8 from the wallet and 2 of
  // the tablet's. The wallet's are the same stars seen at different times, so the larger number
  // counts: 8 + 4 + 2 = 14. Of these, 10 are spent on levels, which leaves 4.
  _open.Progress() = {.level = 2, .stars = 5, .starsSpentOnLevelUp = 3, .starsFromCurrency = 5};
  _open.Save(false, "wallet");
  _open.GrantStars(4);
  _open.Save(false);
  EXPECT_EQ(Take(_open, R"({"version":7,"dataVersion":1,"changed":{"Progress.stars +wallet":8,"Progress.stars +tab":2},
                            "Progress":{"level":3,"stars":10,"starsSpentOnLevelUp":10,"unlockedFeatures":["hats"]}})"),
            ServerAction::WriteLocalState);
  const Progress& merged = _open.Progress();
  EXPECT_EQ(std::tuple(merged.level, merged.stars, merged.StarsSinceLevelUp()), std::tuple(3, 14, 4));
  EXPECT_THAT(*merged.unlockedFeatures, testing::ElementsAre("hats"));
}

TEST_F(StateTest, AnOldLayoutCountsTheStreakAsStars) {
  _open.Progress().level = 4;
  _open.Save(false);
  // The server's text is in the old layout and has a streak where the new one has stars. The 6 is
  // carried over, the phone's level 4 stays, and the result is in the new layout and must be
  // written.
  EXPECT_EQ(Take(_open, R"({"version":1,"dataVersion":0,"DailyQuizPublicProgress":{"streak":6}})"),
            ServerAction::WriteLocalState);
  EXPECT_EQ(_open.Progress().level, 4);
  EXPECT_EQ(_open.CurrentWinStreak(), 6);
  EXPECT_EQ(_open.Document().dataVersion, 1);
}

// A list of connected rooms that a test fills by hand.
struct Rooms : ConnectedPartyRooms {
  std::vector<std::string> Ids() const override { return ids; }
  std::vector<std::string> ids;
};

TEST_F(StateTest, AClaimLastsAsLongAsItsRoomOrAMonth) {
  services::Seam<ConnectedPartyRooms>::Fill(std::make_unique<Rooms>());
  // The cast holds because the line before has put a Rooms there.
  auto& rooms = static_cast<Rooms&>(*services::Seam<ConnectedPartyRooms>::Get());

  PartyRoomsClaimed claims;
  EXPECT_FALSE(claims.TryAddToClaimed(""));
  claims.TryAddToClaimed("open");
  claims.TryAddToClaimed("gone");
  _clock.Advance(31 * 24 * 3600);
  // Both claims are older than a month, yet they stay as long as no room is known to be connected.
  // Once the list names "open", the next claim clears "gone" away and spares "open".
  claims.TryClearClaimed();
  EXPECT_EQ(claims.ClaimedRooms.size(), 2);
  rooms.ids = {"open"};
  claims.TryAddToClaimed("new");
  EXPECT_TRUE(claims.HasClaimed("open"));
  EXPECT_FALSE(claims.HasClaimed("gone"));
}

TEST_F(StateTest, ThePartiesOfManyMonthsDontFillTheDocument) {
  services::Seam<ConnectedPartyRooms>::Fill(std::make_unique<Rooms>());
  static_cast<Rooms&>(*services::Seam<ConnectedPartyRooms>::Get()).ids = {"open"};
  std::string server, oldPhone;
  for (int day = 0; day < 120; ++day) {
    _own.PartyRoomsClaimed().TryAddToClaimed(std::to_string(day));
    _own.Save(false);
    Take(_own, server);
    server = _own.GetDataString();
    // Keeps the document of that day for a phone that comes back at the end with claims long since
    // dropped.
    if (day == 30) oldPhone = server;
    _clock.Advance(24 * 3600);
  }
  const auto notes = [&] { return _own.Document().changed->size(); };
  EXPECT_EQ(_own.PartyRoomsClaimed().ClaimedRooms.size(), 30);
  // The bound of 62 is far below the 120 claims made, so the notes about claims that have gone
  // must not pile up either.
  EXPECT_LT(notes(), 30 + 2 * 16);

  // What a phone brings back that lay in a drawer is gone with the next claim.
  Take(_own, oldPhone);
  _own.PartyRoomsClaimed().TryAddToClaimed("new");
  EXPECT_EQ(_own.PartyRoomsClaimed().ClaimedRooms.size(), 30);
}

TEST_F(StateTest, AnUnreadableDocumentOfAnotherPlayerIsEmpty) {
  // The first text breaks off and the second has no progress; both count as a streak of 0 instead
  // of failing. The third has the old layout, where the streak of 3 counts and not the 8 stars.
  EXPECT_EQ(PublicUserState("{\"Progress\":5", std::nullopt).CurrentWinStreak(), 0);
  EXPECT_EQ(PublicUserState(R"({"dataVersion":1,"Progress":null})", std::nullopt).CurrentWinStreak(), 0);
  EXPECT_EQ(PublicUserState(R"({"DailyQuizPublicProgress":{"streak":3},"Progress":{"stars":8}})", std::nullopt)
                .CurrentWinStreak(),
            3);
}

class StateOnServerTest : public testing::Test {
 protected:
  // Replaces the private document on the server as another device would. It only updates a row
  // that is there, so a test first has to start a guest and let the documents arrive.
  void KeepOnServer(const std::string& privateDocument) {
    _server.WithDatabase([&](server::Database& database) {
      database.Run("update user_states set data = ? where type = ? and namespace = ''", privateDocument,
                   _phone.own.Type());
    });
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
  Phone _phone{_server.ApiUrl()};
};

TEST_F(StateOnServerTest, ADocumentOfAnOlderClientIsMigrated) {
  ASSERT_TRUE(_phone.StartAsGuest());
  // A new document must have come to the present version first; otherwise the wait further down
  // could be met by this first migration.
  ASSERT_TRUE(_phone.Run([&] { return _phone.own.UserDataState().clientVersion == "1.17.0"; }));
  auto& progress = _phone.own.SingleModeProgress();
  progress.eventId = 3;
  progress.completedLevels = 7;
  // Makes the document look like an older client's. The migration must then set the completed
  // levels back to 0 and leave the event as it is.
  _phone.own.UserDataState().clientVersion = "1.16.4";
  _phone.own.Save(true);
  ASSERT_TRUE(_phone.Run([&] { return _phone.own.UserDataState().clientVersion == "1.17.0"; }));
  EXPECT_EQ(_phone.own.SingleModeProgress().completedLevels, 0);
  EXPECT_EQ(_phone.own.SingleModeProgress().eventId, 3);
}

TEST_F(StateOnServerTest, ALostLevelComesBackFromTheBackup) {
  ASSERT_TRUE(_phone.StartAsGuest());
  auto& backup = _phone.states.PublicClientReadWriteTypeData2();
  // The backup has level 4 with 117 stars spent, while the open document has 130 stars and no such
  // level. The login brings back the level and the spent stars but keeps the 130, so 130 - 117 =
  // 13 are left towards the next level.
  backup.Progress() = {.level = 4, .stars = 120, .starsSpentOnLevelUp = 117};
  backup.Save(false);
  _phone.open.GrantStars(130);
  _phone.open.Save(false);
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([&] { return _phone.open.Progress().level == 4; }));
  EXPECT_EQ(_phone.open.Progress().stars, 130);
  EXPECT_EQ(_phone.open.Progress().StarsSinceLevelUp(), 13);
}

TEST_F(StateOnServerTest, ALoginWaitsForAServerThatCantReadTheDocuments) {
  const auto change = [&](const std::string& sql) {
    _server.WithDatabase([&](server::Database& database) { database.Run(sql); });
  };
  ASSERT_TRUE(_phone.Run([&] { return _phone.user.RegistrationRequired; }));
  // Breaks the table just after the login has succeeded, so that the login itself passes and the
  // reading of the documents fails.
  _phone.user.OnLoginSuccess.Add(
      [&](const backend::LoginResult&) { change("alter table user_states rename column data to lost"); });
  int failures = 0;
  _phone.states.LoginReadFailed.Add([&] { ++failures; });
  _phone.user.RequestAutoRegister(true);
  // A second failure shows that the phone asks again by itself. Until an answer can be read the
  // document stays unset, so that no empty one takes the place of the player's.
  ASSERT_TRUE(_phone.Run([&] { return failures == 2; }));
  EXPECT_FALSE(_phone.own.IsSet());
  change("alter table user_states rename column lost to data");
  ASSERT_TRUE(_phone.RunUntilUpdated());
}

TEST_F(StateOnServerTest, WhatAnotherDeviceDidIsTakenInBeforeTheReaderGoesOn) {
  ASSERT_TRUE(_phone.StartAsGuest());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  KeepOnServer(R"({"version":50,"partyRewardLevelsToClaim":[3]})");
  // Optional, to tell a callback that has not run yet from one that found an empty list.
  std::optional<std::vector<int>> seen;
  _phone.states.ReadUserstate([&] { seen = _phone.own.PartyRewardLevelsToClaim(); });
  ASSERT_TRUE(_phone.Run([&] { return seen.has_value(); }));
  EXPECT_THAT(*seen, testing::ElementsAre(3));
}

TEST_F(StateOnServerTest, WhatAnotherDeviceDidIsToldHoweverOftenThisOneHasSaved) {
  ASSERT_TRUE(_phone.StartAsGuest());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  Json document = ParseJson(_phone.own.GetDataString(), "the document");
  document["partyRewardLevelsToClaim"] = {3};
  // A time far ahead makes this change later than anything the phone notes when it saves. The rest
  // of the text is the phone's own, with its version untouched.
  document["changed"]["partyRewardLevelsToClaim"] = DateTime(2099, 1, 1).Ticks();
  KeepOnServer(JsonText(document));
  _phone.own.Save(false);
  _phone.states.TryRefreshData();
  EXPECT_TRUE(_phone.RunUntilUpdated());
}

TEST_F(StateOnServerTest, AnUnreadableCopyOnTheServerIsReportedAndChangesNothing) {
  ASSERT_TRUE(_phone.StartAsGuest());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  // The tier is a word where a number belongs, so this copy cannot be read in spite of its higher
  // version.
  KeepOnServer(R"({"version":50,"dailyQuizProgress":{"tier":"many"}})");
  std::vector<std::string> errors;
  Log::SetHandler([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  const int updates = _phone.updates;
  _phone.own.DailyQuizProgress().tier = 2;
  _phone.own.Save(true);
  EXPECT_TRUE(_phone.RunUntilSynchronised());
  // The handler refers to `errors`, which ends with this test, so it has to be taken off before.
  Log::SetHandler({});
  // Exactly one line is expected, though RunUntilSynchronised alone reads twice.
  EXPECT_THAT(errors, testing::ElementsAre(testing::StartsWith("[UserState]")));
  EXPECT_EQ(_phone.own.DailyQuizProgress().tier, 2);
  EXPECT_TRUE(_phone.own.HasPendingServerUpdate());
  EXPECT_EQ(_phone.updates, updates);
}

TEST_F(StateOnServerTest, WhatIsRefusedSinceAnotherDeviceWasFasterStillWaits) {
  ASSERT_TRUE(_phone.StartAsGuest());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  _phone.own.DailyQuizProgress().tier = 2;
  _phone.own.Save(false);
  // Version 50 is ahead of the phone's, as if another device had written first.
  KeepOnServer(R"({"version":50})");
  // The request itself succeeds although the document is refused, so only the pending mark shows
  // that the change still has to go out. The next update takes in the server's version and gets
  // through with a higher one.
  EXPECT_TRUE(_phone.Settle(_phone.states.RequestWritePlayerUserStatesBatched({&_phone.own})));
  EXPECT_TRUE(_phone.own.HasPendingServerUpdate());
  _phone.states.UpdateServerIfLocalChanged();
  EXPECT_TRUE(_phone.RunUntilSynchronised());
  EXPECT_FALSE(_phone.own.HasPendingServerUpdate());
  EXPECT_GT(_phone.own.Version(), 50);
}

TEST_F(StateOnServerTest, ADocumentThatIsTooLargeHoldsBackNoOther) {
  ASSERT_TRUE(_phone.StartAsGuest());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  // With 300,000 characters this document is refused for its size and stays pending, while the
  // open one, saved after it, must still arrive.
  _phone.own.Document().blasterGameModeData.StringMap["board"] = std::string(300'000, 'x');
  _phone.own.Save(false);
  _phone.open.GrantStar();
  _phone.open.Save(true);
  EXPECT_TRUE(_phone.Run([&] { return !_phone.open.HasPendingServerUpdate(); }));
  EXPECT_TRUE(_phone.own.HasPendingServerUpdate());
}

TEST(VersionTest, HasThreeNumbers) {
  // The numbers are compared as numbers: as plain text, "1.10.0" would come before "1.9.12".
  EXPECT_GT(Version("1.10.0"), "1.9.12");
  EXPECT_EQ(Version("1.17.0").ToString(), "1.17.0");
  const std::pair<const char*, const char*> broken[] = {{"1.17", "version string does not follow versioning scheme"},
                                                        {"x.1.0", "Major version stage can't be parsed"},
                                                        {"1.a.0", "Minor version stage can't be parsed"},
                                                        {"1.1.", "Patch version stage can't be parsed"}};
  for (const auto& [text, message] : broken) try {
      Version{text};
      // Reached only when the text was accepted, which is a failure here.
      ADD_FAILURE() << text;
    } catch (const std::invalid_argument& error) {
      EXPECT_STREQ(error.what(), message);
    }
}

}  // namespace
}  // namespace vexmo::account
