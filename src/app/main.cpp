/*
 * Starts the game for ordinary play, for a walk in a throwaway folder or for a second player
 * beside a running game. Play settles the walk's folder first, then the lock shared through it,
 * then a second player's own folder and lock, and the server last, since each step reads the
 * folders or options left by the one before. Run is handed callbacks that apply the server's
 * address and prepare the walk. A standard exception on the way ends in main as one line on stderr
 * and exit code 1.
 */
#include <cstdlib>
#include <optional>

#include "app/LocalServer.h"
#include "app/Neighbours.h"
#include "app/Program.h"
#include "backend/VantorConfig.h"
#include "engine/data/FileLock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "walks/OtherPhone.h"
#include "walks/Walk.h"
#include "walks/WalkStart.h"

namespace vexmo::app {

namespace {

using std::filesystem::path;

// Also in the environment, which outlives a restart within a walk and reaches the server.
void UseFolders(const path& data, const path& cache) {
  setenv("VEXMO_DATA", data.c_str(), true);
  setenv("VEXMO_CACHE", cache.c_str(), true);
  Folders::UseData(data);
  Folders::UseCache(cache);
}

class FreshFolder {
 public:
  FreshFolder() {
    std::string name = std::filesystem::temp_directory_path() / "vexmo-walk-XXXXXX";
    // mkdtemp overwrites the six X in place, so the name is the real folder's only after this
    // call.
    if (!mkdtemp(name.data())) throw std::runtime_error("The folder " + name + " can't be made.");
    _folder = name;
    UseFolders(_folder / "data", _folder / "cache");
    setenv("VEXMO_SECRETS", (_folder / "secrets.json").c_str(), true);
  }
  ~FreshFolder() { std::filesystem::remove_all(_folder); }

 private:
  path _folder;
};

// It shares the server and its secrets with the first phone, and nothing else. Its seat is the first that is free.
void BecomeSecondPhone(Options& options, std::optional<FileLock>& seat) {
  if (options.server == "own") {
    const auto running = LocalServer::FindRunning();
    if (!running)
      throw std::runtime_error("No game runs that " + options.player +
                               " could join: start one without --player first.");
    options.server = *running;
  }
  // The number rises before each try, so from seat 0 the files tried are seats/1, seats/2 and so
  // on. This has to precede UseFolders below: the seats are compared in the first phone's folder,
  // not in the player's own.
  do seat.emplace(Folders::Data() / "seats" / std::to_string(++options.seat));
  while (!seat->Take());
  setenv("VEXMO_SECRETS", (Folders::Data() / "secrets.json").c_str(), false);
  const path own = path("players") / Files::EscapeName(options.player);
  UseFolders(Folders::Data() / own, Folders::Cache() / own);
}

void HandToWalk(LocalServer& server, walks::Walk& walk) {
  walk.Time.Set(walks::WalkStart());
  walk.SteerServer = [&server](const std::vector<std::string>& words) { server.Steer(words); };
  server.Steer({"seed", "1"});
  // Reads the frozen state anew after each deed, so that the walk's copy follows the server. The
  // deed is captured by value because it runs long after this call has returned.
  const auto teach = [&](const std::string& beginning, std::function<void(const walks::Step&)> deed) {
    walk.Teach(beginning, [&server, &walk, deed](const walks::Step& step) {
      deed(step);
      walk.IsServerFrozen = server.IsFrozen();
    });
  };
  teach("server stop", [&server](const walks::Step&) { server.Stop(); });
  teach("server start",
        [&server](const walks::Step& step) { server.Start(step.words.size() > 2 ? step.Word(2) : "{}"); });
  teach("server freeze", [&server](const walks::Step&) { server.Freeze(true); });
  teach("server thaw", [&server](const walks::Step&) { server.Freeze(false); });
}

int Play(Options options) {
  const bool isWalk = !options.walk.empty(), isSecondPhone = !options.player.empty();
  // Declared first and so destroyed last: the locks and the server are gone before the folder they
  // use is removed.
  std::optional<FreshFolder> folder;
  if (isWalk && !isSecondPhone) folder.emplace();
  const bool isConfigured = !backend::VantorConfig::Instance().GetApiUrlOverride().empty();
  if (options.server.empty() && (isWalk || isSecondPhone || !isConfigured)) options.server = "own";
  std::optional<FileLock> games;  // shared by all of this machine, so that their server can end with the last
  // Has to come before BecomeSecondPhone, which replaces "own" by an address and moves
  // Folders::Data() to the player's folder, where this lock would no longer be the shared one.
  if (options.server == "own") games.emplace(Folders::Data() / "server/games").Share();
  std::optional<FileLock> seat;
  if (isSecondPhone) BecomeSecondPhone(options, seat);
  // For a second phone this is already the player's own folder, so the lock clashes only with a
  // game under the same name.
  FileLock lock(Folders::Data() / "lock");
  if (!lock.Take()) throw std::runtime_error("The game runs already. Somebody else can join it with --player NAME.");

  std::optional<LocalServer> server;
  if (options.server == "own") options.server = isWalk ? server.emplace().ApiUrl() : LocalServer::FindOrStart();
  const auto prepare = [&] {
    if (!options.server.empty()) backend::VantorConfig::Instance().UseServer(options.server);
    FillSeams();
  };
  return Run(options, "BaseSplashScene", prepare, [&](walks::Walk& walk) {
    if (server) HandToWalk(*server, walk);
    if (options.walk == walks::OtherPhone::StepsFromInput) walk.Time.Set(walks::WalkStart());
  });
}

}  // namespace

}  // namespace vexmo::app

int main(int count, char** arguments) {
  try {
    return vexmo::app::Play(vexmo::app::Options::Read(count, arguments));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
