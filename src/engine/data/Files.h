#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace vexmo {

// What fails throws std::filesystem::filesystem_error, whose text names the path.
class Files {
 public:
  static bool Exists(const std::filesystem::path& path);
  static std::string Read(const std::filesystem::path& path);

  // The whole file or nothing of it, even when the power fails; for this user only. Missing folders are created.
  static void Write(const std::filesystem::path& path, std::string_view bytes);
  // The same without waiting for the disk, which takes milliseconds: a power cut may leave the old one.
  static void WriteUnsynced(const std::filesystem::path& path, std::string_view bytes);
  // As Write, unless there is one already; true when it was written.
  static bool WriteNew(const std::filesystem::path& path, std::string_view bytes);
  static void Append(const std::filesystem::path& path, std::string_view bytes);

  static bool Delete(const std::filesystem::path& path);        // a file or a whole folder; true when there was one
  static void CreateFolder(const std::filesystem::path& path);  // with those above it
  // The files of a folder by name, without hidden ones; none when there is no such folder. In the pattern "*" stands
  // for any text.
  static std::vector<std::filesystem::path> List(const std::filesystem::path& folder, const std::string& pattern = "*",
                                                 bool withSubfolders = false);

  // Every file name that comes from outside goes through here: it stays one name inside its folder.
  static std::string EscapeName(std::string_view name);
  static std::string UnescapeName(std::string_view fileName);
};

}  // namespace vexmo
