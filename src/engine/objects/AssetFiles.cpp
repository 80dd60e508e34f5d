/*
 * Indexes the JSON assets below one folder by bare name: single files as paths that are parsed
 * anew at each Read, and table entries as content kept in memory. The constructor fills both maps,
 * and a text comes before a file of the same name.
 */
#include "engine/objects/AssetFiles.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo {

AssetFiles::AssetFiles(const std::string& folder) : _folder(folder) {
  const auto root = Folders::Assets() / folder;
  // A missing folder gives an empty set and no error.
  if (!std::filesystem::exists(root)) return;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
    if (entry.path().extension() != ".json") continue;
    // Fish.table.json has the stem Fish.table, whose own extension is .table.
    if (entry.path().stem().extension() == ".table") {
      ReadTable(entry.path());
      continue;
    }
    if (!_files.emplace(entry.path().stem(), entry.path()).second)
      throw JsonError(folder + " has two files named " + entry.path().filename().string());
  }
}

void AssetFiles::ReadTable(const std::filesystem::path& file) {
  Json shared = ParseJson(Files::Read(file), _folder + "/" + file.filename().string());
  const Json assets = shared.at("assets");
  shared.erase("assets");
  for (const auto& [name, own] : assets.items()) {
    Json content = shared;
    // The entry's own settings win over the shared ones, key by key at the top level; a nested
    // object is replaced whole.
    content.update(own);
    if (!_texts.emplace(name, std::move(content)).second) throw JsonError(_folder + " has two of the name " + name);
  }
}

std::vector<std::string> AssetFiles::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, path] : _files) names.push_back(name);
  // A name that is in both maps is listed once.
  for (const auto& [name, text] : _texts)
    if (!_files.contains(name)) names.push_back(name);
  return names;
}

Json AssetFiles::Read(const std::string& name) const {
  if (const auto text = _texts.find(name); text != _texts.end()) return text->second;
  const auto file = _files.find(name);
  if (file == _files.end()) throw JsonError("there is no " + _folder + "/" + name + ".json");
  return ParseJson(Files::Read(file->second), _folder + "/" + file->second.filename().string());
}

}  // namespace vexmo
