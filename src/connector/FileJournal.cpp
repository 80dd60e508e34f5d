#include "connector/FileJournal.h"

#include "connector/Transaction.h"
#include "engine/core/Encoding.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

namespace {

// False after a failure, with which the game goes on.
template <class Call>
bool Succeeds(std::string_view what, const Call& call) {
  try {
    call();
    return true;
  } catch (const std::exception& error) {
    services::CoreLogger::LogWarning(fmt::format("cannot {}: {}", what, error.what()));
    return false;
  }
}

}  // namespace

Transaction::Transaction() { FileJournal::Instance().Begin(); }
Transaction::~Transaction() { FileJournal::Instance().End(); }

FileJournal& FileJournal::Instance() { return ProcessWide<FileJournal>(); }

FileJournal::FileJournal() : _folder(Folders::Data()), _file(_folder / "journal/changes") {
  Succeeds("finish the journal", [this] {
    for (const Path& unfinished : Files::List(_file.parent_path(), ".new-*")) Files::Delete(unfinished);
    const std::string text = Files::Exists(_file) ? Files::Read(_file) : "";
    if (text.empty()) return;
    Changes changes = FromText<Changes>(text, _file.string());
    for (auto& [name, bytes] : changes)
      if (bytes) bytes = FromBase64(*bytes);
    _changes = std::move(changes);
    _isClear = false;
    Apply();
  });
}

const std::optional<std::string>* FileJournal::Pending(const Path& file) const {
  if (_changes.empty()) return nullptr;
  const auto found = _changes.find(NameOf(file));
  return found == _changes.end() ? nullptr : &found->second;
}

bool FileJournal::Contains(const Path& file) const {
  if (const auto* pending = Pending(file)) return pending->has_value();
  std::error_code unreachable;
  return std::filesystem::is_regular_file(file, unreachable);
}

std::string FileJournal::Read(const Path& file) const {
  const auto* pending = Pending(file);
  return pending && *pending ? **pending : Files::Read(file);
}

std::vector<FileJournal::Path> FileJournal::List(const Path& folder) const {
  std::vector<Path> files = Files::List(folder);
  std::erase_if(files, [this](const Path& file) { return Pending(file); });
  for (const auto& [name, bytes] : _changes)
    if (const Path file = _folder / name; bytes && file.parent_path() == folder) files.push_back(file);
  return files;
}

void FileJournal::Write(const Path& file, std::string_view bytes) {
  if (!Covers(file)) return Files::Write(file, bytes);
  const Transaction ofOne;
  _changes[NameOf(file)] = bytes;
}

bool FileJournal::Delete(const Path& file) {
  if (!Covers(file)) return Files::Delete(file);
  const Transaction ofOne;
  const bool wasThere = Contains(file);
  _changes[NameOf(file)].reset();
  return wasThere;
}

void FileJournal::End() {
  if (--_depth == 0) Flush();
}

// Several changes, or later ones than those in the journal, are written only once the journal has them all.
void FileJournal::Flush() {
  if (_changes.empty()) return;
  if (_changes.size() > 1 || !_isClear) {
    Changes texts = _changes;
    for (auto& [name, bytes] : texts)
      if (bytes) bytes = ToBase64(*bytes);
    if (!Succeeds("write the journal", [&] { Files::Write(_file, ToText(texts)); })) return;
    _isClear = false;
  }
  Apply();
}

void FileJournal::Apply() {
  std::erase_if(_changes, [this](const auto& change) {
    const auto& [name, bytes] = change;
    return Succeeds("change " + name,
                    [&] { bytes ? Files::Write(_folder / name, *bytes) : void(Files::Delete(_folder / name)); });
  });
  if (_changes.empty() && !_isClear) Clear();
}

// Emptied if it can be, since a power cut may undo a deletion. A full disk still lets files be deleted.
void FileJournal::Clear() {
  _isClear = Succeeds("clear the journal", [this] { Files::Write(_file, ""); }) ||
             Succeeds("delete the journal", [this] { Files::Delete(_file); });
}

}  // namespace vexmo::connector
