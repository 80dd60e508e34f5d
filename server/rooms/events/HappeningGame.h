#pragma once

#include "server/content/Happenings.h"
#include "server/content/QuestionPool.h"
#include "server/rooms/events/EventGame.h"

namespace vexmo::server {

// The rooms of the calendar's events, daily quizzes and parties. Those of a party hold its questions.
class HappeningGame : public EventGame {
 public:
  static constexpr const char* EventType = "happenings";
  static constexpr const char* PartyType = "question_based_event_engine";
  static constexpr const char* Matchmaker = "happenings_matchmaker_template";

  explicit HappeningGame(Handlers& handlers);

  Room Open(Call& call, const Parameters& parameters, const std::vector<int64_t>& players) override;
  std::optional<Room> FindMatch(Call& call, const Parameters& parameters) override;
  void Apply(Call& call, Room& room, const Invocation& command) override;

  std::function<void(Call&, Room&)> Populate;  // a new room, before its first person is seated

 private:
  std::string EventIdOf(const Parameters& parameters) const override;
  size_t MostPlayers(const Room&) const override { return 50; }
  std::string DealQuestions(Call& call, const Room& room, const std::vector<int64_t>& players) const;

  const Happenings& _calendar;
  const QuestionPool& _pool;
};

}  // namespace vexmo::server
