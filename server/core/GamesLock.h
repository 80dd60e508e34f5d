#pragma once

#include <filesystem>

namespace vexmo::server {

// All games of this machine hold it together, so that their server can end with the last of them.
class GamesLock {
 public:
  explicit GamesLock(const std::filesystem::path& serverFolder);  // waits for a server that is just ending
  GamesLock(const GamesLock&) = delete;
  GamesLock& operator=(const GamesLock&) = delete;
  ~GamesLock();

  // For the server: none runs. From then on a game that starts waits until this process has ended.
  static bool IsLastGameGone(const std::filesystem::path& serverFolder);

 private:
  int _file;
};

}  // namespace vexmo::server
