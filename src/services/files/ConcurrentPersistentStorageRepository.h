#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace vexmo::services {

// Plain text files in one of the game's folders. What fails answers false or nothing, and is logged when asked for.
class ConcurrentPersistentStorageRepository {
 public:
  enum class FileType { Persistent, Temporal, Streaming };

  ConcurrentPersistentStorageRepository(std::filesystem::path persistentDataPath,
                                        std::filesystem::path temporaryCachePath,
                                        std::filesystem::path streamingAssetsPath);

  bool CanAccessFiles() const { return true; }
  std::filesystem::path UpdateFilename(FileType fileType, const std::string& fileName) const;

  // No folder is created on the way.
  bool SaveFile(FileType fileType, const std::string& fileName, std::string_view data, bool logExceptions) const;
  std::optional<std::string> LoadFile(FileType fileType, const std::string& fileName, bool logExceptions) const;
  // True as well when there was no such file.
  bool DeleteFile(FileType fileType, const std::string& fileName, bool logExceptions) const;
  bool HasFile(FileType fileType, const std::string& fileName, bool logExceptions) const;

 private:
  std::filesystem::path _persistentDataPath;
  std::filesystem::path _temporaryCachePath;
  std::filesystem::path _streamingAssetsPath;
};

}  // namespace vexmo::services
