/*
 * Picks questions for a room so that its players see familiar ones as late as possible. The
 * constructor merges what the players have met, have waiting or have answered. Draw() then asks
 * the pool for one question at a time, avoiding the widest set first and narrower ones after it. A
 * drawn question is stored as waiting in the room for each player, NoteMet() turns it into a met
 * one, and Release() forgets those still waiting.
 */
#include "server/rooms/RoomQuestions.h"

namespace vexmo::server {

using connector::QuestionsWithDifficulty;
using connector::QuestionWithDifficulty;

namespace {

const Area knownQuestions([](Handlers& handlers) {
  // waits_in holds the room's number while a question waits, and null once it has been met.
  handlers.Table("known_questions (user integer, question integer, waits_in integer, primary key (user, question))");
  handlers.Run("create index if not exists waiting_questions on known_questions (waits_in) where waits_in is not null");
  handlers.Table("dealt_questions (user integer, question integer, times integer, primary key (user, question))");
  // Earlier servers didn't count the answers in duels.
  handlers.Run(
      "insert or ignore into dealt_questions select user, question, 1 from known_questions where waits_in is null");
});

}  // namespace

RoomQuestions::RoomQuestions(Call& call, const QuestionPool& pool, const Room& room, std::vector<int64_t> players,
                             std::set<int> taken)
    : _call(call),
      _pool(pool),
      _room(room.number),
      _players(std::move(players)),
      _taken(taken),
      _met(taken),
      _metOrWaiting(taken) {
  // Adds up over the players: one who answered a question twice and one who did so once make 3.
  for (const int64_t userId : _players)
    for (const auto& [question, times] :
         call.database.Rows<int, int>("select question, times from dealt_questions where user = ?", userId))
      _timesDealt[question] += times;
  for (const int64_t userId : _players)
    for (const auto& [question, isMet] : call.database.Rows<int, bool>(
             "select question, waits_in is null from known_questions where user = ?", userId)) {
      _metOrWaiting.insert(question);
      if (isMet) _met.insert(question);
    }
}

std::vector<RoomQuestion> RoomQuestions::Draw(QuestionsWithDifficulty wanted, double pictureShare) {
  std::vector<RoomQuestion> drawn;
  // The count moves into the loop, and the pool is asked for one at a time. The result is shorter
  // than wanted when the texts run out.
  for (int left = std::exchange(wanted.QuestionCount, 1); left > 0; --left) {
    wanted.QuestionType = "TEXT";
    const auto text = DrawOne(wanted);
    if (!text) break;
    wanted.QuestionType = "IMAGE";
    const auto picture = _call.chance.Happens(pictureShare) ? DrawOne(wanted) : std::nullopt;
    drawn.push_back(picture ? RoomQuestion{*picture, text} : RoomQuestion{*text});
  }
  return drawn;
}

std::optional<QuestionWithDifficulty> RoomQuestions::DrawOne(const QuestionsWithDifficulty& wanted) {
  for (const std::set<int>* avoided : {&_metOrWaiting, &_met, &_taken}) {
    if (avoided == &_taken && wanted.QuestionType == "IMAGE") break;  // rather a new text than an old picture
    // Copies, so that an attempt that is turned down leaves no trace in the members.
    std::set<int> seen = *avoided;
    std::set<std::string> subjects = _subjects;
    const auto drawn = _pool.Draw(wanted, seen, subjects, _call, _timesDealt);
    if (drawn.empty() || drawn[0].Type != wanted.QuestionType) break;
    const int id = drawn[0].RevisionId;
    // Should the pool return one that was to be avoided, the next, narrower set is tried; after
    // _taken none is left and the answer is empty.
    if (avoided->contains(id)) continue;
    _subjects = std::move(subjects);
    for (std::set<int>* known : {&_metOrWaiting, &_met, &_taken}) known->insert(id);
    // A player who has met it, or has it waiting elsewhere, keeps that row, so releasing this room
    // doesn't make it new to them.
    for (const int64_t userId : _players)
      _call.database.Run("insert or ignore into known_questions values (?, ?, ?)", userId, id, _room);
    return drawn[0];
  }
  return std::nullopt;
}

// Overwrites the row of a waiting question, which takes it out of reach of Release().
void RoomQuestions::NoteMet(Call& call, int64_t userId, int question) {
  call.database.Run("insert or replace into known_questions values (?, ?, null)", userId, question);
}

void RoomQuestions::NoteDealt(Call& call, int64_t userId, int question) {
  call.database.Run("insert into dealt_questions values (?, ?, 1) on conflict do update set times = times + 1", userId,
                    question);
}

std::set<int> RoomQuestions::MetBy(Call& call, int64_t userId) {
  std::set<int> met;
  for (const auto& [question] :
       call.database.Rows<int>("select question from known_questions where user = ? and waits_in is null", userId))
    met.insert(question);
  return met;
}

void RoomQuestions::Release(Call& call, const Room& room) {
  call.database.Run("delete from known_questions where waits_in = ?", room.number);
}

}  // namespace vexmo::server
