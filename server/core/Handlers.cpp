/*
 * Collects what the areas of the server can do in maps by path, pattern, kind or name. Area
 * objects only note a function while the program loads; AddAll later runs these functions on a
 * Handlers, and that fills the maps.
 */
#include "server/core/Handlers.h"

#include "engine/data/Files.h"

namespace vexmo::server {

namespace {
std::vector<void (*)(Handlers&)>& Areas() {
  // Made at the first call, so an Area in another .cpp can register before the globals of this one
  // are set up.
  static std::vector<void (*)(Handlers&)> areas;
  return areas;
}

template <class T>
void AddOnce(std::map<std::string, T>& table, const std::string& name, T value) {
  if (!table.emplace(name, std::move(value)).second) throw std::logic_error("two handlers take " + name);
}
}  // namespace

Area::Area(void (*add)(Handlers&)) { Areas().push_back(add); }

void Area::AddAll(Handlers& handlers) {
  // The order among areas of different .cpp files is not fixed, so none may rely on another having
  // run.
  for (const auto add : Areas()) add(handlers);
}

void Handlers::Add(std::string_view path, Handler handler) {
  AddOnce(_handlers, std::string(path), std::move(handler));
}
void Handlers::Get(const std::string& pattern, Route route) { AddOnce(_gets, pattern, std::move(route)); }
void Handlers::Post(const std::string& pattern, Route route) { AddOnce(_posts, pattern, std::move(route)); }
void Handlers::Job(const std::string& kind, Work work) { AddOnce(_jobs, kind, std::move(work)); }
void Handlers::Steering(const std::string& name, Deed deed) { AddOnce(_deeds, name, std::move(deed)); }

void Handlers::Column(std::string_view table, std::string_view name, std::string_view definition) {
  // SQLite has no "add column if not exists", so the table is asked first and a later start
  // changes nothing.
  if (!_database.Value<int>("select 1 from pragma_table_info(?) where name = ?", table, name))
    _database.Run(fmt::format("alter table {} add column {} {}", table, name, definition));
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
