// The server's side of the game types that no mode plays, for the tests of their backends.
//
//   game type              matchmaker template             room template
//   event_multiplayer      event_matchmaker
//   leagues                league_matchmaker
//   round_based            round_based_matchmaker          round_based_template     three rounds
//   recorded_round_based   bucketed_quality_matchmaker                              three rounds
//
// An event ends a day after its room was opened, and finishes a day later.
#include "multiplayer/rules/GameTypes.h"
#include "multiplayer/spare/LeagueRules.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"
#include "server/core/Limits.h"
#include "server/rooms/events/EventGame.h"

namespace vexmo::server {
namespace {

using namespace multiplayer;
using enum Seat::Role;

// Times here are in milliseconds, to match call.now.
constexpr int64_t Day = 24 * 3600 * 1000;
// This is a count, so round indices run from 0 to 2.
constexpr int MaxRounds = 3;

// One class serves both the event and the league: the game type it is built with goes to OpenEvent
// and decides whether Apply rewrites the payload.
class PlainEvent : public EventGame {
 public:
  explicit PlainEvent(std::string gameType) : _gameType(std::move(gameType)) {}

  Room Open(Call& call, const Parameters& parameters, const std::vector<int64_t>&) override {
    return OpenEvent(call, _gameType, _gameType, parameters, {call.now, call.now + Day, call.now + 2 * Day});
  }
  // A league command arrives as a LeagueScoreUpdate but is passed on as a LeagueScoreReport that
  // carries just its TotalScore. The work is done on a copy because the command sent is const.
  void Apply(Call& call, Room& room, const Invocation& sent) override {
    Invocation command = sent;
    if (_gameType == GameType::League)
      command.payload = ToJson(LeagueScoreReport{sent.Payload<LeagueScoreUpdate>().TotalScore});
    EventGame::Apply(call, room, command);
  }

 private:
  std::string EventIdOf(const Parameters& parameters) const override { return TextOf(parameters, "eventId"); }
  size_t MostPlayers(const Room& room) const override {
    // An event opened without maxParticipants holds two players.
    return size_t(NumberOf(room.State().clientParameters, "maxParticipants", 2));
  }

  std::string _gameType;
};

// The flag separates two variants: a live game needs an opponent, while a recorded one goes on
// with a single player and is never matched into an existing room.
class RoundBasedGame : public Game {
 public:
  explicit RoundBasedGame(bool isRecorded) : _isRecorded(isRecorded) {}

  std::string Type() const { return _isRecorded ? "recorded_round_based" : "round_based"; }

  Room Open(Call& call, const Parameters& parameters, const std::vector<int64_t>&) override {
    Room room = Room::Create(call, Type() + "_template", Type(), parameters);
    // FindMatch builds its search key from the same two parts, so both places must change together
    // or waiting rooms are no longer found.
    room.pool = Type() + TextOf(parameters, "poolId");
    room.SetServerParameter("maxRounds", std::to_string(MaxRounds));
    room.SetShared(ToJson(RoundBasedDictionaryState{call.now + Day, 0}));
    return room;
  }

  // Looks for the open room with the lowest id in which exactly one other person sits. With one
  // seat per group, user in the having clause is that person, so callers are not matched with
  // themselves.
  std::optional<Room> FindMatch(Call& call, const Parameters& parameters) override {
    const auto number = call.database.Value<int64_t>(
        "select id from rooms join seats on room = id where pool = ? and status = ? group by id "
        "having count(*) = 1 and user != ? order by id",
        Type() + TextOf(parameters, "poolId"), RoomStatus::Open, call.userId);
    // With no value returned for a recorded game, the player gets no shared room even if one is
    // waiting.
    if (!number || _isRecorded) return std::nullopt;
    return Room::Load(call, *number);
  }

  void Apply(Call& call, Room& room, const Invocation& command) override {
    // Someone who declines has not taken their seat yet, so that command is let through without
    // one.
    Require(room.Has(call.userId, Seated) || command.command == "decline_game", "join the room first");
    // End states are set after the last round, so they must still be accepted in a finished room.
    Require(room.status != RoomStatus::Finished || command.command == "set_player_end_state", "the game is over");
    room.Append(command);
    if (command.command == "join_game") room.SetPlayerState({call.userId, nullptr, command.bytes});
  }

  // A round is over when all who are still in have played it.
  void Settle(Call& call, Room& room) override {
    // Rounds are recounted from the history on each call, so there is no separate counter to keep
    // in step. Players who are gone get no entry, and their rounds are not counted.
    std::map<int64_t, int> played;
    for (const Seat& seat : room.seats)
      if (seat.role != Gone) played[seat.userId] = 0;
    bool hasLostPlayer = played.size() < room.seats.size();
    for (const Invocation& each : room.State().history) {
      if (each.command == "submit_round" && played.contains(each.userId)) ++played[each.userId];
      // Erasing the player also makes the contains check above skip any later rounds of theirs.
      if (each.command == "resign") hasLostPlayer |= played.erase(each.userId) > 0;
    }
    // A lone player whose opponent left ends the game, whereas a lone player who has not met
    // anyone yet falls through to the waiting case below. The empty check also protects
    // min_element, whose result is dereferenced.
    if (played.empty() || (hasLostPlayer && played.size() < 2)) return room.SetStatus(RoomStatus::Finished);
    if (played.size() < 2 && !_isRecorded) return;

    // The slowest player decides: with two rounds played by one and one by the other, over is 1
    // and the round at index 1 is current. After three each, a live room stays at index 2 while a
    // recorded one moves to 3.
    const int over = std::ranges::min_element(played, {}, [](const auto& each) { return each.second; })->second;
    const int round = _isRecorded ? over : std::min(over, MaxRounds - 1);
    // Writing just on a change keeps the deadline of a running round, since each write sets it to
    // a day from now.
    if (room.State().dictionary.at("currentRoundIndex") != round)
      room.SetShared(ToJson(RoundBasedDictionaryState{call.now + Day, round}));
    if (over >= MaxRounds) room.SetStatus(RoomStatus::Finished);
  }

 private:
  bool _isRecorded;
};

struct OtherGames {
  // The four games are declared below but are initialised before this body runs, so Type() can be
  // called on them here.
  explicit OtherGames(Handlers& handlers) {
    Lobby& lobby = handlers.Shared<Lobby>();
    lobby.Offer(event, {GameType::MultiplayerEvent}, "", "event_matchmaker");
    lobby.Offer(league, {GameType::League}, "", "league_matchmaker");
    lobby.Offer(live, {live.Type()}, "round_based_template", "round_based_matchmaker");
    lobby.Offer(recorded, {recorded.Type()}, "", "bucketed_quality_matchmaker");
  }

  PlainEvent event{GameType::MultiplayerEvent}, league{GameType::League};
  RoundBasedGame live{false}, recorded{true};
};

// Nothing else names OtherGames, so this callback is what brings its four offers into being.
const Area otherGames([](Handlers& handlers) { handlers.Shared<OtherGames>(); });

}  // namespace
}  // namespace vexmo::server
