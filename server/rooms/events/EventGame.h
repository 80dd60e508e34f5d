#pragma once

#include "server/rooms/Lobby.h"

namespace vexmo::server {

// Rooms of many players, each of whom keeps a state of their own there. They end and finish by the clock. A player is
// found the room of the same event again, even after leaving it.
class EventGame : public Game {
 public:
  static constexpr const char* UpdateState = "update_participant_state";

  std::optional<Room> FindMatch(Call& call, const Parameters& parameters) override;
  void Apply(Call& call, Room& room, const Invocation& command) override;
  void Settle(Call& call, Room& room) override;
  bool TakesInvitations() const override { return false; }
  bool IsPushed() const override { return false; }

  // Those that they play, or whose prize they haven't taken, by the beginning of their ids, each with the one category
  // that it was joined for, if any.
  static std::map<std::string, std::string> EventsOfCaller(Call& call);
  static double ShareOver(const Room& room, int64_t now);  // of the time from its start to its end, 0 to 1

 protected:
  struct Times {
    int64_t start, end, finish;
  };

  virtual std::string EventIdOf(const Parameters& parameters) const = 0;
  virtual size_t MostPlayers(const Room& room) const = 0;
  static std::string StateOf(const Room& room, int64_t userId);  // in base64; empty without one
  Room OpenEvent(Call& call, std::string templateName, std::string gameType, Parameters parameters, const Times& times,
                 connector::OptionalText bytes = std::nullopt) const;

 private:
  std::string PoolOf(const Parameters& parameters) const;
};

}  // namespace vexmo::server
