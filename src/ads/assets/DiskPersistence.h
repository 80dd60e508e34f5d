#pragma once

#include <filesystem>
#include <optional>
#include <regex>
#include <string>
#include <vector>

namespace vexmo::ads {

// A folder of the newest so many downloads. Each is named after the file in its address and the second at which it
// came: "banner.png@157766400". Once it stands, what fails is logged and no more.
class DiskPersistence {
 public:
  // Throws an AssetManagerException when the folder can't be made.
  DiskPersistence(std::filesystem::path folder, size_t maxFiles, const std::string& fileNamePattern);

  bool FileExists(const std::string& url) const { return Find(url).has_value(); }
  std::optional<std::string> GetBytesFromFile(const std::string& url) const;
  void SaveBytesToFile(const std::string& url, std::string_view bytes);
  void DeleteFile(const std::string& url);
  void DeleteOtherFilesThan(const std::vector<std::string>& urls);

 private:
  struct Stored {
    std::filesystem::path path;
    std::string name;
    std::optional<uint32_t> seconds;  // none for a file that isn't ours
  };

  std::string ShortenAndSanitizeFileName(const std::string& url) const;
  std::vector<Stored> List() const;
  std::optional<Stored> Find(const std::string& url) const;
  void UpdateStorage();

  std::filesystem::path _folder;
  size_t _maxFiles;
  std::regex _fileNameSearchRegex;
};

}  // namespace vexmo::ads
