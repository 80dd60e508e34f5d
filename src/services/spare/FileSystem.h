/*
 * Puts an interface before the engine's file functions, so that a part can work on another
 * implementation without a change. FileSystem holds no state and passes each call straight on to
 * Files, whose failures reach the caller.
 */
#pragma once

#include "engine/data/Files.h"

namespace vexmo::services {

// Files for a part that is given its disk from outside. What fails throws.
class IFileSystem {
 public:
  // Virtual, so that an implementation can be deleted through a pointer to the interface.
  virtual ~IFileSystem() = default;
  virtual void CreateDirectory(const std::filesystem::path& path) = 0;
  virtual std::vector<std::filesystem::path> GetFiles(const std::filesystem::path& path,
                                                      const std::string& searchPattern, bool withSubfolders) = 0;
  virtual void FileDelete(const std::filesystem::path& path) = 0;
  // The string is a container of raw bytes: it may hold zero bytes, so go by its size, not by a
  // terminator.
  virtual std::string ReadAllBytesFromFile(const std::filesystem::path& path) = 0;
  virtual void WriteAllBytesToFile(const std::filesystem::path& path, std::string_view bytes) = 0;
};

class FileSystem : public IFileSystem {
 public:
  void CreateDirectory(const std::filesystem::path& path) override { Files::CreateFolder(path); }
  std::vector<std::filesystem::path> GetFiles(const std::filesystem::path& path, const std::string& searchPattern,
                                              bool withSubfolders) override {
    return Files::List(path, searchPattern, withSubfolders);
  }
  void FileDelete(const std::filesystem::path& path) override { Files::Delete(path); }
  std::string ReadAllBytesFromFile(const std::filesystem::path& path) override { return Files::Read(path); }
  void WriteAllBytesToFile(const std::filesystem::path& path, std::string_view bytes) override {
    Files::Write(path, bytes);
  }
};

}  // namespace vexmo::services
