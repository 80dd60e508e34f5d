#pragma once

#include <atomic>
#include <condition_variable>
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "engine/data/Secrets.h"
#include "server/core/Handlers.h"
#include "server/core/Jobs.h"
#include "server/core/Pushes.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace vexmo::server {

struct ServerOptions {
  std::filesystem::path folder;    // of its database
  int port = 0;                    // 0: the one that it had, or any free one
  Json settings = Json::object();  // in place of those in server/data/settings.json
  // For tests and walks: nothing happens by itself, jobs wait for ShiftClock or Hurry, and "steer" takes posted words.
  bool isSteered = true;
};

// The game server, for this machine only. It serves from its making to its end, on threads of its own.
class Server {
 public:
  explicit Server(const ServerOptions& options);
  ~Server();

  std::string ApiUrl() const;
  int Port() const { return _port; }

  void ShiftClock(int64_t milliseconds);   // and does the jobs that are due then
  void HoldClockAt(int64_t milliseconds);  // the same, but it then stands still until it is moved again
  int64_t Now() const;                     // milliseconds

  // Does the jobs whose kind begins so now, whenever they are due: Hurry("opponents/") lets them all move once.
  void Hurry(const std::string& kindPrefix);
  void Seed(uint64_t seed);
  // The steps of a walk: "clock SECONDS", "time MILLISECONDS", "hurry KIND", "seed NUMBER", and "do NAME WORDS…" for
  // Handlers::Steering.
  void Steer(const std::vector<std::string>& words);

  // As if this player had asked for it: in a transaction, and with pushes after it.
  void WithCall(int64_t userId, const std::function<void(Call&)>& act);
  // As if a request had changed something for this player.
  void Notify(int64_t userId, const std::string& observablePath);

  // Looks into the database or changes it between two requests.
  template <class Use>
  auto WithDatabase(Use use) {
    const std::lock_guard lock(_lock);
    return use(_database);
  }

 private:
  struct Reply {
    int status;
    std::string json = {};  // none: the status alone
  };

  void AddRoutes(bool isSteered);
  void Bind(const std::filesystem::path& folder);
  void ServeApi(const httplib::Request& request, httplib::Response& response);
  void ServePushes(const httplib::Request& request, httplib::Response& response);
  void ServeRoute(const Handlers::Route& route, const httplib::Request& request, httplib::Response& response);
  void ServeSteering(const httplib::Request& request, httplib::Response& response);
  void DoJobsUntilEnd();

  Call NewCall(int64_t userId);
  void InTransaction(int64_t userId, const std::function<void(Call&)>& act);
  Reply Answer(const std::string& path, const Json& request);
  Reply Refuse(const connector::ServerError& refusal) const;
  void NotifyDevices(const Call::Notice& notice);
  std::optional<std::string> KnownAnswer(const std::string& requestId, int64_t userId);
  void KeepAnswer(const std::string& requestId, const Call& call, const std::string& answer);
  std::string KeyOfAnswer(const std::string& requestId) const;
  void Admit(const Json& request, Call& call);
  bool IsSigned(const std::string& path, const Json& request) const;

  const Secrets _secrets;
  Database _database;
  Handlers _handlers;
  Jobs _jobs;
  Chance _chance;
  Pushes _pushes;
  std::mutex _lock;  // of the database
  std::atomic<int64_t> _clockShift = 0;
  std::atomic<int64_t> _heldClock = 0;  // 0 while it runs
  int _port;
  std::unique_ptr<httplib::Server> _http;
  int _listener = -1;
  std::thread _thread, _jobThread;
  std::condition_variable _end;
  bool _isEnding = false;
};

}  // namespace vexmo::server
