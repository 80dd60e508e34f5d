#include "engine/core/Encoding.h"
#include "server/opponents/Cast.h"
#include "server/rooms/events/HappeningGame.h"
#include "server/statistics/StatisticBoard.h"

namespace vexmo::server {
namespace {

constexpr const char* ScoreJob = "crowd/score";
constexpr size_t CrowdSize = 20;
constexpr std::chrono::minutes ScoreEvery(10);

bool IsParty(const Room& room) { return room.gameType == HappeningGame::PartyType; }

// A run of an event ends with the first mistake, and a party pays for the place in each round: twice the skill is worth
// more than twice the score. At a party most play a round or two, and a few play four times as many.
double StrengthOf(const CastMember& member, const Room& room) {
  const double form = double((member.userId * 7 + room.number * 11) % 26) / 25;
  return member.skill * member.skill * (IsParty(room) ? 1 + 3 * std::pow(form, 3) : 0.75 + form / 4);
}

// What lasts a day at most is played in one go, mostly early, so that whoever plays in the evening finds about the
// place there that the end will bring. Over several days the scores add up evenly.
double ShareDone(const CastMember& member, const Room& room, int64_t now) {
  const int64_t start = room.State().dictionary.at("startedEventAtUtc"),
                end = room.State().dictionary.at("willEndEventAtUtc");
  return std::pow(EventGame::ShareOver(room, now), std::chrono::milliseconds(end - start) <= std::chrono::hours(24)
                                                       ? member.pace
                                                       : 0.7 + 0.6 * member.pace);
}

Json StateOf(const CastMember& member, const Room& room, double strongest, int64_t now) {
  const double done = ShareDone(member, room, now);
  const double share = StrengthOf(member, room) / strongest * std::lerp(IsParty(room) ? 0.25 : 0.1, 1.0, done);
  const int score = std::max(1, int(std::lround(share * NumberOf(room.State().serverParameters, "bestScore", 0))));
  if (!IsParty(room)) return {{"Score", score}, {"Highscore", score}, {"CustomState", "{}"}, {"Claimed", false}};
  return {{"Score", score},
          {"CorrectRatio", member.skill},
          {"TimeRatio", 0.75 - member.pace / 2},
          {"Attempts", 1 + int(2 * done)},
          {"Level", 0}};
}

// A player's client writes to the board that the room names; for the crowd nobody else would.
void RankGlobally(Call& call, const Room& room, int64_t userId, int score) {
  const std::string boardId = TextOf(room.State().clientParameters, "globalLeaderboardFullId");
  if (!boardId.starts_with("Score:")) return;
  const StatisticBoard board = StatisticBoard::WithId(call, boardId, "");
  connector::UpdateStatisticEntry change;
  change.value = score;
  // Most of the cast have a face by its code alone, which a row doesn't carry otherwise.
  const auto face = call.database.Value<std::string>("select avatar_code from players where user = ?", userId);
  change.metadata = std::vector<connector::KeyValue>{{"avatarCode", face}};
  board.Change(userId, change);
}

// They come with the first person, and their scores creep up until the end, also while the server is off.
void Score(Call& call, Lobby& lobby, HappeningGame& game, Room& room) {
  const bool isOver = EventGame::ShareOver(room, call.now) >= 1;
  std::vector<CastMember> crowd = Cast(call);
  if (room.seats.size() < CrowdSize) {
    call.chance.Shuffle(crowd);
    crowd.resize(std::min(crowd.size(), CrowdSize));
  } else {
    std::erase_if(crowd, [&](const CastMember& member) { return !room.SeatOf(member.userId); });
  }
  double strongest = 0;
  for (const CastMember& member : crowd) strongest = std::max(strongest, StrengthOf(member, room));
  for (const CastMember& member : crowd) {
    const ActingAs acting(call, member.userId);
    room.Place(member.userId, Seat::Role::Seated);
    const Json standing = StateOf(member, room, strongest, call.now);
    RankGlobally(call, room, member.userId, standing.at("Score").get<int>());
    const std::string state = ToBase64(JsonText(standing));
    const auto& players = room.State().players;
    const auto known = std::ranges::find(players, member.userId, &PlayerState::userId);
    if (known == players.end() || known->bytes != state)
      game.Apply(call, room, {EventGame::UpdateState, nullptr, state});
  }
  const int64_t end = room.State().dictionary.at("willEndEventAtUtc");
  const std::chrono::milliseconds left(end - call.now);
  if (!isOver) call.Schedule(ScoreJob, room.Id(), std::min<std::chrono::milliseconds>(ScoreEvery, left));
  lobby.Commit(call, room);
}

const Area eventCrowd([](Handlers& handlers) {
  Lobby& lobby = handlers.Shared<Lobby>();
  HappeningGame& game = handlers.Shared<HappeningGame>();
  game.Populate = [&](Call& call, Room& room) { Score(call, lobby, game, room); };
  handlers.Job(ScoreJob, [&](Call& call, const std::string& roomId) {
    if (auto room = Room::Find(call, roomId)) Score(call, lobby, game, *room);
  });
});

}  // namespace
}  // namespace vexmo::server
