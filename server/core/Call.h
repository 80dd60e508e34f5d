#pragma once

#include <chrono>
#include <compare>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "server/core/Chance.h"
#include "server/core/Database.h"

namespace vexmo::server {

// A request or a job on its way. They run one at a time, each in a transaction of its own. They run beside the game
// where both are one process, so they use this and the database in place of the game's clock, log and chance.
struct Call {
  Database& database;
  int64_t userId;  // whose session it is; 0 before a login and in a job
  int64_t now;     // milliseconds on the server's clock
  Chance& chance;
  std::string address;  // the server's own, such as "http://127.0.0.1:8371/"

  // The new session of a login answer.
  std::string StartSession(int64_t userId);
  // Tells the player's devices that what lies under this path has changed, once the answer is safe. The one that asks
  // is told only what its answer doesn't say.
  void Notify(int64_t userId, std::string observablePath, bool isInAnswer = true) {
    notices.insert({userId, std::move(observablePath), isInAnswer && userId == this->userId ? device : ""});
  }

  // A kind of job is due once for each subject: this takes the place of an earlier time.
  void Schedule(std::string_view kind, std::string_view subject, std::chrono::milliseconds after);
  void Cancel(std::string_view kind, std::string_view subject);
  bool IsScheduled(std::string_view kind, std::string_view subject);

  std::string device = {};  // the one that asks; none in a job
  size_t rowsAsked = 0;     // of leaderboards, of which one request may name many
  struct Notice {
    int64_t userId;
    std::string observablePath, exceptDevice;

    friend auto operator<=>(const Notice&, const Notice&) = default;
  };
  std::set<Notice> notices = {};
};

// While it lives, the call is another player's: a synthesised one's, or that of a test's second player.
class ActingAs {
 public:
  ActingAs(Call& call, int64_t userId) : _call(call), _before(std::exchange(call.userId, userId)) {}
  ActingAs(const ActingAs&) = delete;
  ~ActingAs() { _call.userId = _before; }

 private:
  Call& _call;
  int64_t _before;
};

}  // namespace vexmo::server
