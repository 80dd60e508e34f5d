#pragma once

#include <filesystem>

namespace vexmo {

// A file by which processes agree who may use something. What one takes or shares ends with this object or the process.
class FileLock {
 public:
  // Makes the file and its folder. Throws an error for the user to read when the folder can't be written.
  explicit FileLock(const std::filesystem::path& file);
  FileLock(const FileLock&) = delete;
  FileLock& operator=(const FileLock&) = delete;
  ~FileLock();

  bool Take();                  // for this one alone; false when others have it
  void Share();                 // with all who share it; waits for one who has taken it
  bool IsHeldByOthers() const;  // asking keeps nobody from it

 private:
  int _file;
};

}  // namespace vexmo
