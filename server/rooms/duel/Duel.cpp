/*
 * Works out where a duel stands by replaying the room's history, then answers whose turn it is,
 * which round is on and what each player has scored. A Duel is a snapshot: whoever appends to the
 * history has to construct another one to see the effect. The free functions go to the room's
 * offers and to the database instead.
 */
#include "server/rooms/duel/Duel.h"

#include "duel/turn/Payloads.h"
#include "server/core/Limits.h"

namespace vexmo::server {

Duel::Duel(const Room& room) {
  for (const Invocation& each : room.State().history) {
    if (each.command == "join_game") {
      joined.push_back(each.userId);
    } else if (each.command == "invite_to_game") {
      invitee = each.Payload<duel::InvitePayload>().Invitee;
    } else if (each.command == "submit_answers") {
      const auto answers = each.Payload<duel::SubmitAnswersPayload>();
      // The round has to be opened already: at() throws if answers stand before their category.
      rounds.at(answers.RoundIndex).scores[each.userId] = answers.GetScore();
    } else {
      if (each.command == "select_category")
        rounds.push_back({each.userId, each.Payload<duel::SelectCategoryPayload>().CategoryId});
      // Rerolls, category choices and the like skip the line below, so they don't put off the
      // time-out counted from lastActivity.
      continue;
    }
    lastActivity = each.time;
  }
}

bool Duel::HasJoined(int64_t userId) const { return std::ranges::count(joined, userId) > 0; }

int64_t Duel::OpponentOf(int64_t userId) const {
  for (const int64_t player : joined)
    if (player != userId) return player;
  return 0;
}

// The last opened round stays current until two have answered: three opened rounds give 2 with one
// score in the last, and 3 with two.
int Duel::CurrentRound() const { return int(rounds.size()) - (!rounds.empty() && rounds.back().scores.size() < 2); }

// Whoever answers a round second opens the next one.
int64_t Duel::PlayerToMove() const {
  if (rounds.empty()) return invitee ? invitee : joined.empty() ? 0 : joined.front();
  if (CurrentRound() == Rounds) return 0;
  const Round& last = rounds.back();
  // The opener answers first. With one score the opponent has to answer, and with two the same
  // opponent opens the next round.
  return last.scores.empty() ? last.opener : OpponentOf(last.opener);
}

int Duel::ScoreOf(int64_t userId) const {
  int score = 0;
  for (const Round& round : rounds)
    if (round.scores.contains(userId)) score += round.scores.at(userId);
  return score;
}

bool ArePlaying(Call& call, int64_t one, int64_t other) {
  return call.database
      .Value<int>(
          "select 1 from seats as own join seats as other using (room) join rooms on id = room "
          "where own.user = ? and other.user = ? and game_type = ? and status != ?",
          one, other, Duel::GameType, RoomStatus::Finished)
      .has_value();
}

duel::RoundData OfferOf(const Room& room, int round) {
  const Json* newest = &room.State().dictionary.at("rounds").at(size_t(round));
  for (const Invocation& each : room.State().history)
    if (each.command == "reroll_outcome" && each.payload.at("roundIndex") == round) newest = &each.payload.at("data");
  duel::RoundData offer;
  FromJson(*newest, offer);
  return offer;
}

std::vector<duel::Question> QuestionsOf(const Room& room, int round, int categoryId) {
  for (const duel::Category& category : OfferOf(room, round).Categories)
    if (category.ID == categoryId) return category.Questions;
  throw InvalidRequest("this category isn't offered in this round");
}

}  // namespace vexmo::server
