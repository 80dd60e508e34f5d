#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vexmo::connector {

// The files of the stores. Those that a Transaction changes are written into one journal first, and what a crash leaves
// in there is carried out at the next start, before a store is read. What a full disk doesn't take is kept in memory,
// where it is read, and goes out with the next change.
class FileJournal {
 public:
  using Path = std::filesystem::path;

  static FileJournal& Instance();
  FileJournal();
  ~FileJournal() { Flush(); }

  bool Contains(const Path& file) const;
  std::string Read(const Path& file) const;
  void Write(const Path& file, std::string_view bytes);
  bool Delete(const Path& file);  // true when there was one
  std::vector<Path> List(const Path& folder) const;

  void Begin() { ++_depth; }
  void End();

 private:
  using Changes = std::map<std::string, std::optional<std::string>>;  // by the path in the data folder; none deletes

  const std::optional<std::string>* Pending(const Path& file) const;
  bool Covers(const Path& file) const { return file.native().starts_with((_folder / "").native()); }
  std::string NameOf(const Path& file) const { return file.lexically_relative(_folder).string(); }
  void Flush();
  void Apply();
  void Clear();

  Path _folder, _file;
  Changes _changes;
  bool _isClear = true;  // else the next start carries it out, over any later change that isn't in there
  int _depth = 0;
};

}  // namespace vexmo::connector
