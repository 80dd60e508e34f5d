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
    Apply(changes);
    Clear();
  });
}

bool FileJournal::Collects(const Path& file) const {
  return _depth > 0 && file.native().starts_with((_folder / "").native());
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

void FileJournal::Write(const Path& file, std::string_view bytes) {
  Collects(file) ? void(_changes[NameOf(file)] = bytes) : Files::Write(file, bytes);
}

bool FileJournal::Delete(const Path& file) {
  if (!Collects(file)) return Files::Delete(file);
  const bool wasThere = Contains(file);
  _changes[NameOf(file)].reset();
  return wasThere;
}

void FileJournal::End() {
  if (--_depth > 0) return;
  const Changes changes = std::exchange(_changes, {});
  if (changes.size() < 2) return Apply(changes);
  Changes texts = changes;
  for (auto& [name, bytes] : texts)
    if (bytes) bytes = ToBase64(*bytes);
  Succeeds("write the journal", [&] { Files::Write(_file, ToText(texts)); });
  Apply(changes);
  Clear();
}

// Emptied if it can be, since a power cut may undo a deletion. A full disk still lets files be deleted. What stayed in
// there would be written over later changes at the next start.
void FileJournal::Clear() const {
  if (!Succeeds("clear the journal", [this] { Files::Write(_file, ""); }))
    Succeeds("delete the journal", [this] { Files::Delete(_file); });
}

// A file that can't be written is deleted: better none than an old one.
void FileJournal::Apply(const Changes& changes) const {
  for (const auto& [name, bytes] : changes)
    if (!bytes || !Succeeds("write " + name, [&] { Files::Write(_folder / name, *bytes); }))
      Succeeds("delete " + name, [&] { Files::Delete(_folder / name); });
}

}  // namespace vexmo::connector
