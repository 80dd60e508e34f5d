#pragma once

#include <sys/types.h>

#include <string>

namespace vexmo::app {

// The program vexmo-server beside this one, on any free port, over the same data folder. It ends with this object, and
// with the process.
class LocalServer {
 public:
  LocalServer();
  ~LocalServer();

  const std::string& ApiUrl() const { return _apiUrl; }

 private:
  pid_t _process = 0;
  std::string _apiUrl;
};

}  // namespace vexmo::app
