// vexmo [--server ADDRESS] and the options of app::Run
//   --server http://127.0.0.1:8371/api/   the game server in place of the configured one; `own` starts one for this run
// A walk plays with a server and a data folder of its own.
#include <cstdlib>
#include <optional>

#include "app/LocalServer.h"
#include "app/Neighbours.h"
#include "app/Program.h"
#include "app/walk/Walk.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"

namespace {

// Removes the option and answers its value.
std::string Take(std::vector<char*>& arguments, std::string_view option) {
  const auto found = std::find(arguments.begin(), arguments.end(), option);
  if (found == arguments.end() || found + 1 == arguments.end()) return {};
  const std::string value = found[1];
  arguments.erase(found, found + 2);
  return value;
}

class FreshFolder {
 public:
  FreshFolder() {
    std::string name = std::filesystem::temp_directory_path() / "vexmo-walk-XXXXXX";
    _folder = mkdtemp(name.data());
    setenv("VEXMO_DATA", (_folder / "data").c_str(), true);
    setenv("VEXMO_CACHE", (_folder / "cache").c_str(), true);
    setenv("VEXMO_SECRETS", (_folder / "secrets.json").c_str(), true);
  }
  ~FreshFolder() { std::filesystem::remove_all(_folder); }

 private:
  std::filesystem::path _folder;
};

void HandToWalk(vexmo::app::LocalServer& server, vexmo::app::Walk& walk) {
  using vexmo::app::Step;
  walk.SteerServer = [&server](const std::vector<std::string>& words) { server.Steer(words); };
  server.Steer({"seed", "1"});
  const auto teach = [&](const std::string& beginning, std::function<void(const Step&)> deed) {
    walk.Teach(beginning, [&server, &walk, deed](const Step& step) {
      deed(step);
      walk.IsServerFrozen = server.IsFrozen();
    });
  };
  teach("server stop", [&server](const Step&) { server.Stop(); });
  teach("server start", [&server](const Step& step) { server.Start(step.words.size() > 2 ? step.Word(2) : "{}"); });
  teach("server freeze", [&server](const Step&) { server.Freeze(true); });
  teach("server thaw", [&server](const Step&) { server.Freeze(false); });
}

}  // namespace

int main(int count, char** arguments) {
  using namespace vexmo;
  std::vector<char*> options(arguments, arguments + count);
  std::string address = Take(options, "--server");
  const bool isWalk = std::find(options.begin(), options.end(), std::string_view("--walk")) != options.end();

  std::optional<FreshFolder> folder;
  if (isWalk) folder.emplace();
  std::optional<app::LocalServer> server;
  try {
    if (address == "own" || (isWalk && address.empty())) address = server.emplace(isWalk).ApiUrl();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  const auto prepare = [&] {
    if (!address.empty()) backend::VantorConfig::Instance().UseServer(address);
    app::FillSeams();
  };
  const auto teach = [&](app::Walk& walk) {
    if (server) HandToWalk(*server, walk);
  };
  return app::Run(int(options.size()), options.data(), "BaseSplashScene", prepare, teach);
}
