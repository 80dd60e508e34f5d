#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <ctime>

#include "engine/Engine.h"
#include "engine/core/Numbers.h"
#include "engine/data/FileLock.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"

namespace {

constexpr const char* Usage = R"(Usage: vexmo-server [PORT [SETTINGS]]
Runs the game server for this machine until it is told to end.
  PORT       8371 unless another is given; 0 for the one that it had, or any free one
  SETTINGS   a JSON object, in place of those in server/data/settings.json
  --help, --version
)";

// Or, where it serves only the games of this machine, until the last of them has gone. One that starts from then on
// waits until the lock is free again.
void WaitForTheEnd(const sigset_t& endings, vexmo::FileLock& games, bool endsWithGames) {
  constexpr timespec look{.tv_sec = 1, .tv_nsec = 0};
  while (sigtimedwait(&endings, nullptr, &look) < 0)
    if (endsWithGames && !games.IsHeldByOthers() && games.Take()) return;  // held, where there are no such locks
}

// Nobody would start it again for the games that run, so it comes back after a crash, at the address that it had. This
// returns in each process that serves.
void ServeAgainAfterCrashes() {
  constexpr int secondsOfUse = 2;  // one that can't even start stays away
  for (;;) {
    const time_t start = time(nullptr);
    const pid_t server = fork();
    if (server == 0) prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (server <= 0) return;
    int status = 0;
    waitpid(server, &status, 0);
    if (!WIFSIGNALED(status) || time(nullptr) - start < secondsOfUse)
      _exit(WIFEXITED(status) ? WEXITSTATUS(status) : 1);
  }
}

int Say(int status, const char* text) {
  std::fputs(text, status == 0 ? stdout : stderr);
  return status;
}

}  // namespace

int main(int count, char** arguments) {
  using namespace vexmo;
  const std::string first = count > 1 ? arguments[1] : "8371";
  if (first == "--help") return Say(0, Usage);
  if (first == "--version") return Say(0, "vexmo-server " VEXMO_VERSION "\n");
  const int port = ParseInteger(first).value_or(-1);
  const Json settings = Json::parse(count > 2 ? arguments[2] : "{}", nullptr, false);
  if (port < 0 || port > 65535 || !settings.is_object() || count > 3) return Say(2, Usage);

  try {
    const bool endsWithGames = settings.value("endsWithGames", false);
    if (endsWithGames) ServeAgainAfterCrashes();
    signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is a failed write, not the end
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // on every thread, so that they come here
    const auto folder = Folders::Data() / "server";
    FileLock games(folder / "games"), lock(folder / "lock");  // the games' is let go last
    if (!lock.Take()) throw std::runtime_error("Another server runs on " + folder.string() + " already.");
    const server::Server server(
        {.folder = folder, .port = port, .settings = settings, .isSteered = settings.value("isSteered", false)});
    std::printf("vexmo-server listens on %s\n", server.ApiUrl().c_str());
    std::fflush(stdout);
    WaitForTheEnd(endings, games, endsWithGames);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "vexmo-server: %s\n", error.what());
    return 1;
  }
  EndProcess();
}
