#include "connector/FileOnlyPersistence.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "connector/FileJournal.h"
#include "engine/core/Encoding.h"
#include "engine/data/Cipher.h"
#include "engine/data/Files.h"
#include "engine/data/Secrets.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

FileOnlyPersistence::FileOnlyPersistence(std::filesystem::path folder, std::string sharedKey)
    : _folder(std::move(folder)), _key(std::move(sharedKey)), _vector(FromHex(Secrets::Get().fileVector)) {
  FileJournal::Instance();  // finishes what the last run began
  try {
    Files::CreateFolder(_folder);
    // A write that the last run didn't finish: no list shows it, so nothing else would ever remove it.
    for (const auto& unfinished : Files::List(_folder, ".new-*")) Files::Delete(unfinished);
  } catch (const std::exception& error) {  // the game goes on, and every write tries again
    CoreLogger::LogWarning(fmt::format("cannot open {}: {}", _folder.string(), error.what()));
  }
}

std::filesystem::path FileOnlyPersistence::PathOf(const std::string& name) const {
  return _folder / Files::EscapeName(name);
}

std::optional<std::string> FileOnlyPersistence::GetRaw(const std::string& name) {
  if (!FileOnlyPersistence::Contains(name)) return std::nullopt;
  try {
    return Cipher::Decrypt(FileJournal::Instance().Read(PathOf(name)), _key, _vector);
  } catch (const std::exception& error) {
    CoreLogger::LogWarning(fmt::format("cannot read {}: {}", name, error.what()));
    return std::nullopt;
  }
}

bool FileOnlyPersistence::PutRaw(const std::string& name, std::string_view text) {
  try {
    // Most answers of the server change nothing, and to read is far quicker than to write.
    const std::string bytes = Cipher::Encrypt(text, _key, _vector);
    FileJournal& files = FileJournal::Instance();
    if (!FileOnlyPersistence::Contains(name) || files.Read(PathOf(name)) != bytes) files.Write(PathOf(name), bytes);
    return true;
  } catch (const std::exception& error) {
    CoreLogger::LogWarning(fmt::format("cannot write {}: {}", name, error.what()));
    return false;
  }
}

bool FileOnlyPersistence::Remove(const std::string& name) {
  try {
    return FileOnlyPersistence::Contains(name) && FileJournal::Instance().Delete(PathOf(name));
  } catch (const std::exception& error) {
    CoreLogger::LogWarning(fmt::format("cannot delete {}: {}", name, error.what()));
    return false;
  }
}

bool FileOnlyPersistence::Contains(const std::string& name) { return FileJournal::Instance().Contains(PathOf(name)); }

std::vector<std::string> FileOnlyPersistence::Keys() {
  std::vector<std::string> names;
  for (const auto& file : FileJournal::Instance().List(_folder))
    names.push_back(Files::UnescapeName(file.filename().string()));
  return names;
}

}  // namespace vexmo::connector
