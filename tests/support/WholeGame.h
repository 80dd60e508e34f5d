#pragma once

#include <functional>
#include <string>

#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "walks/Walk.h"

namespace vexmo::support {

// The whole game from the splash on, with its server in a thread, played by the steps of a walk:
//   WholeGame game;
//   game.Do("do begin-at-home");
//   const auto friends = Await(game, module.RequestFriends());
class WholeGame {
 public:
  explicit WholeGame(const Json& serverSettings = Json::object());
  ~WholeGame();

  // One step or several lines. Throws where a walk would fail, but errors in the log are the test's own business.
  void Do(const std::string& steps) { walk.Do(steps); }
  // False after a minute of the game's time.
  bool RunUntil(const std::function<bool()>& isSo) { return walk.WaitUntil(isSo, 60); }
  void Pass(double seconds) { walk.PassTime(seconds); }
  bool Shows(const std::string& text) const { return walks::Target{text, true}.Find(); }
  int64_t UserId() const;

  server::Server server;
  walks::Walk walk{std::filesystem::current_path()};
};

}  // namespace vexmo::support
