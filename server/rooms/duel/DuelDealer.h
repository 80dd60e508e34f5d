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
  // Three other categories for the current round.
  Json Reroll(Call& call, const Room& room) const;

 private:
  struct Category {
    int id = 0;
    std::string name, color;

    static constexpr auto Fields() {
      return FieldTable(Field("id", &Category::id), Field("name", &Category::name), Field("color", &Category::color));
    }
  };

  std::vector<Category> ShuffledWithout(Call& call, const std::vector<int>& ids) const;
  void DealBehind(Room& room, Json rounds, std::vector<Category> categories, RoomQuestions questions) const;
  Json DealRound(const Room& room, int index, std::vector<Category>& categories, RoomQuestions& questions) const;

  const QuestionPool& _pool;
  std::vector<Category> _categories;
};

}  // namespace vexmo::server
