/*
 * Tells whether any game still runs without counting them: each game holds a shared flock on one
 * file, and the server gets the exclusive one only when no shared one is left.
 */
#include "server/core/GamesLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/data/Files.h"

namespace vexmo::server {

namespace {
int Open(const std::filesystem::path& serverFolder) {
  Files::CreateFolder(serverFolder);
  // O_CLOEXEC keeps a program started from here from inheriting the descriptor, which would hold
  // the lock on.
  return open((serverFolder / "games").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
}
}  // namespace

GamesLock::GamesLock(const std::filesystem::path& serverFolder) : _file(Open(serverFolder)) { flock(_file, LOCK_SH); }
GamesLock::~GamesLock() { close(_file); }

bool GamesLock::IsLastGameGone(const std::filesystem::path& serverFolder) {
  const int file = Open(serverFolder);
  if (flock(file, LOCK_EX | LOCK_NB) == 0) return true;  // it stays open
  close(file);
  return false;
}

}  // namespace vexmo::server
