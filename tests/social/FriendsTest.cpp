/*
 * Tests friends, blocks, top lists, statistics and invite links against the whole game with its
 * server. The friend methods keep cached lists that change at once when the player acts, while the
 * server confirms or refuses later. The tests compare cache and server, and check what happens
 * when an answer fails, is overtaken by a block or comes after a logout. Games and quiz results
 * are not played but written by calls on the server in a player's name. The last test needs no
 * game and works on a bare record of statistics.
 */
#include <gmock/gmock.h>

#include "account/VexmoUserExtensions.h"
#include "account/VexmoUserMethods.h"
#include "questions/models/SpecialQuizAnswersDataModel.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/invites/StoreLinks.h"
#include "social/leaderboards/VexmoLeaderboardMethods.h"
#include "social/statistics/VexmoStatisticsWrapper.h"
#include "tests/support/WholeGame.h"

namespace vexmo::social {
namespace {

using support::Await;
using testing::ElementsAre;
using testing::EndsWith;

class Friends : public testing::Test {
 protected:
  // Waits for the lists of the login, so that their arrival does not mix with what a test does
  // itself.
  void SetUp() override {
    game.Do("do begin-at-home");
    ASSERT_TRUE(game.RunUntil([&] { return friends.IsInitialized(); }));
  }
  // An unknown name has no value here, so value() throws and ends the test instead of handing on
  // an empty user.
  VexmoUser Named(const std::string& name) { return Await(game, friends.FindUser(name)).value(); }
  static std::vector<std::string> NamesOf(const std::vector<VexmoUser>& users) {
    std::vector<std::string> names;
    for (const VexmoUser& each : users) names.push_back(*each.username);
    return names;
  }

  // Stands before friends because members are built in this order, so the game exists when the
  // shared methods are first asked for.
  support::WholeGame game;
  VexmoFriendMethods& friends = VexmoFriendMethods::Instance();
};

TEST_F(Friends, ANewPlayerHasSomeAndKeepsTheListAsItIsChanged) {
  EXPECT_THAT(NamesOf(friends.CachedFriendList()), ElementsAre("Priya_S", "Bjarke", "Eilidh", "Mateo_R", "Tuomas"));
  EXPECT_FALSE(Await(game, friends.FindUser("Nobody")));

  const VexmoUser kwame = Named("Kwame");
  // The second round adds somebody who is a friend already and removes somebody who is gone.
  // Neither may throw or upset the list, which must match the server's afterwards, order included.
  for (int twice = 0; twice < 2; ++twice) {
    Await(game, friends.AddFriend(kwame));
    Await(game, friends.RemoveFriend(Named("Bjarke")));
  }
  EXPECT_TRUE(account::VexmoUserExtensions::IsFriend(kwame));
  EXPECT_EQ(NamesOf(Await(game, friends.ListFriends())), NamesOf(friends.CachedFriendList()));
}

TEST_F(Friends, OneIsMissedOnlyByWhoeverHasPlayedThem) {
  const VexmoUser tuomas = Named("Tuomas"), bjarke = Named("Bjarke");
  // Fetches the list anew at each call, because its marks depend on the games that were written in
  // between.
  const auto missed = [&] {
    std::vector<VexmoUser> users = Await(game, friends.ListFriends());
    std::erase_if(users, [](const VexmoUser& user) { return !user.reactivationCandidate; });
    return NamesOf(users);
  };
  EXPECT_THAT(missed(), testing::IsEmpty());
  // Moves the time of the call back, by 1296000000 ms for 15 days, and counts a lost game against
  // both friends. As both get the same games, the difference in the result comes from the friends
  // themselves: after the same pause Tuomas is missed and Bjarke is not.
  const auto play = [&](std::chrono::milliseconds ago) {
    game.server.WithCall(game.UserId(), [&](server::Call& call) {
      call.now -= ago.count();
      for (const VexmoUser& each : {tuomas, bjarke})
        server::Count(call, call.userId, "RivalGamesLost:default", 1, each.userId);
    });
  };
  play(std::chrono::days(15));
  EXPECT_THAT(missed(), ElementsAre("Tuomas"));
  // A game at the present time is enough to end the absence of Tuomas.
  play({});
  EXPECT_THAT(missed(), testing::IsEmpty());
}

TEST_F(Friends, ListsThatFailedAtTheLoginComeWithTheNextRefresh) {
  game.Do("allow error \"internal error\"\nallow error \"the server failed\"");
  // Without their tables both lists fail on the server. The errors this brings are expected, so
  // they are allowed beforehand.
  game.Do("server sql \"alter table followed_users rename to elsewhere\"");
  game.Do("server sql \"alter table blocked_users rename to elsewhere_too\"");
  friends.OnLogout(true);
  friends.OnLogin({});
  // Waits for the end of the refresh and not for IsInitialized, which stays false when the lists
  // have failed.
  ASSERT_TRUE(game.RunUntil([&] { return !friends.IsRefreshing(); }));
  EXPECT_FALSE(friends.IsInitialized());
  game.Do("server sql \"alter table elsewhere rename to followed_users\"");
  game.Do("server sql \"alter table elsewhere_too rename to blocked_users\"");
  friends.RefreshFriendsList(false);
  EXPECT_TRUE(game.RunUntil([&] { return friends.IsInitialized(); }));
}

TEST_F(Friends, ARefreshWaitsThreeSecondsAndNeverRunsTwice) {
  const auto first = friends.RefreshFriendsList(false);
  // While the first refresh runs a second is rejected, even with true. Once it is done, a call
  // with false is resolved at once, and after three seconds the same call is pending again because
  // it asks the server.
  EXPECT_TRUE(friends.RefreshFriendsList(true).IsRejected());
  Await(game, first);
  EXPECT_TRUE(friends.RefreshFriendsList(false).IsResolved());
  game.Pass(3);
  EXPECT_TRUE(friends.RefreshFriendsList(false).IsPending());
}

TEST_F(Friends, ABlockShowsAtOnceHoldsOnTheServerAndIsUndoneWhenRefused) {
  const VexmoUser kwame = Named("Kwame");
  Await(game, friends.BlockUser(kwame));
  EXPECT_THAT(NamesOf(Await(game, friends.ListBlocked())), ElementsAre("Kwame"));
  // The refusal comes from the server, and the failed attempt must not leave Kwame among the
  // cached friends.
  EXPECT_THROW(Await(game, friends.AddFriend(kwame)), connector::ServerError);
  EXPECT_FALSE(friends.UserIsFriend(kwame));
  Await(game, friends.UnblockUser(friends.CachedBlockedList().front()));
  EXPECT_TRUE(Await(game, friends.ListBlocked()).empty());

  const VexmoUser self = account::VexmoUserExtensions::GetLocalUser();
  const auto refused = friends.BlockUser(self);
  // Read before the server has answered: the block shows at once and is taken back when the server
  // refuses that players block themselves.
  EXPECT_TRUE(friends.UserIsBlocked(self));
  EXPECT_THROW(Await(game, refused), connector::ServerError);
  EXPECT_FALSE(friends.UserIsBlocked(self));
}

TEST_F(Friends, ABlockOutlivesAListThatWasAskedForBefore) {
  const VexmoUser kwame = Named("Kwame");
  friends.OnLogout(true);
  friends.OnLogin({});
  // The lists asked for by OnLogin are still on their way. They may have been asked for without
  // this block, so taking them over as they arrive would lose it.
  friends.BlockUser(kwame);
  ASSERT_TRUE(game.RunUntil([&] { return friends.IsInitialized(); }));
  EXPECT_TRUE(friends.UserIsBlocked(kwame));
}

TEST_F(Friends, AnAnswerAfterTheLogoutFillsNothing) {
  const auto refresh = friends.RefreshFriendsList(true);
  // The logout comes while the refresh is under way. Its promise ends with OwnerGone and the lists
  // stay empty, so nothing of the old login can turn up in the next one.
  friends.OnLogout(true);
  EXPECT_THROW(Await(game, refresh), OwnerGone);
  EXPECT_TRUE(friends.CachedFriendList().empty());
  EXPECT_FALSE(friends.IsInitialized());
}

TEST_F(Friends, TopListsAreSortedAndKeptForAMinute) {
  auto& lists = VexmoLeaderboardMethods::Instance();
  // Runs the same checks on three lists through pointers to members. The second call passes 7
  // instead of 1 and is still resolved at once, so the list that was kept serves both.
  for (const auto get :
       {&VexmoLeaderboardMethods::GetGlobalLeaderboard, &VexmoLeaderboardMethods::GetFriendsLeaderboard,
        &VexmoLeaderboardMethods::GetWritersLeaderboard}) {
    const auto users = Await(game, (lists.*get)(1, false));
    EXPECT_GE(users.size(), 5u);
    // With std::greater this asks for the highest rating first.
    EXPECT_TRUE(std::ranges::is_sorted(users, std::greater(), &VexmoUser::rating));
    EXPECT_TRUE((lists.*get)(7, false).IsResolved());
  }
  game.Pass(60);
  EXPECT_TRUE(lists.GetGlobalLeaderboard(1, false).IsPending());
}

TEST_F(Friends, AQuizSortsThemByWhetherAndHowWellTheyPlayedIt) {
  // Kwame scores as well as Eilidh but is not a friend, so that name must be missing from both
  // lists of friends.
  for (const auto& [name, score] : {std::pair("Bjarke", 1), {"Eilidh", 2}, {"Kwame", 2}}) {
    questions::SpecialQuizAnswersDataModel record;
    record.answers.resize(2);
    record.finishDate = DateTime(2031, 5, 1).ToString(questions::SpecialQuizAnswerDataModel::TimePattern);
    // The lambda takes its own copy of score, a structured binding, under the same name.
    game.server.WithCall(Named(name).userId, [&, score = score](server::Call& call) {
      call.database.Run("insert into quiz_answers values (?, 'night-sky', ?, ?, 1, 0)", call.userId, ToText(record),
                        score);
    });
  }
  auto& lists = VexmoLeaderboardMethods::Instance();
  auto names = NamesOf(Await(game, lists.GetSpecialQuizFriendsLeaderboard("night-sky", {})));
  ASSERT_GE(names.size(), 2u);
  // Compares just the last two places, Eilidh with 2 before Bjarke with 1, since others may stand
  // ahead of them.
  EXPECT_THAT(std::vector(names.end() - 2, names.end()), ElementsAre("Eilidh", "Bjarke")) << "the cast does better";
  const auto others = NamesOf(Await(game, lists.GetSpecialQuizFriendsNotInLeaderboard("night-sky", {})));
  EXPECT_THAT(others, testing::Contains("Tuomas")) << "who is dormant";
  // Joined, the two lists must name the five friends once each, so nobody is in both and nobody in
  // neither.
  names.insert(names.end(), others.begin(), others.end());
  EXPECT_THAT(names, testing::UnorderedElementsAre("Eilidh", "Bjarke", "Priya_S", "Mateo_R", "Tuomas"));
  for (const char* quiz : {"around-the-world", "curious-kitchen", "wild-records"})
    EXPECT_FALSE(Await(game, lists.GetSpecialQuizFriendsLeaderboard(quiz, {})).empty()) << quiz;
  // The year is that of the finish date: 2031 finds the records written above and 2030 is empty.
  EXPECT_EQ(
      Await(game, lists.GetYearlySpecialQuizLeaderboard("2031", {})).yearlyToplistWithStatistics->at(0).user.username,
      "Eilidh");
  EXPECT_TRUE(Await(game, lists.GetYearlySpecialQuizLeaderboard("2030", {})).yearlyToplistWithStatistics->empty());
}

TEST_F(Friends, StatisticsTellWhatWasPlayed) {
  const int64_t self = game.UserId(), bjarke = Named("Bjarke").userId;
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  game.server.WithCall(self, [&](server::Call& call) {
    // Three games won and one tied make 4, and 3 / 4 = 0.75. The two wins against Bjarke are
    // counted for the pair and do not add to the 4.
    server::Count(call, self, "WonGames:default", 3);
    server::Count(call, self, "TiedGames:default", 1);
    server::Count(call, self, "RivalGamesWon:default", 2, bjarke);
    server::SetDuelRating(call, self, locale, 2000.4);
  });
  EXPECT_EQ(Await(game, VexmoStatisticsWrapper::GetUserStatistics(self)).GetWinsPercentage(), 0.75f);

  const auto own = Await(game, VexmoStatisticsWrapper::GetV1UserStatistics(self, true));
  // The rating of 2000.4 arrives as 2000, and asking for one's own statistics also updates the
  // local user.
  EXPECT_EQ(std::tie(own.rating, own.rank, own.numberOfUsers, own.numberOfGamesPlayed), std::tuple(2000, 1, 41, 4));
  EXPECT_EQ(account::VexmoUserExtensions::GetLocalUser().rating, 2000);
  // Bjarke is second in the friend list, hence index 1 here and the second place among the games
  // won below, where the 2 wins against him appear.
  EXPECT_EQ(Await(game, VexmoStatisticsWrapper::GetV2ClassicRank(bjarke)).ClassicRank.Value,
            friends.CachedFriendList()[1].rating);

  const auto results = Await(game, VexmoStatisticsWrapper::GetFriendsStatistics()).value();
  std::vector<int> won;
  for (const auto& each : results.apiStatisticsResponse.Items()) won.push_back(each.gamesWon);
  EXPECT_THAT(won, ElementsAre(0, 2, 0, 0, 0));
  EXPECT_EQ(ToText(Await(game, VexmoStatisticsWrapper::UserStatisticsV1().GetFriendsStatistics(true))),
            ToText(results));
}

TEST_F(Friends, AThumbPointsUpOrDown) {
  // The word is judged by the server, so a wrong one comes back as a ServerError out of Await.
  EXPECT_NO_THROW(Await(game, VexmoStatisticsMethods::Instance().ReportQuestionRating(7, "UP")));
  EXPECT_THROW(Await(game, VexmoStatisticsMethods::Instance().ReportQuestionRating(7, "LEFT")), connector::ServerError);
}

TEST_F(Friends, AnInviteLinkNamesThePlayer) {
  // Until the address has arrived the fallback is returned, so the test has to wait before it
  // looks at a link.
  ASSERT_TRUE(game.RunUntil([] { return StoreLinks::InviteStoreURL() != ExternalLinkConstants::ZEPHFallback; }));
  // The link ends with the language, the id of the inviting player and the room, in this order.
  EXPECT_THAT(StoreLinks::DuelInviteURL("abc"),
              EndsWith(fmt::format("/links/vkz/duel/{}/{}/abc", services::VXLanguageHelper::GetCurrentLocale(),
                                   game.UserId())));
}

TEST(Statistics, BelowAHundredAnswersTheCategoriesAreAddedUp) {
  tracking::VexmoUserStats stats;
  // With 99 answers the totals are left aside and the categories used: 10 / 40 = 0.25, where the
  // totals would give 120 / 99, more than one. No game is counted yet, and the average score is
  // then 0.
  stats.QuestionsAnsweredByCategory[6].Value = 40;
  stats.QuestionsAnsweredCorrectByCategory[6].Value = 10;
  stats.QuestionsAnsweredCorrect.Value = 120;
  stats.QuestionsAnswered.Value = 99;
  EXPECT_EQ(VexmoStatisticsMethodsV2::ToRecord(stats).GetAnswerSuccessRatio(), 0.25f);
  EXPECT_EQ(VexmoStatisticsMethodsV2::ToRecord(stats).GetAverageScore(), 0);
  // From 100 answers and with one game lost there is an average score. Index 6 comes out as
  // category 7, so the ids count from one while the array counts from zero.
  stats.QuestionsAnswered.Value = 100;
  stats.LostGames.Value = 1;
  const auto record = VexmoStatisticsMethodsV2::ToRecord(stats);
  EXPECT_EQ(record.GetAverageScore(), 18);
  EXPECT_EQ(record.GetPlayedCategoriesAmount(), 1);
  EXPECT_EQ(record.GetSortedCategoriesStatistics().front().categoryId, 7);
}

}  // namespace
}  // namespace vexmo::social
