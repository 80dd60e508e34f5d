/*
 * Plays several accounts against one server to check what players may learn about and do to each
 * other: profiles, friendships, blocks, presence, rankings and statistics. Ada plays through the
 * game's own modules, while Ben and Cleo send bare requests, so both ends of the protocol are
 * covered. Where no request can bring about a state, a test writes rows straight into the
 * database. Time passes only on the server, by shifting its clock, and a player counts as present
 * again only after sending something.
 */
#include "account/Requests.h"
#include "backend/spare/FriendMethods.h"
#include "connector/records/InviteLinks.h"
#include "connector/records/Rankings.h"
#include "server/accounts/Accounts.h"
#include "social/friends/FriendRequests.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class OtherPlayersTest : public Players {
 protected:
  // The rival's type is set only together with an id, so an update without a rival carries neither
  // field.
  static RequestUpdateStatistics Update(const std::string& name, int64_t value, OptionalText rival = {}) {
    RequestUpdateStatistics request;
    UpdateStatisticEntry& update = request.statisticUpdates.emplace_back();
    update.name = name;
    update.value = value;
    if (rival) update.rivalType = "user";
    update.rivalId = rival;
    return request;
  }
  static RequestGetLeaderboardForStatistic Leaderboard(int top) {
    RequestGetLeaderboardForStatistic request;
    auto& query = request.leaderboardRequestEntries.emplace_back();
    query.statisticNames = std::vector<std::string>{"Score:quiz"};
    query.retention = "all_time";
    query.topEntriesLimit = top;
    return request;
  }

  // The base class is built first, so the server and the game exist when this logs Ada in. Each
  // test therefore starts with her registered and the friends module at hand.
  const int64_t _ada = PlayAsGuest();
  backend::FriendMethods& _friends = Assets::Named<backend::FriendMethods>("FriendMethods");
};

TEST_F(OtherPlayersTest, OthersSeeWhatIsPublicAndNoMore) {
  // The word "hidden" is planted in each private field and "shown" in the public one, so a single
  // check on the text of an answer finds a leak wherever it occurs.
  Await(_users.RequestUpdateUser(
      {{"username", "Ada"}, {"avatarId", 5}, {"email", "hidden@example.org"}, {"sex", "hidden"}}));
  support::Player ada(_game.clock, _server.ApiUrl(), _ada);
  ada.Ask(RequestWriteUserState2("public_client_read_write_type", Json{{"motto", "shown"}}));
  ada.Ask(RequestWriteUserState2("private_client_read_write_type", Json{{"diary", "hidden"}}));
  // Public state of 40,000 characters is refused as a whole, and the earlier motto stays, as the
  // answers below still contain "shown".
  EXPECT_EQ(
      RefusalOf(ada, RequestWriteUserState2("public_client_read_write_type", Json{{"a", std::string(40000, 'a')}})),
      "invalid request");
  ada.Ask(Update("Score:quiz", 3));

  RequestReadUser one;
  one.userIds = {std::to_string(_ada)};
  RequestFindFriend byName;
  // The name is written in lower case on purpose: the search must find "Ada" regardless of case.
  byName.user.username = "ada";
  RequestAddFriend follow;
  follow.user.userId = _ada;
  // The same profile is reached by four ways, namely by id, by name, by following and through a
  // leaderboard. Each answer is turned to text so that fields are checked at any depth.
  for (const std::string& answer :
       {ToText(_ben.Ask(one)), ToText(_ben.Ask(byName)), ToText(_ben.Ask(follow)), ToText(_ben.Ask(Leaderboard(1)))})
    EXPECT_THAT(answer, AllOf(HasSubstr(R"("username":"Ada")"), HasSubstr(R"("avatarId":5)"), HasSubstr("shown"),
                              Not(HasSubstr("hidden"))));

  // Users come back in the order asked for, 8 before 7, and the unknown 404 is left out without an
  // error. Asking for one unknown user through the other request is refused instead.
  const auto users = Await(_users.RequestReadUsers({"8", "404", "7"})).user.Items();
  EXPECT_THAT(users, ElementsAre(testing::Field(&User::userId, Cleo), testing::Field(&User::userId, Ben)));
  one.userIds = {"404"};
  EXPECT_EQ(RefusalOf(_ben, one), "user_not_found");
  EXPECT_EQ(Refusal(_users.RequestReadUsers({"seven"})), "invalid request");
  // The limit counts ids as sent, so 101 copies of one valid id are too many.
  EXPECT_EQ(Refusal(_users.RequestReadUsers(std::vector<std::string>(101, "7"))), "invalid request");
}

TEST_F(OtherPlayersTest, ItTakesAnotherPlayerWhoExists) {
  const auto context = ReportContext::createBadProfileImageReport();
  // Each action meets an unknown player, the player herself and a real other one. An empty text
  // stands for a request that was accepted.
  for (const auto& [userId, refusal] : {std::pair(Nobody, "user_not_found"), {_ada, "invalid request"}, {Ben, ""}}) {
    EXPECT_EQ(Refusal(_friends.SendFriendRequest(userId)), refusal);
    EXPECT_EQ(Refusal(_friends.Follow(userId)), refusal);
    EXPECT_EQ(Refusal(_users.BlockUserRequest(userId)), refusal);
    EXPECT_EQ(Refusal(_users.ReportUserRequest("rude", userId, context)), refusal);
  }
  EXPECT_EQ(Refusal(_users.ReportUserRequest(std::string(9000, '!'), Ben, context)), "invalid request");
}

TEST_F(OtherPlayersTest, NobodyBefriendsWhoHasBlockedHim) {
  RequestInviteToFriendship invite;
  invite.friendUserId = _ada;
  // This invitation is sent before the block and is no longer pending after it, as the list below
  // shows.
  _ben.Ask(invite);
  Await(_users.BlockUserRequest(Ben));
  EXPECT_THAT(_users.CorePlayerData().Get()->BlockedUsers, ElementsAre(Ben));
  EXPECT_EQ(RefusalOf(_ben, invite), "blocked");
  support::Player ada(_game.clock, _server.ApiUrl(), _ada);
  CreateInstallationAttributionRequest installation;
  installation.linkReference = ada.Ask(CreateShareLinkReferenceRequest()).linkReference;
  installation.beFriends = true;
  // Installing through the link of a player who blocked you is accepted but makes no friendship,
  // unlike the direct invitation, which is refused.
  _ben.Ask(installation);
  auto list = Await(_friends.GetFriendshipList());
  EXPECT_FALSE(list.HasFriends() || list.HasPendingFriendRequestsReceived());
  installation.linkReference = _ben.Ask(CreateShareLinkReferenceRequest()).linkReference;
  EXPECT_EQ(RefusalOf(ada, installation), "entity not found");  // she was here first

  Await(_users.UnblockUserRequest(Ben));
  _ben.Ask(invite);
  Await(_friends.AcceptFriendRequest(Ben));
  // Inviting someone who is a friend already succeeds and leaves no new pending request behind.
  _ben.Ask(invite);
  list = Await(_friends.GetFriendshipList());
  EXPECT_TRUE(list.HasFriends());
  EXPECT_FALSE(list.HasPendingFriendRequestsReceived());
}

TEST_F(OtherPlayersTest, APlayerIsOnlineForAWhileAfterAnyRequest) {
  // The activity waits in Ben's queue and travels with his next request, whatever that asks for.
  _ben.queue.UpdateApplicationActivity({3, std::nullopt}, false);
  _ben.Ask(InstallCountRequest());
  _cleo.Ask(InstallCountRequest());
  RequestBlockUser block;
  block.user.userId = _ada;
  const auto statuses = [&] { return *Await(_friends.CheckOnlineStatusForUsers({Nobody, Cleo, Ben})).onlineStatuses; };
  EXPECT_TRUE(statuses().empty()) << "a stranger learns nothing";
  // The third parameter is used twice, so Ada is tied to both Ben and Cleo. Cleo then blocks her,
  // which leaves Ben as the one status that Ada may see.
  Sql("insert into followed_users values (?1, ?3), (?2, ?3)", Ben, Cleo, _ada);
  _cleo.Ask(block);
  ASSERT_EQ(statuses().size(), 1);
  EXPECT_EQ(statuses()[0].userId, Ben);
  EXPECT_TRUE(statuses()[0].online);
  EXPECT_EQ(statuses()[0].applicationActivityId, 3);

  _server.ShiftClock(10 * Minute);
  EXPECT_FALSE(statuses()[0].online);
  EXPECT_NEAR(statuses()[0].timeSinceLastSeen, 10 * Minute, Minute);
  // An activity with an empty name is refused when sent by the presence request itself. Attached
  // to another request it does not spoil that request, which still marks Ben as online.
  _ben.queue.UpdateApplicationActivity({3, {{{"", 0}}}}, false);
  EXPECT_EQ(RefusalOf(_ben, RequestUpdateOnlinePresence()), "invalid request");
  EXPECT_EQ(RefusalOf(_ben, InstallCountRequest()), "");
  EXPECT_TRUE(statuses()[0].online);
}

TEST_F(OtherPlayersTest, WhoPlayAtTheSameTimeAreFriendsUnlessTheyAreACrowd) {
  const auto peopleAmongFriendsOf = [](support::Player& player) {
    std::vector<int64_t> people;
    // The computer-played cast has ids from FirstCastId on and is filtered out, so that only
    // people are compared.
    for (const auto& each : player.Ask(social::RequestVexmoGetFriends()).Users.Items())
      if (each.userId < FirstCastId) people.push_back(each.userId);
    return people;
  };
  _cleo.Ask(InstallCountRequest());
  Sql("insert into devices values ('', ?)", _ada);  // an earlier account of Ben's
  EXPECT_THAT(peopleAmongFriendsOf(_ben), ElementsAre(Cleo));
  const auto others = [&](const char* statement, int64_t first, int64_t last) {
    for (int64_t other = first; other <= last; ++other) Sql(statement, other, Cleo);
  };
  // Copies Cleo's presence to another id, with the same activity and the same moment, as if that
  // player had come along with her.
  constexpr const char* come = "insert into presences select ?, activity, seen from presences where user = ?";
  others(come, 20, 25);
  constexpr int64_t dora = 9;
  support::Player ninth(_game.clock, _server.ApiUrl(), dora);
  // The six copied presences, 20 to 25, are not listed themselves and do not yet make a crowd.
  // Four more, 26 to 29, do, and the next newcomer is given nobody.
  EXPECT_THAT(peopleAmongFriendsOf(ninth), ElementsAre(Ben, Cleo));
  others(come, 26, 29);
  support::Player inCrowd(_game.clock, _server.ApiUrl(), 10);
  EXPECT_THAT(peopleAmongFriendsOf(inCrowd), ElementsAre());

  Sql("delete from presences where user != ?", Cleo);
  // Ids 20 to 70 give Cleo 51 followed players. The stranger is still given Cleo, but she is not
  // given him in return.
  others("insert into followed_users (followed, user) values (?, ?)", 20, 70);
  support::Player stranger(_game.clock, _server.ApiUrl(), 11);
  EXPECT_THAT(peopleAmongFriendsOf(stranger), ElementsAre(Cleo));
  EXPECT_THAT(peopleAmongFriendsOf(_cleo), ElementsAre(Ben, dora)) << "the rest is for friends of her own choice";
}

TEST_F(OtherPlayersTest, OnlinePlayersAreFoundByTheNearestValue) {
  _users.RequestUpdatePlayerApplicationActivity(0, "duel", 1200, true);
  Await(_users.RequestReadUsers({}));  // behind it in the queue
  _cleo.queue.UpdateApplicationActivity({0, {{{"duel", 900}}}}, false);
  _cleo.Ask(Update("Games:default", 4));
  // The values are now 900 for Cleo, 1000 for Ben and 1200 for Ada. Seen from 1000, Cleo is 100
  // away and Ada 200, and Ben is not found by his own search.
  _ben.queue.UpdateApplicationActivity({0, {{{"duel", 1000}}}}, false);

  RequestFindOnlineUsers search;
  search.statisticsRequests = {{{{"Games:default"}, "all_time"}}};
  const auto find = [&](const std::string& nameSpace, int64_t value, int count) {
    search.onlineNamespace = nameSpace;
    search.referenceValue = value;
    search.desiredNumberOfUsers = count;
    std::vector<std::pair<int64_t, int64_t>> found;
    for (const auto& each : _ben.Ask(search).users.Items())
      found.emplace_back(each.user.userId, each.statisticEntries->at(0).value);
    return found;
  };
  using testing::Pair;
  EXPECT_THAT(find("duel", 1000, 5), ElementsAre(Pair(Cleo, 4), Pair(_ada, 0)));
  // The reference is about 9.2 trillion, so Ada's 1200 is the nearest value, and the count of 1
  // cuts Cleo off.
  EXPECT_THAT(find("duel", INT64_MAX / 1'000'000, 1), ElementsAre(Pair(_ada, 0)));
  EXPECT_THAT(find("party", 1000, 5), ElementsAre());
  const backend::StatisticName games{"Games", "default"};
  // Here Ada searches from 0, so Cleo with 900 comes before Ben with 1000, and the game must read
  // her 4 from the answer.
  const auto nearest = Await(_users.RequestFindUsersOnline(
      "duel", 0, {{std::vector{games}, backend::StatisticAggregationPeriod::AllTime}}, 1));
  EXPECT_EQ(nearest.at(0).EntryForName(games)->Value, 4);
  // After ten minutes Ada has dropped out, though 1200 is exactly her value. Cleo has sent a
  // request since and is found.
  _server.ShiftClock(10 * Minute);
  _cleo.Ask(InstallCountRequest());
  EXPECT_THAT(find("duel", 1200, 5), ElementsAre(Pair(Cleo, 4)));
}

TEST_F(OtherPlayersTest, ARankingBeginsWithTheRatingOfItsTemplate) {
  RequestGetRanking request;
  request.templateName = "vx_classic_game_infinite_ranking";
  request.rankingNamespace = "en_GB";
  request.ownerType = "user";
  request.ownerId = "8";
  // Only the Swedish ranking gets a row, so the English one must answer with the starting rating
  // of 1000.
  Sql("insert into rankings values (?, 'sv_SE', 8, 1012.5)", request.templateName);
  EXPECT_EQ(_ben.Ask(request).Ranking->rating, 1000);
  request.rankingNamespace = "sv_SE";
  EXPECT_EQ(_ben.Ask(request).Ranking->rating, 1012.5);
  const auto cleo = backend::RankingOwner::FromUserId(Cleo);
  EXPECT_EQ(Await(_users.RequestUserRanking(cleo, {request.templateName}, "sv_SE")).Ranking->rating, 1012.5);
  request.ownerId = "404";
  EXPECT_EQ(RefusalOf(_ben, request), "user_not_found");
  request.templateName = "chess";
  EXPECT_EQ(RefusalOf(_ben, request), "entity not found");
}

TEST_F(OtherPlayersTest, StatisticsTakeNothingThatNoGameSends) {
  EXPECT_EQ(RefusalOf(_ben, Update("ClassicRank:en_GB", 3000)), "wrong user");
  EXPECT_EQ(RefusalOf(_ben, Update("RivalGamesWon:default", 1, "8")), "wrong user");
  EXPECT_EQ(RefusalOf(_ben, Update("Won:default", 1, "404")), "user_not_found");
  // Refused in turn are Ben as his own rival, an empty name, a slash in the name, the value
  // 4,294,967,296, which is beyond 32 bits, and a name of 200 characters.
  for (const auto& update : {Update("Won:default", 1, "7"), Update("", 1), Update("a/b", 1),
                             Update("Score:quiz", 1LL << 32), Update(std::string(200, 'a'), 1)})
    EXPECT_EQ(RefusalOf(_ben, update), "invalid request") << ToText(update.statisticUpdates);
  for (const int top : {-1, INT32_MAX}) EXPECT_EQ(RefusalOf(_ben, Leaderboard(top)), "invalid request");
  RequestGetLeaderboardForStatistic many = Leaderboard(100);
  EXPECT_EQ(RefusalOf(_ben, many), "");
  // Eleven lists of 100 entries make 1,100 in one request, while a single such list has just been
  // accepted.
  many.leaderboardRequestEntries.resize(11, many.leaderboardRequestEntries[0]);
  EXPECT_EQ(RefusalOf(_ben, many), "invalid request") << "each list is allowed, but not all of them at once";

  RequestGetStatistics read;
  read.entries.emplace_back().aggregation = "weekly";
  // The smallest 32-bit number has no positive counterpart in 32 bits, so an offset like this has
  // to be turned down before anyone calculates with it.
  read.entries[0].aggregationOffset = INT32_MIN;
  EXPECT_EQ(RefusalOf(_ben, read), "invalid request");
}

TEST_F(OtherPlayersTest, ASearchThatFindsNobodyIsAnswered) {
  account::RequestVexmoFindUser search;
  search.username = "player8";
  EXPECT_EQ(_ben.Ask(search).User.userId, Cleo);
  search.username = "nobody";
  // Finding nobody gives an empty response here, not a refusal as when a single unknown user is
  // read by id.
  EXPECT_EQ(ToText(_ben.Ask(search)), ToText(account::VexmoUserResponse()));
}

TEST_F(OtherPlayersTest, ADayOfStatisticsEndsAtTheMidnightThatIsAskedFor) {
  constexpr int64_t hour = 60 * Minute, day = 24 * hour;
  // Whole-number division drops the part of the day that has passed, which leaves the last
  // midnight in UTC, in milliseconds.
  const int64_t midnight = _server.Now() / day * day;
  // Gives the day's total and the hour, counted from the UTC midnight, at which that day began. On
  // the way it checks that the leaderboard of the same period holds the same total for Ben.
  const auto today = [&](const std::string& timeType) {
    RequestGetStatistics read;
    read.entries = {{.timeType = timeType, .aggregation = "daily", .includeLeaderboard = true}};
    read.entries[0].statisticNames = std::vector<std::string>{"Games:default"};
    const auto answer = _ben.Ask(read).entries->at(0);
    const GetStatisticsAggregation& period = answer.result->at(0);

    RequestGetLeaderboardPosition position;
    position.fullLeaderboardId = answer.leaderboardEntries->at(0).leaderboardInfo->fullLeaderboardId;
    position.ownerType = "user";
    position.ownerId = std::to_string(Ben);
    EXPECT_EQ(_ben.Ask(position).positions->entry.value().value, period.entries->at(0).value) << timeType;
    return std::pair(period.entries->at(0).value, (period.from - midnight) / hour);
  };
  using testing::Pair;
  _ben.queue.TimeZoneId = "Asia/Tokyo";  // nine hours ahead
  // Puts the server at exactly 14:00 UTC whatever the time of the run, going back if it is later
  // already. That is 23:00 in Tokyo, and two hours later it is 01:00 on the next day there.
  _server.ShiftClock(midnight + 14 * hour - _server.Now());
  _ben.Ask(Update("Games:default", 1));
  _server.ShiftClock(2 * hour);
  _ben.Ask(Update("Games:default", 10));
  // The UTC day holds both updates, 1 + 10 = 11. Tokyo's new day began at 15:00 UTC and holds just
  // the 10.
  EXPECT_THAT(today("utc"), Pair(11, 0));
  EXPECT_THAT(today("current_local"), Pair(10, 15));

  _ben.queue.TimeZoneId = "Pacific/Honolulu";  // ten behind, where the first day goes on
  _ben.Ask(Update("Games:default", 100));
  // It is 06:00 in Honolulu, still on the earlier date, whose midnight was 10:00 UTC. The 1 was
  // filed under that date and the 10 under Tokyo's next one, so the total is 1 + 100 = 101.
  EXPECT_THAT(today("current_local"), Pair(101, 10));
  // The sticky day stays with Tokyo in spite of the move, so the 100 joins the 10 there.
  EXPECT_THAT(today("sticky_local"), Pair(110, 15));
  _ben.queue.TimeZoneId = "Nowhere";
  _ben.Ask(Update("Games:default", 1000));
  // An unknown time zone counts as UTC: the day begins at hour 0, and its date is the one that
  // holds 1 + 100 + 1000.
  EXPECT_THAT(today("current_local"), Pair(1101, 0));
}

}  // namespace
}  // namespace vexmo::server
