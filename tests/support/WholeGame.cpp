/*
 * Sets up a game and its server in one process and starts the game as a walk does. Both clocks are
 * put at the start of a walk, and the server is seeded before the game begins.
 */
#include "tests/support/WholeGame.h"

#include "app/Neighbours.h"
#include "backend/Vantor.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "walks/WalkStart.h"

namespace vexmo::support {

namespace {
// Settings of the test are kept, except for a clock shift of its own, which is overwritten.
Json AtWalkStart(Json settings) {
  settings["clockShiftMilliseconds"] = walks::ShiftToWalkStart();
  return settings;
}
}  // namespace

WholeGame::WholeGame(const Json& serverSettings)
    : server({.folder = Folders::Data() / "server", .settings = AtWalkStart(serverSettings)}) {
  walk.Time.Set(walks::WalkStart());
  server.Seed(1);
  walk.SteerServer = [this](const std::vector<std::string>& words) { server.Steer(words); };
  // The server's address is set before the splash scene loads, so that nothing in the scene can
  // ask elsewhere first.
  walk.OnEveryStart([this] {
    Screen::Open({"test", 270, 480, true});
    backend::VantorConfig::Instance().UseServer(server.ApiUrl());
    app::FillSeams();
    Scenes::Load("BaseSplashScene");
  });
  walk.StartGame();
}

// The body runs before the members are destroyed, so the game ends while its server still exists.
WholeGame::~WholeGame() { EndProcess(); }

int64_t WholeGame::UserId() const { return backend::Vantor::Instance()->QueueExecutor().UserId; }

}  // namespace vexmo::support
