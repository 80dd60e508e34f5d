#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "connector/Errors.h"
#include "server/core/Caching.h"
#include "server/core/Call.h"
#include "server/core/HandWritten.h"
#include "server/core/Web.h"

namespace vexmo::server {

// What the server can do. A path, a route or a name that is taken twice ends its start with an error.
class Handlers {
 public:
  struct Handler {
    bool requiresLogin;
    std::function<std::string(const Json& request, Call& call)> answer;
  };

  using Route = std::function<WebAnswer(const WebRequest&, Call&)>;
  using Work = std::function<void(Call&, const std::string& subject)>;
  using Deed = std::function<void(Call&, const std::vector<std::string>& words)>;

  Handlers(Database& database, std::string dataFolder, Json settings)
      : _database(database), _dataFolder(std::move(dataFolder)), _settings(std::move(settings)) {}

  // The answer to a request class, made from the request and the call. To refuse, throw a connector::ServerError;
  // nothing is written then. A cacheable request is answered in full here, and the client is spared what it has.
  template <connector::IsRequest R, class Make>
  void Answer(Make make) {
    Add(R::Attribute.uri, {R::Attribute.requiresLogin, [make = std::move(make)](const Json& json, Call& call) {
                             R request;
                             FromJson(json, request);
                             typename R::Answer answer = make(static_cast<const R&>(request), call);
                             if constexpr (std::is_base_of_v<connector::CacheableRequest<typename R::Answer>, R>)
                               answer = UnlessCached(std::move(answer), request, call.userId);
                             return ToText(answer);
                           }});
  }

  // Plain HTTP that anybody may ask for. The pattern is a regular expression for what follows `call.address`.
  void Get(const std::string& pattern, Route route);
  void Post(const std::string& pattern, Route route);

  // What is done when a job of this kind, such as "duels/timeOut", falls due; see Call::Schedule.
  void Job(const std::string& kind, Work work);
  // At every start, once all tables are there.
  void OnStart(std::function<void(Call&)> work) { _starts.push_back(std::move(work)); }
  // What a test or a walk can have the server do: `server do NAME WORDS…`.
  void Steering(const std::string& name, Deed deed);

  void Table(std::string_view definition) { _database.Run("create table if not exists " + std::string(definition)); }
  // A column that databases of earlier versions lack: Column("players", "title", "text default ''").
  void Column(std::string_view table, std::string_view name, std::string_view definition);

  template <class... Values>
  void Run(std::string_view sql, const Values&... values) {
    _database.Run(sql, values...);
  }

  // The one T of this server, made from the handlers when a field first asks for it.
  template <class T>
  T& Shared() {
    std::shared_ptr<void>& object = _shared[typeid(T)];
    if (!object) object = std::make_shared<T>(*this);
    return *static_cast<T*>(object.get());
  }

  // A file of server/data, read at the start.
  template <class T>
  T DataFile(const std::string& name) const {
    return FromHand<T>(ReadDataFile(name), name);
  }
  // The texts of all files of a folder there, by their names without the ending.
  std::map<std::string, std::string> DataFiles(const std::string& folder) const;
  // A waiting time or the like, from settings.json there.
  template <class T>
  T Setting(std::string_view name, T fallback) const {
    const Json* setting = FindMember(_settings, name);
    if (!setting) return fallback;
    try {
      FromJson(*setting, fallback);
    } catch (const JsonError& error) {
      fields::RefuseMember(name, error);
    }
    return fallback;
  }

  const Handler* Find(const std::string& path) const;

 private:
  friend class Jobs;
  friend class Server;

  void Add(std::string_view path, Handler handler);
  std::string ReadDataFile(const std::string& name) const;

  Database& _database;
  std::string _dataFolder;
  Json _settings;
  std::map<std::string, Handler> _handlers;
  std::map<std::string, Route> _gets, _posts;
  std::map<std::string, Work> _jobs;
  std::map<std::string, Deed> _deeds;
  std::vector<std::function<void(Call&)>> _starts;
  std::map<std::type_index, std::shared_ptr<void>> _shared;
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
