/*
 * Locks a folder by an flock on a descriptor of the folder itself, so no extra file is needed. The
 * lock lasts as long as the descriptor, which the object closes at its end.
 */
#include "engine/data/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/data/Files.h"

namespace vexmo {

namespace {

std::runtime_error Unwritable(const std::filesystem::path& folder, std::error_code reason) {
  return std::runtime_error(fmt::format("The folder {} can't be written: {}.", folder.string(), reason.message()));
}

}  // namespace

FolderLock::FolderLock(const std::filesystem::path& folder, const std::string& taken) {
  try {
    Files::CreateFolder(folder);
  } catch (const std::filesystem::filesystem_error& error) {
    throw Unwritable(folder, error.code());
  }
  if (access(folder.c_str(), W_OK) != 0 || (_file = open(folder.c_str(), O_DIRECTORY | O_CLOEXEC)) < 0)
    throw Unwritable(folder, {errno, std::generic_category()});
  // A file system without locks is no reason to keep the player out.
  if (flock(_file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  // The destructor doesn't run after a throwing constructor, so the descriptor is closed by hand.
  close(_file);
  throw std::runtime_error(taken);
}

FolderLock::~FolderLock() { close(_file); }

bool FolderLock::IsHeld(const std::filesystem::path& folder) {
  const int file = open(folder.c_str(), O_DIRECTORY | O_CLOEXEC);
  if (file < 0) return false;
  // A shared lock is refused while a FolderLock has its exclusive one. If it is granted, closing
  // the file gives it back at once.
  const bool isFree = flock(file, LOCK_SH | LOCK_NB) == 0;
  close(file);
  return !isFree;
}

}  // namespace vexmo
