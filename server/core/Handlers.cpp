#include "server/core/Handlers.h"

#include "engine/data/Files.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

namespace {
std::vector<void (*)(Handlers&)>& Areas() {
  static std::vector<void (*)(Handlers&)> areas;
  return areas;
}
}  // namespace

Area::Area(void (*add)(Handlers&)) { Areas().push_back(add); }

void Area::AddAll(Handlers& handlers) {
  for (const auto add : Areas()) add(handlers);
}

// Whoever reads the file of the database finds no session to use.
std::string Call::StartSession(int64_t userId) {
  const std::string session = NewToken();
  database.Run("insert into sessions (hash, user, since) values (?, ?, ?)", HashOf(session), userId, now);
  return session;
}

const Handlers::Handler* Handlers::Find(const std::string& path) const {
  const auto found = _handlers.find(path);
  return found == _handlers.end() ? nullptr : &found->second;
}

std::map<std::string, std::string> Handlers::DataFiles(const std::string& folder) const {
  std::map<std::string, std::string> texts;
  for (const auto& file : std::filesystem::directory_iterator(std::filesystem::path(_dataFolder) / folder))
    texts[file.path().stem()] = Files::Read(file.path());
  return texts;
}

std::string Handlers::ReadDataFile(const std::string& name) const {
  return Files::Read(std::filesystem::path(_dataFolder) / name);
}

}  // namespace vexmo::server
