#include "server/rooms/duel/Duel.h"

#include "server/core/Limits.h"

namespace vexmo::server {

Duel::Duel(const Room& room) : offers(room.State().dictionary.at("rounds")) {
  for (const auto& [command, payload, bytes, userId, time] : room.State().history) {
    if (command == "join_game" || command == "invite_to_game" || command == "submit_answers") lastActivity = time;
    if (command == "join_game") {
      joined.push_back(userId);
    } else if (command == "invite_to_game") {
      invitee = payload.at("invitee");
    } else if (command == "resign") {
      resigner = userId;
    } else if (command == "reroll_outcome") {
      offers.at(size_t(payload.at("roundIndex"))) = payload.at("data");
    } else if (command == "select_category") {
      rounds.push_back({userId, payload.at("categoryId")});
    } else if (command == "submit_answers") {
      int& score = rounds.at(payload.at("roundIndex")).scores[userId];
      for (const Json& answer : payload.at("answers")) score += answer.at("answer") == 0;
    }
  }
}

bool Duel::HasJoined(int64_t userId) const { return std::ranges::count(joined, userId) > 0; }

int64_t Duel::OpponentOf(int64_t userId) const {
  for (const int64_t player : joined)
    if (player != userId) return player;
  return 0;
}

int Duel::CurrentRound() const { return int(rounds.size()) - (!rounds.empty() && rounds.back().scores.size() < 2); }

// Whoever answers a round second opens the next one.
int64_t Duel::PlayerToMove() const {
  if (rounds.empty()) return invitee ? invitee : joined.empty() ? 0 : joined.front();
  if (CurrentRound() == Rounds) return 0;
  const Round& last = rounds.back();
  return last.scores.empty() ? last.opener : OpponentOf(last.opener);
}

int Duel::ScoreOf(int64_t userId) const {
  int score = 0;
  for (const Round& round : rounds)
    if (round.scores.contains(userId)) score += round.scores.at(userId);
  return score;
}

std::vector<int> Duel::CategoriesOf(int round) const {
  std::vector<int> ids;
  for (const Json& category : offers.at(size_t(round)).at("categories")) ids.push_back(category.at("id"));
  return ids;
}

const Json& Duel::QuestionsOf(int round, int categoryId) const {
  for (const Json& category : offers.at(size_t(round)).at("categories"))
    if (category.at("id") == categoryId) return category.at("questions");
  throw InvalidRequest("this category isn't offered in this round");
}

}  // namespace vexmo::server
