#pragma once

#include <set>

#include "server/content/QuestionPool.h"
#include "server/rooms/Room.h"

namespace vexmo::server {

struct RoomQuestion {
  connector::QuestionWithDifficulty question;
  std::optional<connector::QuestionWithDifficulty> backup;  // a text in place of a picture question
};

// Draws the questions of one room. None comes twice in it, and no two are about the same thing. While the pool has
// others, none comes that one of the players has met, nor one that waits for them in another room; of the rest, those
// come first that they have answered least often in any mode.
class RoomQuestions {
 public:
  RoomQuestions(Call& call, const QuestionPool& pool, const Room& room, std::vector<int64_t> players,
                std::set<int> taken = {});

  // `pictureShare` is from 0 to 1.
  std::vector<RoomQuestion> Draw(connector::QuestionsWithDifficulty wanted, double pictureShare);

  static void NoteMet(Call& call, int64_t userId, int question);  // in a duel
  // With each answer, in duels too: the question comes again only after all the others.
  static void NoteDealt(Call& call, int64_t userId, int question);
  static std::set<int> MetBy(Call& call, int64_t userId);
  static void Release(Call& call, const Room& room);  // what nobody has met in it waits no longer

 private:
  std::optional<connector::QuestionWithDifficulty> DrawOne(const connector::QuestionsWithDifficulty& wanted);

  Call& _call;
  const QuestionPool& _pool;
  int64_t _room;
  std::vector<int64_t> _players;
  std::set<int> _taken, _met, _metOrWaiting;  // each holds the one before it
  std::set<std::string> _subjects;
  std::map<int, int> _timesDealt;
};

}  // namespace vexmo::server
