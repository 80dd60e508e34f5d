#pragma once

#include <sys/types.h>

#include <string>

namespace vexmo::support {

// The game server as a process of its own, over the files of this test, so that it can be killed.
class ServerProcess {
 public:
  ServerProcess() { Start(0); }
  ~ServerProcess() { Kill(); }

  const std::string& ApiUrl() const { return _apiUrl; }
  void Kill();     // at once, whatever it does
  void Restart();  // on the same port

 private:
  void Start(int port);

  pid_t _process = 0;
  int _port = 0;
  std::string _apiUrl;
};

}  // namespace vexmo::support
