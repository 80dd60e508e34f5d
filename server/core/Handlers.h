#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "connector/Errors.h"
#include "engine/data/Fields.h"
#include "server/core/Caching.h"
#include "server/core/Database.h"

namespace vexmo::server {

// A request on its way to an answer. Requests run one at a time, each in a transaction of its own. They run beside the
// game where both are one process, so they use this and the database in place of the game's clock, log and chance.
struct Call {
  Database& database;
  int64_t userId;  // whose session it is; 0 before a login
  int64_t now;     // milliseconds on the server's clock

  // The new session of a login answer.
  std::string StartSession(int64_t userId);
  // Tells the player's devices that what lies under this path has changed, once the answer is safe.
  void Notify(int64_t userId, std::string observablePath) { notices.emplace_back(userId, std::move(observablePath)); }

  std::vector<std::pair<int64_t, std::string>> notices = {};
};

// What the server can do, by path.
class Handlers {
 public:
  struct Handler {
    bool requiresLogin;
    std::function<std::string(const Json& request, Call& call)> answer;
  };

  Handlers(Database& database, std::string dataFolder, Json settings)
      : _database(database), _dataFolder(std::move(dataFolder)), _settings(std::move(settings)) {}

  // The answer to a request class, made from the request and the call. To refuse, throw a connector::ServerError;
  // nothing is written then. A cacheable request is answered in full here, and the client is spared what it has.
  template <connector::IsRequest R, class Make>
  void Answer(Make make) {
    _handlers[std::string(R::Attribute.uri)] = {
        R::Attribute.requiresLogin, [make = std::move(make)](const Json& json, Call& call) {
          R request;
          FromJson(json, request);
          typename R::Answer answer = make(static_cast<const R&>(request), call);
          if constexpr (std::is_base_of_v<connector::CacheableRequest<typename R::Answer>, R>)
            answer = UnlessCached(std::move(answer), request, call.userId);
          return ToText(answer);
        }};
  }

  void Table(std::string_view definition) { _database.Run("create table if not exists " + std::string(definition)); }

  template <class... Values>
  void Run(std::string_view sql, const Values&... values) {
    _database.Run(sql, values...);
  }

  // A file of server/data, read at the start.
  template <class T>
  T DataFile(const std::string& name) const {
    return FromText<T>(ReadDataFile(name), name);
  }
  // The texts of all files of a folder there, by their names without the ending.
  std::map<std::string, std::string> DataFiles(const std::string& folder) const;
  // A waiting time or the like, from settings.json there.
  template <class T>
  T Setting(std::string_view name, T fallback) const {
    if (const Json* setting = FindMember(_settings, name)) FromJson(*setting, fallback);
    return fallback;
  }

  const Handler* Find(const std::string& path) const;

 private:
  std::string ReadDataFile(const std::string& name) const;

  Database& _database;
  std::string _dataFolder;
  Json _settings;
  std::map<std::string, Handler> _handlers;
};

// One field of what the server can do. Stands in its own .cpp and is there when the server starts:
//   const Area settings([](Handlers& handlers) {
//     handlers.Table("…");
//     handlers.Answer<RequestSettings>([](const RequestSettings& request, Call& call) { return Settings(); });
//   });
struct Area {
  explicit Area(void (*add)(Handlers&));
  static void AddAll(Handlers& handlers);
};

}  // namespace vexmo::server
