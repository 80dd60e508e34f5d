/*
 * Checks the data that rooms are made of without a server or a queue: game states as text, command
 * payloads, predicted commands, the comparison of rooms and the results of calls. Sample rooms are
 * built as JSON and parsed by RoomOf. Prediction works on a MutableRoom made from such a room, and
 * the source has to stay as it was.
 */
#include <gmock/gmock.h>

#include "multiplayer/client/CorvelResult.h"
#include "multiplayer/engine/JsonMultiplayerGameState.h"
#include "multiplayer/engine/PredictionMultiplayerEngine.h"
#include "multiplayer/rooms/RoomFromCorvelConnector.h"
#include "multiplayer/rules/GameTypes.h"
#include "multiplayer/spare/LeagueRules.h"
#include "multiplayer/spare/MultiplayerEngine.h"
#include "multiplayer/spare/SpareGameRules.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"
#include "tests/multiplayer/SampleRooms.h"

namespace vexmo::multiplayer {
namespace {

using namespace samples;
using testing::ThrowsMessage;

std::string TextOf(const IMultiplayerGameState& state) { return JsonMultiplayerGameState(state).ToJson(); }

RoomFromCorvelConnector RoomOf(const Json& room) {
  return RoomFromCorvelConnector(FromText<std::shared_ptr<connector::MultiplayerRoom>>(JsonText(room)));
}

TEST(GameState, IsWrittenBackAsItCame) {
  // The values are ones that careless rewriting would change: a null time, 3.0 beside 1, Z before
  // a, an empty byteState beside a null one, and 9007199254740993, which is 2^53 + 1 and would be
  // rounded in a double.
  const std::string text =
      R"({"gameMetadata":{"initializationUtcTimeInMilliseconds":null,"serverParameters":{"maxRounds":"6"},)"
      R"("clientParameters":{}},"dictionaryState":{"Z":1,"a":{"b":3.0}},"byteState":"",)"
      R"("commandInvocationStack":{"totalInvocations":57,"invocations":[{"command":"join_game",)"
      R"("utcTimeInMilliSeconds":1767000005000,"dictionaryPayload":{},"bytePayload":null,"participantUserId":-1}]},)"
      R"("participantStates":{"states":[{"userId":9007199254740993,"dictionaryState":null,"byteState":"Nw=="},)"
      R"({"userId":2,"dictionaryState":{"score":1},"byteState":null}]}})";
  EXPECT_EQ(TextOf(*JsonMultiplayerGameState::FromJson(text)), text);
}

TEST(GameState, NullPartsAreEmptyOnes) {
  const auto state = JsonMultiplayerGameState::FromJson(
      R"({"gameMetadata":null,"dictionaryState":null,"byteState":null,"commandInvocationStack":null,)"
      R"("participantStates":null})");
  // The two states stay null, while metadata, command stack and participants turn into empty
  // objects, and the time becomes 0.
  EXPECT_EQ(TextOf(*state),
            R"({"gameMetadata":{"initializationUtcTimeInMilliseconds":0,"serverParameters":{},"clientParameters":{}},)"
            R"("dictionaryState":null,"byteState":null,"commandInvocationStack":{"totalInvocations":0,)"
            R"("invocations":[]},"participantStates":{"states":[]}})");
}

TEST(GameState, RefusesWhatIsNone) {
  // In turn: no text, a list instead of an object, an object cut off, a list as dictionary, text
  // that isn't Base64, and two states for one user.
  for (const char* text : {"", "[]", "{", R"({"dictionaryState":[1]})", R"({"byteState":"*"})",
                           R"({"participantStates":{"states":[{"userId":1},{"userId":1}]}})"})
    EXPECT_ANY_THROW(JsonMultiplayerGameState::FromJson(text)) << text;
}

TEST(Payloads, TravelAsTextAndBase64OrAsNull) {
  CommonEngineCommandRequest command{"submit_round"};
  EXPECT_EQ(ToText(command.ToEngineCommand()),
            R"({"dictionaryPayload":null,"bytePayload":null,"command":"submit_round"})");
  command.GenericPayload.SetPayload(SubmitRoundDictionaryPayload{2, 3});
  command.Payload.SetByteArray("7");
  EXPECT_EQ(command.ToEngineCommand().genericPayload, R"({"roundIndex":2,"score":3.0})");
  EXPECT_EQ(command.ToEngineCommand().payload, "Nw==");
}

TEST(Payloads, AreConvertedOnceForEachContent) {
  DictionaryGenericPayload payload(Json{{"score", 4}});
  const DictionaryGenericPayload copy = payload;
  // Equal addresses show that a copy shares the converted record. Setting a new payload gives just
  // this object other content, and the copy keeps 4.
  EXPECT_EQ(&payload.GetPayload<LeagueScoreReport>(), &copy.GetPayload<LeagueScoreReport>());
  payload.SetPayload(LeagueScoreReport{5});
  EXPECT_EQ(payload.GetPayload<LeagueScoreReport>().Score, 5);
  EXPECT_EQ(copy.GetPayload<LeagueScoreReport>().Score, 4);
}

// Has no PayloadAttribute: on its own it is written in camel case, inside Formatted it follows the
// outer record.
struct Link {
  std::string URLValue;

  static constexpr auto Fields() { return FieldTable(Field("URLValue", &Link::URLValue)); }
};

template <NameFormatting Formatting>
struct Formatted {
  static constexpr GenericPayloadAttribute PayloadAttribute{Formatting};
  // The defaults differ from the 8 and "b" that ExpectKeys writes, so a key that isn't found on
  // the way back shows as 7 or "a".
  int UserID = 7;
  std::map<std::string, std::vector<Link>> linksByName{{"MyKey", {{"a"}}}};

  static constexpr auto Fields() {
    return FieldTable(Field("UserID", &Formatted::UserID), Field("linksByName", &Formatted::linksByName));
  }
};

template <NameFormatting Formatting>
void ExpectKeys(const std::string& text) {
  DictionaryGenericPayload payload;
  payload.SetPayload(Formatted<Formatting>{8, {{"MyKey", {{"b"}}}}});
  EXPECT_EQ(ToText(payload), text);
  EXPECT_EQ(ToText(payload.GetPayload<Formatted<Formatting>>()),
            R"({"UserID":8,"linksByName":{"MyKey":[{"URLValue":"b"}]}})");
}

TEST(Payloads, NameTheKeysOfRecordsAsTheseChooseAndLeaveThoseOfMaps) {
  ExpectKeys<NameFormatting::None>(R"({"UserID":8,"linksByName":{"MyKey":[{"URLValue":"b"}]}})");
  ExpectKeys<NameFormatting::CamelCase>(R"({"userID":8,"linksByName":{"MyKey":[{"urlValue":"b"}]}})");
  // A run of capitals counts as one word: URLValue becomes url_value, not u_r_l_value. MyKey is a
  // key of the map and stays.
  ExpectKeys<NameFormatting::SnakeCase>(R"({"user_id":8,"links_by_name":{"MyKey":[{"url_value":"b"}]}})");

  DictionaryGenericPayload payload;
  payload.SetPayload(Link{"c"});
  // 3 is no known format. The failed call leaves the payload as it was, still with the link.
  EXPECT_THAT([&] { payload.SetPayload(Formatted<NameFormatting(3)>()); },
              ThrowsMessage<std::exception>("NameFormatting 3 not found"));
  EXPECT_EQ(ToText(payload), R"({"urlValue":"c"})");
}

TEST(MultiplayerEngine, FindsTheNewestOfSeveralCommands) {
  const MultiplayerEngine engine(
      RoomOf(Room("r1", State({Invocation("join_game", 5), Invocation("resign", 6), Invocation("wave", 7)})))
          .GameState());
  // wave at 7 is newer but not asked for, so resign at 6 is the answer; with no match the result
  // is null.
  EXPECT_EQ(engine.GetLastCommandInvocation({"join_game", "resign"})->UtcTimeInMilliSeconds, 6);
  EXPECT_FALSE(engine.GetLastCommandInvocation({"reroll"}));
}

TEST(Prediction, FollowsTheRulesOfTheGameTypeAndLeavesTheSourceAlone) {
  RegisterGameRules();
  RegisterSpareGameRules();
  const auto source = RoomOf(Room("r1", State({Invocation("join_game", 5)}, {}, {{{"userId", 8}}})));
  const std::string before = TextOf(*source.GameState());
  for (const std::string gameType : {GameType::Happenings, GameType::PartyEvent, GameType::League}) {
    MutableRoom room(source);
    const auto engine = PredictionMultiplayerEngine::CreateEngine(gameType);
    engine->InitEngine(room);
    engine->InvokeCommand({LeagueCommands::UpdateLeagueWithScore({5, 25}, Json{{"level", 2}}), 7});
    engine->InvokeCommand({{"wave"}, 7});

    // Player 8 has the first state; that of player 7, who sends the commands, is added behind it
    // at index 1. The level goes into the byte state for each game type, the score of 25 into the
    // generic state for League alone.
    const CommonParticipantState& own = room.GameState()->ParticipantStates().GetAllParticipantState().at(1);
    EXPECT_EQ(own.State.GetByteArray(), R"({"level":2})");
    EXPECT_EQ(ToText(own.GenericState), gameType == GameType::League ? R"({"score":25})" : "null");
    const CommandInvocationStack& history = room.GameState()->CommandInvocationStack();
    EXPECT_EQ(history.TotalInvocations(), 2);
    EXPECT_EQ(history.GetLastInvocation({"wave", "resign"}).InvokerUserId, 7);
  }
  EXPECT_EQ(TextOf(*source.GameState()), before);
}

TEST(Rooms, ListEachPlayerOnceAndShareEqualStates) {
  Json record = Room("r1", State(), {7, 8});
  record["participantHistory"] = {Participant(8), Participant(9)};
  const auto room = RoomOf(record), twin = RoomOf(record);
  // Player 8 is both present and in the history but counts once: 7, 8 and 9 make three.
  ASSERT_EQ(room.AllParticipants().size(), 3u);
  EXPECT_EQ(room.AllParticipants().back().Username, "player9");
  EXPECT_TRUE(RoomUtils::IsDeepEqual(room, twin));
  EXPECT_FALSE(RoomUtils::IsDeepEqual(room, MutableRoom(room)));
}

TEST(CorvelResult, GivesItsValueOnlyAfterTheCheck) {
  const auto good = CorvelResult<int>::CreateWithResult(3);
  // Result throws until the error was looked at, even when there is none.
  EXPECT_THAT([&] { good.Result(); }, ThrowsMessage<std::exception>("error not checked"));
  EXPECT_EQ(good.ThrowExceptionIfError("join").Result(), 3);

  // Select changes the type of the value and passes the error through.
  const auto bad = CorvelResult<int>::CreateWithError("timeout").Select([](int) { return std::string(); });
  EXPECT_THAT([&] { bad.ThrowExceptionIfError("join"); },
              ThrowsMessage<std::exception>("mark=join failed with error timeout"));
  EXPECT_FALSE(bad.GetError<connector::ServerError>());
}

}  // namespace
}  // namespace vexmo::multiplayer
