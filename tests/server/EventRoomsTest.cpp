/*
 * Checks the weekly events that people share with a simulated crowd, and the calendar that
 * announces them. Await moves the clock into a coming instance and returns its id, Join seats a
 * player in a room for it, and Update hands in that player's state, a base64 text whose Score the
 * server reads. Told shows what the calendar says to one player. Await has to come before Join,
 * and later clock shifts are counted from the hour that it leaves on the clock.
 */
#include "connector/records/Happenings.h"
#include "connector/records/Questions.h"
#include "engine/core/Encoding.h"
#include "multiplayer/rules/EventRules.h"
#include "server/rooms/events/HappeningGame.h"
#include "tests/server/Rooms.h"

namespace vexmo::server {
namespace {

using namespace connector;

class EventRooms : public Rooms {
 protected:
  // Moves the clock an hour into the next time that this weekly happening comes up.
  std::string Await(int happeningId, DateTime firstStart) {
    constexpr int64_t week = 7 * 24 * Hour;
    // The division gives the week that is running, and adding 1 goes to the one after it. Ten days
    // after the first start, 10 / 7 + 1 = 2, so the clock moves to an hour past day 14 and the id
    // ends in n2.
    const int64_t index = (_server.Now() - firstStart.EpochMilliseconds()) / week + 1;
    _server.ShiftClock(firstStart.EpochMilliseconds() + index * week + Hour - _server.Now());
    return fmt::format("h{}n{}", happeningId, index);
  }
  Seen Join(support::Player& player, const std::string& instance, const std::string& nameSpace = "en_GB",
            const std::string& numberOfQuestions = "12") {
    return Match(player, HappeningGame::Matchmaker,
                 {{"happeningsInstanceId", instance},
                  {"namespace", nameSpace},
                  {"numberOfQuestions", numberOfQuestions},
                  {"categoryId", "3"},
                  {"textToImageRatio", "0.9f"}});
  }
  // The search begins at the present moment, so an event that is already over appears only if the
  // server adds it for this player. Without a match the result is empty.
  std::optional<ScheduledHappeningInstance> Told(support::Player& player, const std::string& instance) {
    ListHappeningsRequest request;
    request.searchStartEpochSecondsClientTimeZone = _server.Now() / 1000;
    request.searchDurationSeconds = 2 * 24 * 3600;
    request.clientTimeZoneId = "UTC";
    const auto instances = player.Ask(request).instances.Items();
    const auto found = std::ranges::find(instances, instance, &ScheduledHappeningInstance::id);
    return found == instances.end() ? std::nullopt : std::optional(*found);
  }
  static EngineCommand Update(const std::string& state) {
    return {std::nullopt, ToBase64(state), EventGame::UpdateState};
  }
  // Also names the state from which the new one was made, in base64 like the state itself. The
  // server compares it with the one it holds; the shorter form leaves it out.
  static EngineCommand Update(const std::string& from, const std::string& to) {
    EngineCommand update = Update(to);
    update.genericPayload = ToText(multiplayer::ParticipantStateBase{ToBase64(from)});
    return update;
  }
  static std::vector<int> Scores(const Seen& room) {
    std::vector<int> scores;
    for (const PlayerState& each : StateIn(room).players) scores.push_back(ParseJson(FromBase64(*each.bytes))["Score"]);
    return scores;
  }
  static int TotalScore(const Seen& room) {
    const std::vector<int> scores = Scores(room);
    return std::reduce(scores.begin(), scores.end());
  }
};

TEST_F(EventRooms, PeopleShareOneWithACrowdWhoseScoresGrowUntilItsEnd) {
  const std::string instance = Await(3, DateTime(2025, 1, 4));
  const Seen room = Join(_ada, instance);
  EXPECT_EQ(room->gameType, "happenings");
  EXPECT_EQ(StateIn(room).clientParameters["eventId"], instance + "-en_GB");
  EXPECT_EQ(room->participants->size(), 21u);
  EXPECT_NE(Join(_cleo, instance, "de_DE")->id, room->id);
  const Seen copy = Join(_ben, instance);
  EXPECT_EQ(copy->id, room->id);
  RequestMultiplayerInviteToRoom invite;
  invite.roomId = room->id;
  invite.invitees = {Cleo};
  EXPECT_EQ(RefusalOf(_ada, invite), "invalid request");

  // The clock stands still between the two totals, so the crowd adds nothing and the difference is
  // Ada's 3. A state leaves no trace in the history, and Ben's refresh brings the one player who
  // changed.
  const Seen scored = Invoke(_ada, room, {Update(R"({"Score":3})")});
  EXPECT_EQ(TotalScore(scored), TotalScore(room) + 3);
  EXPECT_TRUE(StateIn(scored).history.empty());
  EXPECT_EQ(StateIn(Refresh(_ben, {copy}).rooms->at(0)).players.size(), 1u);
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {Update("{broken")}); }), "invalid request");

  _server.ShiftClock(6 * 24 * Hour);
  const int late = TotalScore(Newest(_ada));
  EXPECT_GT(late, TotalScore(scored));
  _server.ShiftClock(24 * Hour);
  EXPECT_EQ(StateIn(Newest(_ada)).history.at(0).command, "end_event");
  const int atTheEnd = TotalScore(Newest(_ada));
  EXPECT_GT(atTheEnd, late);
  _server.ShiftClock(Hour);
  // After the end a new score is refused, but a state with the same score is accepted, which lets
  // a player note that the prize was claimed. The total doesn't move.
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {Update(R"({"Score":9})")}); }), "event over");
  Invoke(_ada, room, {Update(R"({"Score":3,"Claimed":true})")});
  EXPECT_EQ(TotalScore(Newest(_ada)), atTheEnd);
  // The parameter is read from the copy that Ada got on joining, so the best final score was
  // already settled before the crowd had reached it.
  EXPECT_EQ(std::to_string(std::ranges::max(Scores(Newest(_ada)))), StateIn(room).serverParameters.at("bestScore"));

  Ask<RequestMultiplayerLeaveRoom>(_ada, room);
  EXPECT_TRUE(Refresh(_ada).rooms->empty());
  _server.ShiftClock(7 * 24 * Hour);
  EXPECT_EQ(Newest(_ben)->roomStatus, "finished");
  EXPECT_EQ(Newest(_ben)->participantHistory->at(0).userId, Ada);
  EXPECT_EQ(RefusalOf([&] { Join(_ada, instance); }), ServerError::EntityNotFound);
}

// Such a list would be long: there are dozens of events a week, each with its texts.
TEST_F(EventRooms, OneThatHasEndedIsToldToWhoeverHasAPrizeToTake) {
  const std::string instance = Await(3, DateTime(2025, 1, 4));
  const Seen room = Join(_ada, instance);
  Join(_ben, instance);
  _server.ShiftClock(9 * 24 * Hour);
  Ask<RequestMultiplayerLeaveRoom>(_ben, room);  // as the client does when the prize is taken
  EXPECT_TRUE(Told(_ada, instance));
  EXPECT_FALSE(Told(_ben, instance));
  EXPECT_FALSE(Told(_cleo, instance));
}

TEST_F(EventRooms, APartyKeepsTheCategoryThatItWasPlayedIn) {
  const std::string instance = Await(10, DateTime(2025, 1, 6).AddDays(0.5));
  Join(_ada, instance);  // when the calendar still had another one
  const auto categories = [&](support::Player& player) {
    return JsonText(ParseJson(Told(player, instance)->customJson.value())["Categories"]);
  };
  // The 3 is what Join asked for when Ada's room was made. Ben has no room, so he is told the
  // calendar's present category.
  EXPECT_EQ(categories(_ada), R"([{"id":"3"}])");
  EXPECT_EQ(categories(_ben), R"([{"id":"1"}])");
}

// The client asks for two days from its midnight, and shows of each series the one that runs, or else the next.
TEST_F(EventRooms, SomethingOfEveryKindIsOnWhateverTheDate) {
  constexpr int64_t day = 24 * Hour;
  const std::pair<const char*, int> zones[] = {{"UTC", 0}, {"Pacific/Kiritimati", 14}, {"Pacific/Honolulu", -10}};
  for (int64_t days = 0; days < 60; ++days) {
    const auto [zone, hoursAhead] = zones[days % 3];
    // The step grows with the square of the count: the last start lies 59 * 59 * 11 = 38,291 days
    // after the first.
    const int64_t localMidnight = DateTime(2026, 1, 1).EpochMilliseconds() + days * days * 11 * day;  // for a century
    ListHappeningsRequest request;
    request.searchStartEpochSecondsClientTimeZone = localMidnight / 1000;
    request.searchDurationSeconds = 2 * day / 1000;
    request.clientTimeZoneId = zone;
    const auto instances = _ada.Ask(request).instances.Items();
    for (const auto& each : instances)
      if (!each.roomTemplateName.value_or("").empty())
        EXPECT_GE(each.msRewardClaimDuration, 7 * day) << each.name << " pays nobody who plays once a week";

    for (int64_t passed = 0; passed < day; passed += Hour / 2) {
      // The midnight was written as if it were UTC, so the zone's lead is taken off: at 14 hours
      // ahead, the day begins at 10:00 UTC on the day before. The loop then looks at every half
      // hour of that day.
      const int64_t now = localMidnight - hoursAhead * Hour + passed;
      // A multiset, so that two overlapping instances of one series count as 2 and fail the check
      // for exactly one. A plain set would hide them.
      std::multiset<std::string> running;
      std::set<std::string> coming;
      for (const auto& each : instances) {
        if (now >= each.startTimeUtcEpochMs && now < each.startTimeUtcEpochMs + each.msDuration)
          running.insert(each.name);
        if (now < each.startTimeUtcEpochMs && each.roomTemplateName == "EventGameRoom") coming.insert(each.name);
      }
      std::erase_if(coming, [&](const std::string& series) { return running.contains(series); });
      for (const char* series : {"party", "quick party", "tiles", "vudured", "quickfire", "daily quiz"})
        ASSERT_EQ(running.count(series), 1u) << series << " at " << now;
      ASSERT_FALSE(coming.empty()) << "nothing is coming soon at " << now;
    }
  }
}

TEST_F(EventRooms, AStateIsTakenOnlyWhenItWasMadeFromTheOneThatIsHeld) {
  const Seen room = Join(_ada, Await(3, DateTime(2025, 1, 4)));
  const std::string first = R"({"Score":1})", second = R"({"Score":2})";
  Invoke(_ada, room, {Update("", first)});
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {Update("", second)}); }), "outdated state");
  Invoke(_ada, room, {Update(first, second)});
  // Without a named predecessor the state is taken as it comes, so the first one is held again.
  // The next update claims to follow the second and is therefore refused.
  Invoke(_ada, room, {Update(first)});  // earlier versions don't say
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {Update(second, second)}); }), "outdated state");
}

TEST_F(EventRooms, WhoComesFirstWithAChangedClientPlaysAlone) {
  const std::string instance = Await(10, DateTime(2025, 1, 6).AddDays(0.5));
  // Cleo's different number of questions keeps her room apart from the others. Ada's later request
  // differs too, but she already has a seat in this event and gets the same room back.
  const Seen strangers = Join(_cleo, instance, "en_GB", "1"), room = Join(_ada, instance);
  EXPECT_NE(room->id, strangers->id);
  EXPECT_EQ(Join(_ben, instance)->id, room->id);
  EXPECT_EQ(Join(_ada, instance, "en_GB-mm_1", "30")->id, room->id);  // another device, once the tier has changed

  // The state itself is a valid empty object, so it is the size of the payload that gets the
  // command refused.
  EngineCommand large = Update("{}");
  large.genericPayload = JsonText({{"numbers", std::vector(1000, 1e14)}});
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {large}); }), "invalid request");
  const int before = TotalScore(Newest(_ada));
  // The huge score is accepted but limited: the total rises by 510, not by two thousand million.
  Invoke(_ada, room, {Update(R"({"Score":2000000000})")});
  EXPECT_EQ(TotalScore(Newest(_ada)), before + 510);
}

TEST_F(EventRooms, OneThatALaterVersionHasTakenOffTheCalendarIsOver) {
  const Seen room = Join(_ada, Await(3, DateTime(2025, 1, 4)));
  Invoke(_ada, room, {Update(R"({"Score":3})")});
  // Renames the event inside the stored state to one that the calendar doesn't have. The room then
  // behaves as if its event had ended: a changed score comes too late, while the same score with a
  // claim is still taken.
  _server.WithDatabase(
      [](Database& database) { database.Run("update rooms set state = replace(state, 'h3n', 'h0n')"); });
  const int before = TotalScore(Newest(_ada));
  EXPECT_EQ(RefusalOf([&] { Invoke(_ada, room, {Update(R"({"Score":4})")}); }),
            multiplayer::ParticipantStateBase::TooLate);
  EXPECT_EQ(TotalScore(Invoke(_ada, room, {Update(R"({"Score":3,"HasClaimed":true})")})), before);
}

TEST_F(EventRooms, APartyHoldsItsQuestions) {
  const Seen room = Join(_ada, Await(10, DateTime(2025, 1, 6).AddDays(0.5)));
  EXPECT_EQ(room->gameType, "question_based_event_engine");
  EXPECT_EQ(ParseJson(FromBase64(*StateIn(room).bytes))["questions"].size(), 12u);
  EXPECT_EQ(RefusalOf([&] { Join(_ada, "h99n1"); }), ServerError::EntityNotFound);
}

TEST_F(EventRooms, TheQuestionsThatWereAnsweredInAPartyComeLastElsewhere) {
  const Seen room = Join(_ada, Await(10, DateTime(2025, 1, 6).AddDays(0.5)));
  const Json party = ParseJson(FromBase64(*StateIn(room).bytes));
  QuestionsStatisticsRequest report;
  for (const Json& each : party["questions"]) report.questionData.push_back({.RevisionId = each["question"]["id"]});
  _ada.Ask(report);

  QuestionsWithDifficultyRequest request;
  QuestionsWithDifficulty& wanted = request.questionSpecs.emplace_back();
  wanted.CategoryId = 3;
  wanted.QuestionCount = 80;
  wanted.QuestionLevel = {0, 100};
  const auto answer = _ada.Ask(request);
  // This holds as long as the category has 80 other questions to give, since those already met
  // come last and aren't barred.
  for (const Json& each : party["questions"])
    EXPECT_EQ(std::ranges::count(*answer.Categories->at(0).Questions, int(each["question"]["id"]),
                                 &QuestionWithDifficulty::RevisionId),
              0);
}

}  // namespace
}  // namespace vexmo::server
