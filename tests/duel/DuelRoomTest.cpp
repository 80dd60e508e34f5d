/*
 * Builds duel rooms from made-up histories and checks what is worked out from them: status, turn,
 * listing, scores, result texts, rating change and saved turns. Small helpers write one history
 * entry each; DuelRoom wraps them in a room and sends it through JSON text, so the code under test
 * reads it like a received one. The fixture supplies the local user and a clock that moves only
 * when told to.
 */
#include <gmock/gmock.h>

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/lists/HomeViewGameData.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/ClassicRoundSaveData.h"
#include "multiplayer/rooms/RoomFromCorvelConnector.h"
#include "shell/home/duels/DuelOutcome.h"
#include "tests/multiplayer/SampleRooms.h"

namespace vexmo::duel {
namespace {

using namespace multiplayer::samples;
using enum ClassicGameStatusEnum;
using multiplayer::RoomPtr;
using History = std::vector<Json>;

// The server takes part in histories as a sender of its own, for timeouts, rerolls and ranking
// updates.
constexpr int64_t Me = 7, Other = 8, Server = -1;

Json Did(int64_t user, const char* command, const Json& payload = {}) {
  // The entry is stamped with the current time of the clock in use, so the idle test can age a
  // duel by moving the clock after building it.
  return Invocation(command, Clock::UtcNow().EpochMilliseconds(), user, payload);
}
Json Joined(int64_t user) { return Did(user, "join_game"); }
Json Invited(int64_t user, int64_t invitee) { return Did(user, "invite_to_game", {{"invitee", invitee}}); }
Json Chose(int64_t user, int round, int category = 1) {
  return Did(user, "select_category", {{"roundIndex", round}, {"categoryId", category}});
}
// Code 0 earns a point and the others used here earn none, so the default answers score 2.
Json Answered(int64_t user, int round, const std::vector<int>& codes = {0, 9, 0}) {
  Json answers;
  for (const int code : codes) answers.push_back({{"answer", code}, {"questionRevisionId", 21}});
  return Did(user, "submit_answers", {{"roundIndex", round}, {"answers", answers}});
}
// Gives each category one question, numbered ten times the category's id, with a backup one
// higher. Category 2 thus has question 20 and backup 21, the one that Answered refers to.
Json Round(int index, const std::vector<int>& categoryIds) {
  Json categories;
  for (const int id : categoryIds)
    categories.push_back({{"id", id}, {"questions", {{{"id", id * 10}, {"backup", {{"id", id * 10 + 1}}}}}}});
  return {{"roundIndex", index}, {"categories", categories}};
}

RoomPtr DuelRoom(const History& history, const std::vector<int64_t>& users = {Me, Other}, const char* status = "open") {
  // Only rounds 0 and 1 have questions. Entries for later rounds, such as 5, are allowed and
  // exercise the code without any question data.
  Json room = Room("r1", State(history, {{"rounds", {Round(0, {1, 2}), Round(1, {3, 4})}}}), users);
  room["gameType"] = DuelRules::GameType;
  room["roomStatus"] = status;
  return std::make_shared<multiplayer::RoomFromCorvelConnector>(
      FromText<std::shared_ptr<connector::MultiplayerRoom>>(JsonText(room)));
}

bool IsShown(const RoomPtr& room) { return !ClassicRefreshResultExtensions::FilterOutBrokenRooms({room}).empty(); }

class DuelRoomTest : public testing::Test {
 protected:
  // The duel functions take a room but no user, so whose turn it is depends on the user stored
  // here.
  DuelRoomTest() {
    account::VexmoUser user;
    user.userId = Me;
    Assets::Named<account::VexmoPersistedUserData>("UserData").SetUser(user);
    Clock::Use(&_clock);
  }

  ManualClock _clock;
};

// The rows also settle which event wins. A timeout beats a resignation, and the turn can still be
// mine in a duel that can no longer be played. A declined invite leaves the list, while one that
// was given up stays. Answers by both in round 5 finish the duel, a wave does not pass the turn,
// and the room status "Open" with a capital is not taken for "open".
TEST_F(DuelRoomTest, StatusTurnAndListingFollowFromTheHistory) {
  const Json timeOut = Did(Server, "timeout_round"), resign = Did(Other, "resign");
  const struct {
    const char* name;
    RoomPtr room;
    ClassicGameStatusEnum status;
    bool canBePlayed, isMyTurn, isShown;
  } cases[] = {
      {"new", DuelRoom({Joined(Me)}, {Me}), RandomUnstarted, true, true, true},
      {"opened", DuelRoom({Chose(Me, 0), Answered(Me, 0)}, {Me}), RandomWaiting, true, false, true},
      {"nobody came", DuelRoom({Chose(Me, 0), Answered(Me, 0), timeOut}, {Me}), DeclinedInvite, false, false, false},
      {"sent", DuelRoom({Invited(Me, Other)}, {Me}), Invite, true, false, true},
      {"received", DuelRoom({Invited(Other, Me)}, {Other}), Invite, true, true, true},
      {"void invite", DuelRoom({Invited(Me, Other)}, {Me}, "finished"), Invite, false, false, false},
      {"accepted by me", DuelRoom({Invited(Other, Me), Joined(Me)}), OnGoing, true, true, true},
      {"accepted", DuelRoom({Invited(Me, Other), Joined(Other)}), OnGoing, true, false, true},
      {"declined", DuelRoom({Invited(Me, Other), Did(Other, "decline_invite")}), DeclinedInvite, false, false, false},
      {"invite given up", DuelRoom({Invited(Me, Other), resign}), GiveUp, false, false, true},
      {"my move", DuelRoom({Chose(Other, 0), Answered(Other, 0), Did(Other, "wave")}), OnGoing, true, true, true},
      {"all answered", DuelRoom({Chose(Other, 5), Answered(Other, 5), Answered(Me, 5)}), Finished, false, false, true},
      {"both ends", DuelRoom({Chose(Other, 0), resign, timeOut}), TimedOut, false, true, true},
      {"over", DuelRoom({Chose(Me, 5)}, {Me, Other}, "finished"), Finished, false, false, true},
      {"odd status", DuelRoom({Chose(Me, 0)}, {Me, Other}, "Open"), OnGoing, false, false, false},
      {"not mine", DuelRoom({Joined(Other)}, {Other}), NotSet, false, false, false},
  };
  for (const auto& [name, room, status, canBePlayed, isMyTurn, isShown] : cases) {
    // Names the row in a failure message, since the checks are the same for all.
    SCOPED_TRACE(name);
    EXPECT_EQ(Duel::GetGameStatus(*room), status);
    EXPECT_EQ(Duel::CanBePlayed(*room), canBePlayed);
    EXPECT_EQ(Duel::IsLocalUserTurn(*room), isMyTurn);
    EXPECT_EQ(IsShown(room), isShown);
  }
}

TEST_F(DuelRoomTest, IdleDuelsLeaveTheListAfterTwoDaysUnlessUnstarted) {
  const RoomPtr running = DuelRoom({Chose(Me, 0), Answered(Me, 0)}), unstarted = DuelRoom({Joined(Me)}, {Me});
  // 2880 minutes are 172800 seconds, or two days. One second short of that the duel is still
  // listed; on the exact second it is gone.
  _clock.Advance(2880 * 60 - 1);
  EXPECT_TRUE(IsShown(running));
  _clock.Advance(1);
  EXPECT_FALSE(IsShown(running));
  EXPECT_TRUE(IsShown(unstarted));
}

TEST_F(DuelRoomTest, ADuelThatCannotBeReadIsLeftOut) {
  // The answers are a text where a list belongs. One such room must be dropped without an
  // exception reaching the caller, or it would take the whole list with it.
  EXPECT_FALSE(IsShown(DuelRoom({Did(Other, "submit_answers", {{"answers", "none"}})})));
}

TEST_F(DuelRoomTest, ARoundEndsWhenBothHaveAnswered) {
  // One player's answers leave the round at 2, both players' move it to 3. After round 5 the index
  // stays at 5, so it does not run past the last round.
  const std::pair<History, int> cases[] = {{{}, 0},
                                           {{Answered(Me, 2)}, 2},
                                           {{Answered(Me, 2), Answered(Other, 2)}, 3},
                                           {{Answered(Me, 5), Answered(Other, 5)}, 5}};
  for (const auto& [history, round] : cases) EXPECT_EQ(Duel::GetCurrentRoundIndex(*DuelRoom(history)), round);
}

TEST_F(DuelRoomTest, TheHomePageGetsScoresAndNames) {
  const RoomPtr room = DuelRoom(
      {Chose(Me, 0), Answered(Me, 0), Answered(Other, 0, {0, 0, 0}), Chose(Other, 1), Answered(Other, 1, {8, 1, 0})});
  const auto game = Duel::GetGameData(*room, {}, ClassicCellType::LocalUserTurn);
  // My answers 0, 9, 0 give 2 points. The opponent has 3 from round 0 and 1 from the codes 8, 1,
  // 0, which makes 4.
  EXPECT_EQ(game.LocalUser->score, 2);
  EXPECT_EQ(game.OpponentUser->score, 4);
  EXPECT_EQ(game.LastOpponentRoundScore, 1);
  EXPECT_TRUE(game.HideScoreForLastRound);
  EXPECT_EQ(game.HeaderText, "player8");
  EXPECT_EQ(Duel::GetGameData(*DuelRoom({Joined(Me)}, {Me}), {}, game.CellType).HeaderText, "Random opponent");
}

// Each round is sent by itself, so whoever has answered one may still be due to open the next.
TEST_F(DuelRoomTest, WhoeverWasDueHasRunOutOfTime) {
  // An invite is due from the invitee. Once both have answered round 0, the one who answered
  // second is due to open the next round, so the fourth row still blames me and the fifth the
  // opponent.
  const std::pair<History, const char*> cases[] = {
      {{Invited(Me, Other)}, "Opponent ran out of time"},
      {{Invited(Other, Me)}, "You ran out of time"},
      {{Chose(Other, 0), Answered(Other, 0)}, "You ran out of time"},
      {{Chose(Other, 0), Answered(Other, 0), Answered(Me, 0)}, "You ran out of time"},
      {{Chose(Me, 0), Answered(Me, 0), Answered(Other, 0)}, "Opponent ran out of time"}};
  // Taken by value, because the timeout is added to the history of each row.
  for (auto [history, text] : cases) {
    history.push_back(Did(Server, "timeout_round"));
    const auto game = Duel::GetGameData(*DuelRoom(history), {}, ClassicCellType::Completed);
    EXPECT_EQ(shell::DuelOutcome::ResultText(game), text);
  }
}

TEST_F(DuelRoomTest, TheRatingChangeIsThatOfTheRoundedRatings) {
  const auto diff = [](const char* owner) {
    const Json update = {{"ownerId", owner},
                         {"templateName", DuelRules::RankingTemplate},
                         {"ratingBefore", 1000.5},
                         {"ratingAfter", 1013.5}};
    return Duel::GetRatingDiff(*DuelRoom({Did(Server, "ranking_updates", {{"updatedRankings", {update}}})}));
  };
  // Halves round to the even number: 1000.5 becomes 1000 and 1013.5 becomes 1014, a change of 14.
  // Rounding halves up, or rounding only the difference, would give 13.
  EXPECT_EQ(diff("7"), 14);
  // An update that concerns only the other player means no change for me, whereas a history
  // without updates gives no value at all.
  EXPECT_EQ(diff("8"), 0);
  EXPECT_EQ(Duel::GetRatingDiff(*DuelRoom({})), std::nullopt);
}

TEST_F(DuelRoomTest, TurnsNameTheirCategoryAmongTheLastRerollsAndSurviveOddEntries) {
  const auto rerolled = [](const std::vector<int>& ids) {
    return Did(Server, "reroll_outcome", {{"roundIndex", 0}, {"data", Round(0, ids)}});
  };
  const RoomPtr room = DuelRoom({rerolled({5, 6}), rerolled({7, 2}), Chose(Me, 0, 2), Answered(Me, 0),
                                 Did(Other, "submit_answers"), Chose(Other, 9), Answered(Other, 1)});
  const auto turns = Duel::GetAllPlayedTurns(*room);
  // The opponent's answers without a payload are skipped, and the entries around them still count.
  ASSERT_EQ(turns.size(), 2u);
  // The last reroll offers categories 7 and 2, so category 2 is option 1; the earlier one did not
  // offer it.
  EXPECT_EQ(turns[0].CategoryOptionIndex, 1);
  // Counted through the round with backups, the questions are 70, 71, 20 and 21, which puts the
  // answered 21 at index 3.
  EXPECT_EQ(turns[0].Answers[0].questionIndex, 3);
  EXPECT_EQ(turns[1].User.userId, Other);
  // The opponent chose a category for round 9 but answered round 1, so that turn has no category
  // to name.
  EXPECT_EQ(turns[1].CategoryOptionIndex, -1);
  // With false the round still shows its first category from before the rerolls.
  EXPECT_EQ(Duel::GetQuestionsData(*room, false).rounds[0].categories[0].id, "1");
}

TEST_F(DuelRoomTest, ASavedTurnFitsOnlyItsRound) {
  const auto answers = [](int given) {
    SubmitAnswersPayload payload;
    // There are three slots, but only the first ones given get an answer; the rest keep their
    // default and stand for questions not yet answered.
    payload.Answers.resize(3);
    for (int i = 0; i < given; ++i) payload.Answers[i].AnswerIndex = 0;
    return payload;
  };
  const SelectCategoryPayload category;
  // With 2 as the last number, three given answers alone fit round 1, but a single one fits round
  // 2. A category alone fits round 0 when that number is 0 and nothing when it is 2.
  const std::pair<ClassicRoundSaveData, std::vector<int>> cases[] = {{{answers(3), {}, {}, 3, 2}, {1}},
                                                                     {{answers(3), category, answers(2), 2, 2}, {1}},
                                                                     {{answers(3), category, answers(3), 3, 2}, {}},
                                                                     {{{}, category, {}, 0, 0}, {0}},
                                                                     {{{}, category, {}, 0, 2}, {}},
                                                                     {{answers(1), {}, {}, 1, 2}, {2}},
                                                                     {{answers(0), {}, {}, 0, 2}, {}}};
  for (const auto& [save, expected] : cases) {
    std::vector<int> rounds;
    // Tries rounds 0 to 5, so a row also fails when a save fits a round it should not.
    for (int round = 0; round < 6; ++round)
      if (save.CanBeAppliedToRound(round)) rounds.push_back(round);
    EXPECT_EQ(rounds, expected) << ToText(save);
  }
}

}  // namespace
}  // namespace vexmo::duel
