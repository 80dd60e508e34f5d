// What a test or a walk can have another player do, one of the cast or a person. NAME is an account's; OTHER too, and
// without it the first person is meant. They act in the newest running duel between the two.
//
//   server do invite NAME [OTHER]
//   server do wait NAME [OTHER]          one of the cast has played a first round: the next search finds that room
//   server do join NAME [OTHER]          accepts the invitation, or takes the free seat
//   server do decline NAME [OTHER]
//   server do move NAME RIGHT [OTHER]    a whole turn, with RIGHT of each round's three answers right
//   server do reroll NAME [OTHER]
//   server do resign NAME [OTHER]
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/opponents/DuelOpponents.h"

namespace vexmo::server {
namespace {

using Words = std::vector<std::string>;

int64_t PlayerNamed(Call& call, const Words& words, size_t index) {
  const auto userId = index < words.size() ? AccountNamed(call, words[index])
                                           : call.database.Value<int64_t>("select min(id) from accounts");
  Require(userId.has_value(), "there is no such player");
  return *userId;
}

// Or else one in which the other is still alone.
Room DuelWith(Call& call, int64_t other) {
  const auto number = call.database.Value<int64_t>(
      "select id from rooms join seats on room = id where game_type = ?1 and status != ?2 group by id "
      "having sum(user = ?3) and sum(user not in (?3, ?4)) = 0 order by count(*) desc, id desc",
      Duel::GameType, RoomStatus::Finished, other, call.userId);
  Require(number.has_value(), "the two have no running duel");
  return Room::Load(call, *number);
}

const Area steering([](Handlers& handlers) {
  Lobby& lobby = handlers.Shared<Lobby>();
  DuelOpponents& opponents = handlers.Shared<DuelOpponents>();
  const DuelMoves moves(handlers);
  using Act = std::function<void(Call&, int64_t other, const Words&)>;
  const auto offer = [&](const std::string& name, size_t placeOfOther, Act act) {
    handlers.Steering(name, [=](Call& call, const Words& words) {
      Require(words.size() >= placeOfOther, "words are missing");
      const ActingAs acting(call, PlayerNamed(call, words, 0));
      act(call, PlayerNamed(call, words, placeOfOther), words);
    });
  };
  const auto sitDown = [&lobby](Call& call, int64_t other) {
    Room room = DuelWith(call, other);
    Require(room.SeatOf(call.userId) || Duel(room).WaitsForOpponent(), "the first round is still to be played");
    return lobby.Enter(call, std::move(room), {{"join_game"}});
  };

  offer("invite", 1, [moves](Call& call, int64_t other, const Words&) {
    moves.Invite(call, other, DuelMoves::ParametersFor(call, other));
  });
  offer("wait", 1, [&opponents](Call& call, int64_t other, const Words&) {
    opponents.Wait(call, CastMemberOf(call, call.userId).value(), other, DuelMoves::ParametersFor(call, other));
  });
  offer("join", 1, [sitDown](Call& call, int64_t other, const Words&) { sitDown(call, other); });
  offer("decline", 1, [&lobby](Call& call, int64_t other, const Words&) {
    lobby.Decline(call, DuelWith(call, other).Id(), {{"decline_invite"}});
  });
  offer("move", 2, [moves, sitDown](Call& call, int64_t other, const Words& words) {
    int asked = 0;
    moves.Play(call, sitDown(call, other),
               [&](int) { return asked++ % Duel::QuestionsPerRound < std::stoi(words[1]); });
  });
  offer("reroll", 1, [&lobby](Call& call, int64_t other, const Words&) {
    lobby.Invoke(call, DuelWith(call, other).Id(), {{"reroll"}});
  });
  offer("resign", 1, [&lobby](Call& call, int64_t other, const Words&) {
    lobby.Invoke(call, DuelWith(call, other).Id(), {{"resign"}});
  });
});

}  // namespace
}  // namespace vexmo::server
