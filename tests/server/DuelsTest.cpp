/*
 * Plays duels against a test server as Ada (6), Ben (7) and Cleo (8), and checks the replies, the
 * database and the refusals. Moves are built from a room that the server has sent: Offers finds a
 * round's questions, Select and Submit turn them into commands, and History shortens what has
 * happened to a text that can be compared. The fixture opens rooms by a search or an invitation.
 * Opponents and timeouts follow the server's clock, which the tests shift themselves, so the order
 * of shifts and requests matters.
 */
#include <set>

#include "connector/records/AccountUpdates.h"
#include "connector/records/Questions.h"
#include "connector/records/UserStates.h"
#include "server/accounts/Accounts.h"
#include "server/rooms/duel/Duel.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"
#include "social/friends/FriendRequests.h"
#include "tests/server/Rooms.h"

namespace vexmo::server {
namespace {

using namespace connector;
using testing::EndsWith;
using testing::HasSubstr;

// Of the last reroll, where there was one.
Json Offers(const Seen& room, int round) {
  // The room must carry the whole state. A refresh for somebody who holds an earlier copy leaves
  // the dictionary null, and there would be no rounds to look up.
  const GameState state = StateIn(room);
  Json offers = state.dictionary["rounds"][round]["categories"];
  for (const Invocation& each : state.history)
    if (each.command == "reroll_outcome" && each.payload["roundIndex"] == round)
      offers = each.payload["data"]["categories"];
  return offers;
}

// Takes the first category on offer, which is also the default in Answers, so Select and Submit
// for one round fit together.
EngineCommand Select(const Seen& room, int round) {
  return Command("select_category", {{"roundIndex", round}, {"categoryId", Offers(room, round)[0]["id"]}});
}

// Gives 0 to as many questions as should be right and 9 to the rest, in the order of the offer:
// right = 1 makes 0, 9, 9. The server accepts 9 as an answer that isn't right, whereas a 4 gets
// the batch refused.
Json Answers(const Seen& room, int round, int right = 3, int category = 0) {
  const Json offers = Offers(room, round);
  Json answers = Json::array();
  for (const Json& question : offers[category]["questions"])
    answers.push_back({{"answer", right-- > 0 ? 0 : 9}, {"questionRevisionId", question["id"]}});
  return {{"roundIndex", round}, {"answers", answers}};
}

EngineCommand Submit(const Seen& room, int round, int right = 3) {
  return Command("submit_answers", Answers(room, round, right));
}

// Writes the command up to its first underscore and then the user, as in "submit:7 ranking:-1".
// Without an underscore the command stays whole, so reroll and reroll_outcome look alike and
// differ by the user: "reroll:7 reroll:-1". Members of the cast share one word, so a test needn't
// know who was picked.
std::string History(const Seen& room) {
  std::string text;
  for (const Invocation& each : StateIn(room).history)
    text += fmt::format("{}{}:{}", text.empty() ? "" : " ", each.command.substr(0, each.command.find('_')),
                        each.userId >= FirstCastId ? "cast" : std::to_string(each.userId));
  return text;
}

// The two ways to open a duel differ in who begins. Whoever searches can play round 0 at once and
// then waits for an opponent. After an invitation it is the invited player who chooses the first
// category.
class Duels : public Rooms {
 protected:
  using Rooms::Rooms;

  Seen Search(support::Player& player, const std::string& locale = "en_GB") {
    return Match(player, Duel::MatchmakerTemplate, {{"locale", locale}, {"poolId", locale}}, {Command("join_game")});
  }
  // Selects for round 0 itself, so the search has to open a new duel. If somebody else's duel were
  // waiting, the player would land in that one, where round 0 is already chosen.
  Seen Begin(support::Player& player) {
    const Seen room = Search(player);
    return Invoke(player, room, {Select(room, 0), Submit(room, 0)});
  }
  Seen Invite(support::Player& player, int64_t invitee, const std::string& locale = "en_GB") {
    RequestMultiplayerCreateRoom request;
    request.roomTemplateName = Duel::RoomTemplate;
    request.invitees = {invitee};
    request.initEngineParameters.emplace().clientParameters = std::vector<KeyValue>{{"locale", locale}};
    request.commands = {Command("join_game"), Command("invite_to_game", {{"invitee", invitee}})};
    return player.Ask(request).room;
  }
  // Reads the row with start 0 straight from the database. The tests expect -1, not 0, for a
  // player who has no finished duel.
  int64_t Statistic(int64_t userId, const std::string& name) {
    return Number(
        fmt::format("select value from statistics where user = {} and name = '{}' and start = 0", userId, name));
  }
};

TEST_F(Duels, APictureQuestionHasATextAsItsBackup) {
  const Seen room =
      Match(_ada, Duel::MatchmakerTemplate,
            {{"locale", "en_GB"}, {"poolId", "en_GB"}, {"chanceToGetImageQuestion", "100"}}, {Command("join_game")});
  int pictures = 0;
  for (int round = 0; round < 6; ++round)
    for (const Json& category : Offers(room, round))
      for (const Json& question : category["questions"]) {
        if (question["type"] != "IMAGE") continue;
        ++pictures;
        EXPECT_THAT(question["image"]["url_xhdpi"].get<std::string>(), testing::StartsWith("http://127.0.0.1:"));
        EXPECT_EQ(question["backup"]["type"], "TEXT");
      }
  // Without this the checks in the loop would also pass if no picture had been dealt. Six rounds
  // offer 54 questions in all.
  EXPECT_GT(pictures, 10);
}

TEST_F(Duels, TwoPeoplePlayToTheEndInBothFlowsAndTheResultIsBookedOnce) {
  _server.WithDatabase(
      [](Database& database) { database.Run("insert into players (user, locale) values (7, 'de_DE')"); });
  Begin(_ada);
  Seen room = Search(_ben);
  EXPECT_EQ(room->roomStatus, "closed");
  // With round = 0 Ben answers 0, then opens and answers 1; Ada answers 1, then opens and answers
  // 2. At round = 4 she stops after answering 5, since there is no round 6. Both use the copy that
  // Ben got on joining, as later rounds are dealt to suit the pair.
  for (int round = 0; round < 5; round += 2) {
    Invoke(_ben, room, {Submit(room, round, 1), Select(room, round + 1), Submit(room, round + 1, 1)});
    Invoke(_ada, room, {Submit(room, round + 1)});
    if (round < 4) Invoke(_ada, room, {Select(room, round + 2), Submit(room, round + 2)});
  }
  // The loop has already sent Ada's answers to round 5. This repeat is accepted but adds nothing:
  // the history ends with a single submit:6, and the counts below stay at 1.
  room = Invoke(_ada, room, {Submit(room, 5)});

  EXPECT_EQ(room->roomStatus, "finished");
  EXPECT_THAT(History(room), EndsWith("select:7 submit:7 submit:6 ranking:-1"));
  const auto history = StateIn(room).history;
  // Searches for two neighbours of which the first is as late as the second or later. Finding none
  // means that the times rise strictly, even within one batch.
  EXPECT_EQ(std::ranges::adjacent_find(history, std::greater_equal(), &Invocation::time), history.end());
  EXPECT_EQ(history.back().payload["updatedRankings"][0]["ratingAfter"], 1024);
  EXPECT_EQ(Number("select rating from rankings where user = 7 and namespace = 'de_DE'"), 999);
  social::RequestVexmoAddFriend add;
  add.friendIdToAdd = Ben;
  _ada.Ask(add);
  social::RequestVexmoGetFriends friends;
  friends.vexmoLocale = "en_GB";
  EXPECT_EQ(_ada.Ask(friends).Users->front().rating, 999) << "friends see it in any language";
  for (const char* name : {"NumberOfGames", "WonGames", "RivalGamesWon", "GamesWithMaxScore"})
    EXPECT_EQ(Statistic(Ada, name + std::string(":default")), 1) << name;
  EXPECT_EQ(Statistic(Ben, "LostGames:default"), 1);
  EXPECT_EQ(Statistic(Ben, "ClassicRank:de_DE"), 999);
  EXPECT_EQ(Number("select amount from wallets where user = 7 and currency = 2"), 2);  // stars

  _server.ShiftClock(8 * 24 * Hour);
  EXPECT_TRUE(Refresh(_ada).rooms->empty());
}

TEST_F(Duels, ABatchThatBreaksARuleIsRefusedWhole) {
  Begin(_ada);
  const Seen room = Search(_ben);
  // Starts from answers that would be accepted and replaces the value at one JSON pointer, so the
  // refusal has a single cause.
  const auto changed = [&](const char* pointer, const Json& value) {
    Json answers = Answers(room, 0);
    answers[Json::json_pointer(pointer)] = value;
    return Command("submit_answers", answers);
  };
  // It is Ben's turn: he has to answer round 0 and can then choose and answer round 1. Answering
  // alone is allowed, but choosing a category without answering it isn't. Some batches begin with
  // answers that would pass by themselves, which shows that a later failure undoes them too.
  const std::vector<std::tuple<const char*, support::Player*, Sent>> cases{
      {"out of turn", &_ada, {Select(room, 1), Submit(room, 1)}},
      {"a round skipped", &_ben, {Select(room, 1), Submit(room, 1)}},
      {"another category's questions", &_ben, {Command("submit_answers", Answers(room, 0, 3, 1))}},
      {"no such answer", &_ben, {changed("/answers/1/answer", 4)}},
      {"no answers", &_ben, {changed("/answers", Json::array())}},
      {"no such round", &_ben, {changed("/roundIndex", 6)}},
      {"no payload", &_ben, {Command("submit_answers")}},
      {"a category that isn't offered",
       &_ben,
       {Submit(room, 0), Command("select_category", {{"roundIndex", 1}, {"categoryId", 99}}), Submit(room, 1)}},
      {"a category without answers", &_ben, {Submit(room, 0), Select(room, 1)}},
      {"a reroll of an opened round", &_ben, {Command("reroll")}},
      {"the server's command", &_ben, {Submit(room, 0), Command("timeout_round")}},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(RefusalOf([&] { Invoke(*std::get<1>(each), room, std::get<2>(each)); }), "invalid request")
        << std::get<0>(each);
    // The unchanged hash proves that nothing of the batch was kept. It also lets the next case
    // start from the same room, for which its commands were built.
    EXPECT_EQ(Newest(_ben)->gameState->md5Hex, room->gameState->md5Hex) << std::get<0>(each);
  }
  EXPECT_EQ(RefusalOf([&] { Invoke(_cleo, room, {}); }), ServerError::EntityNotFound);
  EXPECT_EQ(RefusalOf([&] { Ask<RequestMultiplayerJoinRoom>(_cleo, room); }), ServerError::EntityNotFound);
  EXPECT_TRUE(Refresh(_cleo, {room}).rooms->empty());
}

TEST_F(Duels, ARefreshSendsOnlyWhatTheCopyLacks) {
  const Seen copy = Begin(_ada);
  const Seen unchanged = Refresh(_ada, {copy}).rooms->at(0);
  EXPECT_EQ(unchanged->status, "CACHE_OK");
  EXPECT_FALSE(unchanged->gameState);

  const Seen joined = Search(_ben);
  const Seen moved = Invoke(_ben, joined, {Submit(joined, 0)});
  // Ada passes the copy from when Ben had just joined, which lacks one command. The reply holds
  // that command, but neither the dictionary nor the participants. Its hash is still that of the
  // whole state, so it equals the one Ben received for his move.
  const Seen delta = Refresh(_ada, {joined}).rooms->at(0);
  EXPECT_EQ(History(delta), "submit:7");
  EXPECT_TRUE(StateIn(delta).dictionary.is_null());
  EXPECT_TRUE(delta->participants->empty());
  EXPECT_EQ(delta->gameState->md5Hex, moved->gameState->md5Hex);

  _server.WithCall(Ben, [](Call& call) { Rename(call, Ben, "Benno"); });
  const auto ben = [&] { return Refresh(_ada, {moved}).rooms->at(0)->participants->back(); };
  EXPECT_EQ(ben().username, "Benno");
  for (const int size : {15'000, 17'000}) {  // fifty of them could be more than a client reads
    _ben.Ask(RequestWriteUserState2("public_client_read_write_type", Json{{"a", std::string(size, 'a')}}));
    EXPECT_EQ(ben().publicWriteState.has_value(), size == 15'000);
  }
}

TEST_F(Duels, AnInvitationIsAcceptedDeclinedOrWithdrawn) {
  Seen room = Invite(_ada, Ben);
  EXPECT_EQ(room->participantHistory->at(0).userId, Ben);
  EXPECT_EQ(Refresh(_ada).sentInvites->at(0).invitee->userId, Ben);
  EXPECT_EQ(Refresh(_ben).receivedInvites->at(0).inviter->userId, Ada);
  // Until Ben accepts, the room isn't among his own. He can't make a move in it yet, but he may
  // ask for other categories.
  EXPECT_TRUE(Refresh(_ben).rooms->empty());
  EXPECT_EQ(RefusalOf([&] { Invoke(_ben, room, {Select(room, 0), Submit(room, 0)}); }), "invalid request");
  const Json before = Offers(room, 0);
  room = Invoke(_ben, room, {Command("reroll")});
  for (const Json& offer : before) EXPECT_NE(Offers(room, 0)[0]["id"], offer["id"]);
  // The second pass sends the same batch again. The history below still holds one join, one select
  // and one submit by Ben.
  for (int twice = 0; twice < 2; ++twice)
    room = Ask<RequestMultiplayerJoinRoom>(_ben, room, {Command("join_game"), Select(room, 0), Submit(room, 0)});
  EXPECT_EQ(History(room), "join:6 invite:6 reroll:7 reroll:-1 join:7 select:7 submit:7");

  room = Ask<RequestMultiplayerDeclineRoomInvite>(_cleo, Invite(_ada, Cleo), {Command("decline_invite")});
  EXPECT_EQ(History(Newest(_ada)), "join:6 invite:6 decline:8");
  EXPECT_EQ(room->roomStatus, "finished");

  // Leaving before the other has answered withdraws the invitation. Of Ada's three rooms two
  // remain, the duel with Ben and the one that Cleo declined, and none of this counts as a game.
  room = Ask<RequestMultiplayerLeaveRoom>(_ada, Invite(_ada, Cleo));
  EXPECT_TRUE(Refresh(_cleo).GetAllRooms().empty());
  EXPECT_EQ(Refresh(_ada).GetAllRooms().size(), 2u);
  EXPECT_EQ(RefusalOf([&] { Ask<RequestMultiplayerJoinRoom>(_cleo, room, {Command("join_game")}); }),
            "invalid request");
  EXPECT_EQ(Statistic(Ada, "NumberOfGames:default"), -1);

  _server.WithDatabase([](Database& database) { database.Run("insert into blocked_users values (8, 6)"); });
  EXPECT_EQ(RefusalOf([&] { Invite(_ada, Cleo); }), "invitees_blocked_inviter");
}

// Ben's invitation in de_DE gets a room of its own, because Ada's two are in en_GB. When he
// invites her in en_GB he is seated in one of hers instead, so the history begins with her
// commands and his part is a join.
TEST_F(Duels, TwoWhoInviteEachOtherPlayOnce) {
  for (int phones = 0; phones < 2; ++phones) Invite(_ada, Ben);
  EXPECT_EQ(StateIn(Invite(_ben, Ada, "de_DE")).clientParameters["locale"], "de_DE");
  EXPECT_EQ(History(Invite(_ben, Ada)), "join:6 invite:6 join:7");
  EXPECT_EQ(Refresh(_ben).GetAllRooms().size(), 1u);
}

TEST_F(Duels, AStrangerFloodsNobody) {
  for (int times = 0; times < 3; ++times) Invite(_ada, Ben);
  EXPECT_EQ(RefusalOf([&] { Invite(_ada, Ben); }), "invalid request");
  EXPECT_EQ(Refresh(_ben).receivedInvites->size(), 3u);
  RequestBlockUser block;
  block.user.userId = Ada;
  _ben.Ask(block);
  EXPECT_TRUE(Refresh(_ben).receivedInvites->empty());
  EXPECT_EQ(Statistic(Ada, "NumberOfGames:default"), -1);

  // The pool and the ranking asked for don't match the locale, and the server replaces both with
  // the locale.
  const Seen room =
      Match(_cleo, Duel::MatchmakerTemplate, {{"locale", "en_GB"}, {"rankingNamespace", "de_DE"}, {"poolId", "de_DE"}},
            {Command("join_game")});
  for (const char* parameter : {"rankingNamespace", "poolId"})
    EXPECT_EQ(StateIn(room).clientParameters[parameter], "en_GB");
  // Each call sends ten copies of the command, so twenty rerolls pass and the twenty-first is
  // refused.
  Invoke(_cleo, room, Sent(10, Command("reroll")));
  Invoke(_cleo, room, Sent(10, Command("reroll")));
  EXPECT_EQ(RefusalOf([&] { Invoke(_cleo, room, {Command("reroll")}); }), "invalid request");
}

TEST_F(Duels, StrangersKeepNoFriendFromChallenging) {
  Invite(_cleo, Ben);
  // Copies Cleo's invitation 49 times along with its seats, so fifty are waiting for Ben. The
  // literal id 1 relies on her room being the first in the database, so her invitation has to come
  // before this.
  _server.WithDatabase([](Database& database) {  // as if many of them had done so
    database.Run(
        "with recursive n(i) as (select 1 union all select i + 1 from n where i < 49) insert into rooms (template, "
        "game_type, pool, status, state) select template, game_type, pool, status, state from rooms, n where id = 1");
    database.Run("insert into seats select id, user, place, role, 9, 0 from rooms, seats where room = 1 and id > 1");
  });
  EXPECT_EQ(RefusalOf([&] { Invite(_ada, Ben); }), "invalid request");
  // Once this row links Ben (7) to Ada (6), the fifty others no longer stand in her way. The limit
  // of three from one inviter still holds, and her fourth is refused.
  _server.WithDatabase([](Database& database) { database.Run("insert into followed_users values (7, 6)"); });
  for (int times = 0; times < 3; ++times) Invite(_ada, Ben);
  EXPECT_EQ(RefusalOf([&] { Invite(_ada, Ben); }), "invalid request");
}

TEST_F(Duels, WhoGivesUpOrStaysAwayLosesAndNobodyByLeaving) {
  Begin(_ada);
  EXPECT_THAT(History(Invoke(_ben, Search(_ben), {Command("resign")})), EndsWith("resign:7 ranking:-1"));
  Begin(_ada);
  const Seen room = Search(_ben);
  EXPECT_EQ(RefusalOf([&] { Ask<RequestMultiplayerLeaveRoom>(_ben, room); }), "invalid request");
  // The 48 hours count from the last move, not from the start. Ben answers after 47, so the duel
  // is still open at 94. One hour later he has been silent for 48 and loses by timeout.
  _server.ShiftClock(47 * Hour);
  Invoke(_ben, room, {Submit(room, 0)});
  _server.ShiftClock(47 * Hour);
  EXPECT_EQ(Newest(_ada)->roomStatus, "closed");
  _server.ShiftClock(Hour);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("timeout:-1 ranking:-1"));
  EXPECT_EQ(RefusalOf([&] { Invoke(_ben, room, {Select(room, 1), Submit(room, 1)}); }), "invalid request");
  EXPECT_EQ(Statistic(Ben, "LostGames:default"), 2);
  EXPECT_EQ(Statistic(Ada, "RivalGamesWon:default"), 2);
}

// Before round 0 is played no turn runs out and no cast member joins, so 100 hours change nothing.
// Five seconds after Ada's first move an opponent is there.
TEST_F(Duels, OneThatWasNeverBegunWaitsForItsPlayer) {
  const Seen room = Search(_ada);
  _server.ShiftClock(100 * Hour);
  EXPECT_EQ(History(Newest(_ada)), "join:6");
  Invoke(_ada, room, {Select(room, 0), Submit(room, 0)});
  _server.ShiftClock(5000);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("submit:6 join:cast"));
}

// Cleo's searches show the order of preference: first Ada's duel, then the one that Grete of the
// cast holds open, then an empty room. Ada's counts as waiting only after she has played round 0,
// which is why Ben isn't seated with her at first.
TEST_F(Duels, ASearchFindsAPersonWhoHasPlayedBeforeOneOfTheCast) {
  const Seen unstarted = Search(_ada);
  EXPECT_NE(Search(_ben)->id, unstarted->id);
  _server.Steer({"do", "wait", "Grete", "player8"});
  Invoke(_ada, unstarted, {Select(unstarted, 0), Submit(unstarted, 0)});
  EXPECT_EQ(Search(_cleo, "de_DE")->participants->size(), 1u);
  EXPECT_EQ(Search(_cleo)->id, unstarted->id);
  EXPECT_EQ(Search(_cleo)->participants->at(0).username, "Grete");
  Begin(_ada);
  EXPECT_EQ(Search(_cleo)->participants->size(), 1u) << "whoever keeps many waiting gets one game with each";

  RequestBlockUser block;
  RequestUnblockUser unblock;
  block.user.userId = unblock.user.userId = Ben;
  _ada.Ask(block);
  EXPECT_EQ(Search(_ben)->participants->size(), 1u);
  _ada.Ask(unblock);
  EXPECT_EQ(Search(_ben)->participants->size(), 2u);
}

TEST_F(Duels, AnOpponentComesWithinSecondsAndMovesAfterAWhile) {
  Seen room = Begin(_ada);
  _server.ShiftClock(5000);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("submit:6 join:cast"));
  _server.ShiftClock(8000);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("join:cast submit:cast select:cast submit:cast"))
      << "whoever has never won plays a whole duel in one sitting";

  // A single win on record ends the quick replies. Ten seconds after Ada's move the opponent has
  // joined but not played; after forty-five it has answered round 0 and played round 1.
  _server.WithCall(Ada, [](Call& call) { CountForAllTime(call, Ada, "WonGames:default", 1); });
  Begin(_ada);
  _server.ShiftClock(5000);
  _server.ShiftClock(5000);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("submit:6 join:cast"));
  _server.ShiftClock(35'000);
  EXPECT_THAT(History(Newest(_ada)), EndsWith("join:cast submit:cast select:cast submit:cast"));

  Invite(_ada, FirstCastId);
  _server.Hurry("opponents/");
  _server.Hurry("opponents/");
  EXPECT_EQ(History(Newest(_ada)), "join:6 invite:6 join:cast select:cast submit:cast");
}

TEST_F(Duels, TheOtherPlayerIsPushedAnInvitationAndAMove) {
  _server.WithDatabase([](Database& database) {
    database.Run("insert into push_tokens (token, user, device) values ('ada', 6, 'phone'), ('ben', 7, 'tablet')");
  });
  _ada.queue.DeviceId = "phone";
  _ben.queue.DeviceId = "tablet";
  const auto pushed = [&](const std::string& token) {
    return Finish(HttpRequest::Get(_server.ApiUrl() + "push/poll?after=0&token=" + token)).Body();
  };
  const Seen room = Invite(_ada, Ben);
  Ask<RequestMultiplayerJoinRoom>(_ben, room, {Command("join_game")});
  // Ben's own join is news for Ada, not for him. He is told of the invitation alone, while her
  // message names the room.
  EXPECT_THAT(pushed("ben"), AllOf(HasSubstr("multiplayer/invites"), Not(HasSubstr("multiplayer/room"))));
  EXPECT_THAT(pushed("ada"), HasSubstr("multiplayer/room/" + room->id));
}

TEST_F(Duels, ADamagedRoomHoldsUpNoOther) {
  const Seen damaged = Begin(_ada);
  Search(_ada);
  // Raising updated along with the state marks the room as changed since Ada's copy was sent. The
  // refresh then returns her other room instead of failing, and Ben's search passes over the
  // damaged one.
  _server.WithDatabase(
      [](Database& database) { database.Run("update rooms set state = '{}', updated = updated + 1 where id = 1"); });
  EXPECT_EQ(Refresh(_ada, {damaged}).rooms->size(), 1u);
  EXPECT_NE(Search(_ben)->id, damaged->id);
}

TEST_F(Duels, ATestLetsASecondPlayerAct) {
  _server.Steer({"do", "invite", "player7"});
  const Seen room = Refresh(_ada).receivedInvites->at(0).room;
  Ask<RequestMultiplayerJoinRoom>(_ada, room, {Command("join_game"), Select(room, 0), Submit(room, 0)});
  // Plays for player7 with two right answers a round: it answers round 0, then chooses and answers
  // round 1, which makes the score of 4 below. The turn is then Ada's, so the same order throws
  // when repeated.
  _server.Steer({"do", "move", "player7", "2"});
  EXPECT_THROW(_server.Steer({"do", "move", "player7", "2"}), ServerError);
  _server.Steer({"do", "resign", "player7"});
  _server.WithCall(0, [&](Call& call) { EXPECT_EQ(Duel(*Room::Find(call, room->id)).ScoreOf(Ben), 4); });
  EXPECT_EQ(Statistic(Ada, "WonGames:default"), 1);
}

TEST_F(Duels, NobodyIsDealtAQuestionThatTheyHaveMet) {
  _server.Seed(1);                               // what is forgotten below might be dealt again
  _server.WithDatabase([](Database& database) {  // all but a few of each category
    database.Run(
        "with recursive numbers(n) as (select 1 union all select n + 1 from numbers where n < 38) "
        "insert into known_questions select 7, category.n * 10000 + place.n, null from numbers category, numbers "
        "place");
  });
  // Counts the different questions that Ben hasn't met, told by a place above 38: 10039 % 1000 is
  // 39. Six rounds of three categories with three questions make 54, so that total also rules out
  // repeats.
  const auto freshIn = [](const Seen& room, int firstRound) {
    std::set<int> fresh;
    for (int round = firstRound; round < Duel::Rounds; ++round)
      for (const Json& category : Offers(room, round))
        for (const Json& question : category["questions"])
          if (int(question["id"]) % 1000 > 38) fresh.insert(int(question["id"]));
    return fresh.size();
  };
  const Seen invitation = Invite(_ada, Ben);
  EXPECT_EQ(freshIn(invitation, 0), 54u);
  Invoke(_ada, invitation, {Command("resign")});

  // A first round that waits can't be dealt anew, but it is better than nobody's.
  const Seen repeating = Search(_cleo), fresh = Search(_ada);
  Invoke(_cleo, repeating, {Select(repeating, 0), Submit(repeating, 0)});
  Invoke(_ada, fresh, {Select(fresh, 0), Submit(fresh, 0)});
  const auto forFirstRound = [&](const Seen& room, const char* statement) {
    for (const Json& category : Offers(room, 0))
      for (const Json& question : category["questions"])
        _server.WithDatabase([&](Database& database) { database.Run(statement, int(question["id"])); });
  };
  // Now Ben knows the whole first round of Cleo's duel and nothing of Ada's. Cleo's was opened and
  // played first, so finding Ada's shows that unknown questions outweigh the longer wait.
  forFirstRound(repeating, "insert or ignore into known_questions values (7, ?, null)");
  forFirstRound(fresh, "delete from known_questions where user = 7 and question = ?");
  EXPECT_EQ(Search(_ben)->id, fresh->id);
  const Seen joined = Search(_ben);
  EXPECT_EQ(joined->id, repeating->id);
  // Rounds 1 to 5 hold 5 times 9 questions, all new to Ben. Round 0 isn't counted, because Cleo
  // has already answered it.
  EXPECT_EQ(freshIn(joined, 1), 45u);
}

TEST_F(Duels, WhatTheSoloModesHaveDealtComesLast) {
  std::set<int> dealt;
  for (int category = 1; category <= 21; ++category) {
    QuestionsWithDifficultyRequest request;
    QuestionsWithDifficulty& wanted = request.questionSpecs.emplace_back();
    wanted.CategoryId = category;
    wanted.QuestionCount = 30;
    wanted.QuestionLevel = {0, 100};
    const auto answer = _ada.Ask(request);
    QuestionsStatisticsRequest report;
    for (const auto& question : *answer.Categories->at(0).Questions) {
      dealt.insert(question.RevisionId);
      report.questionData.push_back({.RevisionId = question.RevisionId, .Correct = true});
    }
    _ada.Ask(report);
  }
  // Ada is the guest here, so the questions have to suit the one invited as well as the one who
  // opens the room.
  const Seen room = Invite(_ben, Ada);
  for (int round = 0; round < Duel::Rounds; ++round)
    for (const Json& category : Offers(room, round))
      for (const Json& question : category["questions"]) EXPECT_FALSE(dealt.contains(question["id"]));
}

// Here cast members open duels and send invitations of their own accord, whereas in the tests
// above a lone search stays alone. With the limit at 1, a player whose duel has no opponent can't
// search for another.
class UnsteeredDuels : public Duels {
 protected:
  UnsteeredDuels() : Duels({{"opponentsWait", true}, {"opponentsInvite", true}, {"mostUnmatchedDuels", 1}}) {}
};

TEST_F(UnsteeredDuels, SomebodyAloneHasAnOpponentAtOnceAndIsInvitedLater) {
  const Seen room = Search(_ada);
  EXPECT_EQ(History(room), "join:cast select:cast submit:cast join:6");
  Invoke(_ada, room, {Command("resign")});
  _server.Hurry("invitations/");
  EXPECT_GE(Refresh(_ada).receivedInvites->at(0).inviter->userId, FirstCastId);

  EXPECT_EQ(History(Search(_ben)), "join:7");
  EXPECT_EQ(RefusalOf([&] { Search(_ben); }), "too_many_unmatched");
}

TEST_F(UnsteeredDuels, OneInvitationWaitsHoweverLongThePlayerStaysAway) {
  Search(_ada);
  for (const int days : {1, 3, 3, 30}) {  // a duel that has run out, then invitations
    _server.ShiftClock(days * 24 * Hour);
    _server.ShiftClock(0);
  }
  EXPECT_EQ(Refresh(_ada).receivedInvites->size(), 1u);
}

TEST_F(UnsteeredDuels, WhoHasNeverWonMeetsBeginnersAndEasyQuestions) {
  const auto leastKnown = [](const Seen& room) {
    int percent = 100;
    for (int round = 0; round < Duel::Rounds; ++round)
      for (const Json& category : Offers(room, round))
        for (const Json& question : category["questions"])
          percent = std::min(percent, int(question["statistics"]["percentCorrect"]));
    return percent;
  };
  // Counts the cast members below the strongest one with a seat, so the search has to come first.
  // The first opponent keeps a seat, but fewer than 15 are weaker than that one; a later count
  // above 20 must therefore come from the new opponent.
  const auto weaker = [&] {  // than the opponent
    return Number(
        "select count(*) from cast_members where skill < (select max(skill) from cast_members join seats using "
        "(user))");
  };
  EXPECT_GE(leastKnown(Search(_ada)), 60);
  EXPECT_LT(weaker(), 15);

  _server.WithCall(Ada, [](Call& call) {
    CountForAllTime(call, Ada, "WonGames:default", 1);
    SetDuelRating(call, Ada, "en_GB", 1300);
  });
  EXPECT_LT(leastKnown(Search(_ada)), 60);
  EXPECT_GT(weaker(), 20);
}

}  // namespace
}  // namespace vexmo::server
