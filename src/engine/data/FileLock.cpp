/*
 * Keeps one descriptor open on a lock file and puts locks of the open file description on it. Two
 * objects on the same file therefore exclude each other even within one process, and closing the
 * descriptor gives the lock back.
 */
#include "engine/data/FileLock.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/data/Files.h"

namespace vexmo {

namespace {

std::runtime_error Unwritable(const std::filesystem::path& folder, std::error_code reason) {
  return std::runtime_error(fmt::format("The folder {} can't be written: {}.", folder.string(), reason.message()));
}

// Start and length stay zero, which covers the whole file however long it is.
struct flock Whole(int kind) {
  struct flock lock {};
  lock.l_type = static_cast<short>(kind);
  lock.l_whence = SEEK_SET;
  return lock;
}

}  // namespace

FileLock::FileLock(const std::filesystem::path& file) {
  const std::filesystem::path folder = file.parent_path();
  try {
    Files::CreateFolder(folder);
  } catch (const std::filesystem::filesystem_error& error) {
    throw Unwritable(folder, error.code());
  }
  if (access(folder.c_str(), W_OK) != 0 ||
      (_file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR)) < 0)
    throw Unwritable(folder, {errno, std::generic_category()});
}

FileLock::~FileLock() { close(_file); }

// A file system without locks is no reason to keep the player out.
bool FileLock::Take() {
  const struct flock lock = Whole(F_WRLCK);
  // Only these two errors mean that another has it.
  return fcntl(_file, F_OFD_SETLK, &lock) == 0 || (errno != EAGAIN && errno != EACCES);
}

void FileLock::Share() {
  const struct flock lock = Whole(F_RDLCK);
  while (fcntl(_file, F_OFD_SETLKW, &lock) != 0 && errno == EINTR) {
  }
}

bool FileLock::IsHeldByOthers() const {
  struct flock lock = Whole(F_WRLCK);
  // The query overwrites `lock` with one that is in the way, if any. Asking for a write lock finds
  // shared holders too.
  return fcntl(_file, F_OFD_GETLK, &lock) != 0 || lock.l_type != F_UNLCK;
}

}  // namespace vexmo
