#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace vexmo::app {

// The program vexmo-server beside this one, on the port that it had or any free one, over the same data folder. It ends
// with this object, and with the process. It is steered, as by a walk, and does nothing by itself.
class LocalServer {
 public:
  explicit LocalServer(const std::string& settings = "{}");
  LocalServer(const LocalServer&) = delete;
  LocalServer& operator=(const LocalServer&) = delete;
  ~LocalServer();

  // The API of the server that another process runs over this data folder.
  static std::optional<std::string> FindRunning();
  // That, or of a new one for all games of this machine. It goes on without this process, and ends with the last game
  // that shares the lock "games".
  static std::string FindOrStart();

  std::string ApiUrl() const { return AddressAt(_port) + "api/"; }

  // Again and at the same address. The settings are a JSON object, in place of those in its file.
  void Start(const std::string& settings = "{}");
  void Stop();
  void Kill();  // at once, whatever it does
  // Frozen, it takes requests and answers none until it thaws.
  void Freeze(bool isFrozen);
  bool IsFrozen() const { return _isFrozen; }
  void Steer(const std::vector<std::string>& words);  // as server::Server::Steer; done when it returns

 private:
  static std::string AddressAt(int port) { return "http://127.0.0.1:" + std::to_string(port) + "/"; }
  static pid_t Launch(int port, const Json& settings, bool endsWithThis);
  bool ReservePort(int wanted);

  int64_t _clockShift;
  int _reservation = -1;
  int _port = 0;
  pid_t _process = 0;
  bool _isFrozen = false;
};

}  // namespace vexmo::app
