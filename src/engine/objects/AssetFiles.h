#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace vexmo {

// The JSON files of one assets folder, found by name in any of its sub-folders. A file NAME.table.json holds many small
// ones: {"type": "...", "assets": {"One": {...}, "Two": {...}}}, each with what stands beside "assets" as well.
class AssetFiles {
 public:
  explicit AssetFiles(const std::string& folder);

  bool Has(const std::string& name) const { return _files.contains(name) || _texts.contains(name); }
  std::vector<std::string> Names() const;
  Json Read(const std::string& name) const;
  // Stands for a file of that name: tests and tools show things that lie nowhere.
  void Add(const std::string& name, Json content) { _texts[name] = std::move(content); }

 private:
  void ReadTable(const std::filesystem::path& file);

  std::string _folder;
  std::map<std::string, std::filesystem::path> _files;
  std::map<std::string, Json> _texts;
};

}  // namespace vexmo
