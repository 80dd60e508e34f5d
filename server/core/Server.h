#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "engine/data/Secrets.h"
#include "server/core/Handlers.h"
#include "server/core/Pushes.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace vexmo::server {

struct ServerOptions {
  std::filesystem::path folder;    // of its database
  int port = 0;                    // 0: any free one
  Json settings = Json::object();  // in place of those in server/data/settings.json
};

// The game server, for this machine only. It serves from its making to its end, on threads of its own.
class Server {
 public:
  explicit Server(const ServerOptions& options);
  ~Server();

  std::string ApiUrl() const;
  int Port() const { return _port; }

  void ShiftClock(int64_t milliseconds) { _clockShift += milliseconds; }
  int64_t Now() const;  // milliseconds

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

  void Listen();
  void ServeApi(const httplib::Request& request, httplib::Response& response);
  void ServePushes(const httplib::Request& request, httplib::Response& response);
  void ServeUpload(const httplib::Request& request, httplib::Response& response);
  void ServeImage(const httplib::Request& request, httplib::Response& response);

  Reply Answer(const std::string& path, const Json& request);
  Reply Refuse(const connector::ServerError& refusal) const;
  void NotifyDevices(int64_t userId, const std::string& observablePath);
  std::optional<std::string> KnownAnswer(const std::string& requestId, int64_t userId);
  void KeepAnswer(const std::string& requestId, const Call& call, const std::string& answer);
  std::string KeyOfAnswer(const std::string& requestId) const;
  void Admit(const Json& request, Call& call);
  bool IsSigned(const std::string& path, const Json& request) const;

  const Secrets _secrets;
  Database _database;
  Handlers _handlers;
  Pushes _pushes;
  std::mutex _lock;  // of the database
  std::atomic<int64_t> _clockShift = 0;
  int64_t _clockTolerance;
  int _port;
  std::unique_ptr<httplib::Server> _http;
  std::thread _thread;
};

}  // namespace vexmo::server
