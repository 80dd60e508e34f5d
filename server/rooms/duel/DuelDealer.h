#pragma once

#include "server/rooms/RoomQuestions.h"
#include "server/rooms/duel/Duel.h"

namespace vexmo::server {

// Puts categories and questions into a duel.
class DuelDealer {
 public:
  explicit DuelDealer(Handlers& handlers);

  void Deal(Call& call, Room& room, const std::vector<int64_t>& players) const;
  // The rounds that nobody has seen yet are dealt anew if they hold a question that this late comer has met.
  void DealAgainFor(Call& call, Room& room, int64_t userId) const;
  // The first round is played, and so can't be dealt anew.
  static bool WouldRepeatFor(Call& call, const Room& room, int64_t userId);
  // Three other categories for the current round.
  duel::RoundData Reroll(Call& call, const Room& room) const;

 private:
  using Categories = std::vector<duel::Category>;

  Categories ShuffledWithout(Call& call, const Categories& used) const;
  void DealBehind(Room& room, std::vector<duel::RoundData> rounds, Categories categories,
                  RoomQuestions questions) const;
  duel::RoundData DealRound(const Room& room, int index, Categories& categories, RoomQuestions& questions) const;

  const QuestionPool& _pool;
  Categories _categories;  // without questions
};

}  // namespace vexmo::server
