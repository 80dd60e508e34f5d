#pragma once

#include <filesystem>
#include <string>

namespace vexmo {

// Keeps a folder for one process, until this object or the process ends.
class FolderLock {
 public:
  // Makes the folder. Throws an error for the user to read when it can't be written, or `taken` when another has it.
  FolderLock(const std::filesystem::path& folder, const std::string& taken);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

  static bool IsHeld(const std::filesystem::path& folder);

 private:
  int _file;
};

}  // namespace vexmo
