// vexmo-server [PORT [SETTINGS]]: the game server, until it is told to end.
//   SETTINGS   a JSON object, in place of those in server/data/settings.json; a walk adds "isSteered": true
#include <signal.h>

#include <cstdio>

#include "engine/Engine.h"
#include "engine/core/Numbers.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"

int main(int count, char** arguments) {
  using namespace vexmo;
  constexpr int usualPort = 8371;
  signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is a failed write, not the end
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // on every thread, so that they come here
  try {
    const int port = count > 1 ? ParseInteger(arguments[1]).value_or(usualPort) : usualPort;
    const Json settings = ParseJson(count > 2 ? arguments[2] : "{}", "the settings");
    const server::Server server({.folder = Folders::Data() / "server",
                                 .port = port,
                                 .settings = settings,
                                 .isSteered = settings.value("isSteered", false)});
    std::printf("vexmo-server listens on %s\n", server.ApiUrl().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&endings, &signal);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "vexmo-server: %s\n", error.what());
    return 1;
  }
  EndProcess();
}
