#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace vexmo::connector {

// The files of the stores. Those that a Transaction changes are written into one journal first, and what a crash leaves
// in there is carried out at the next start, before a store is read.
class FileJournal {
 public:
  using Path = std::filesystem::path;

  static FileJournal& Instance();
  FileJournal();

  bool Contains(const Path& file) const;
  std::string Read(const Path& file) const;
  void Write(const Path& file, std::string_view bytes);
  bool Delete(const Path& file);  // true when there was one

  void Begin() { ++_depth; }
  void End();

 private:
  using Changes = std::map<std::string, std::optional<std::string>>;  // by the path in the data folder; none deletes

  const std::optional<std::string>* Pending(const Path& file) const;
  bool Collects(const Path& file) const;
  std::string NameOf(const Path& file) const { return file.lexically_relative(_folder).string(); }
  void Apply(const Changes& changes) const;
  void Clear() const;

  Path _folder, _file;
  Changes _changes;
  int _depth = 0;
};

}  // namespace vexmo::connector
