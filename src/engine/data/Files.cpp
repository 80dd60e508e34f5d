/*
 * Reads, writes, lists and names files. A whole-file write goes to a hidden file in the target's
 * folder, which then takes the target's name in one step, so a reader sees the old content or the
 * new. Write also syncs what lies outside the cache folder: first the content, then the folder
 * that holds the name. Append writes in place instead.
 */
#include "engine/data/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <fnmatch.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>

#include "engine/core/Encoding.h"
#include "engine/data/Folders.h"

namespace vexmo {

namespace {
using std::filesystem::path;

[[noreturn]] void Fail(const char* what, const path& path, int error = errno) {
  throw std::filesystem::filesystem_error(what, path, std::error_code(error, std::generic_category()));
}

class OpenFile {
 public:
  // A failed open throws here, so the destructor doesn't run for a negative number. The path is
  // kept by reference and must outlive the object.
  OpenFile(int number, const path& path) : _number(number), _path(path) {
    if (_number < 0) Fail("cannot open", _path);
  }
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;
  ~OpenFile() { close(_number); }

  std::string ReadAll() const {
    std::string bytes;
    char buffer[1 << 16];
    // A read may give fewer bytes than asked; only zero is the end. Interrupted calls are tried
    // again.
    for (ssize_t count; (count = read(_number, buffer, sizeof buffer)) != 0;) {
      if (count > 0)
        bytes.append(buffer, count);
      else if (errno != EINTR)
        Fail("cannot read", _path);
    }
    return bytes;
  }
  void WriteAll(std::string_view bytes) const {
    while (!bytes.empty()) {
      const ssize_t count = write(_number, bytes.data(), bytes.size());
      if (count >= 0)
        bytes.remove_prefix(count);
      else if (errno != EINTR)
        Fail("cannot write", _path);
    }
  }
  void Sync() const {
    if (fsync(_number) != 0 && errno != EINVAL) Fail("cannot save", _path);  // some file systems can't
  }

 private:
  int _number;
  const path& _path;
};

// Waiting for the disk takes milliseconds a file. What the cache loses in a power cut is fetched again.
bool MustLast(const path& file) { return !file.native().starts_with((Folders::Cache() / "").native()); }

// A finished file beside the one it is meant for, gone at the end unless it was given that name.
class FileBeside {
 public:
  FileBeside(const path& target, std::string_view bytes, bool mustLast) : _target(target) {
    Files::CreateFolder(target.parent_path());
    _name = (target.parent_path() / ".new-XXXXXX").string();  // hidden, so that no list shows it
    // mkostemp puts the chosen name into _name and makes the file readable and writable for its
    // user alone.
    const OpenFile file(mkostemp(_name.data(), O_CLOEXEC), target);
    try {
      file.WriteAll(bytes);
      if (mustLast) file.Sync();
    } catch (...) {
      // The destructor doesn't run when the constructor throws.
      unlink(_name.c_str());
      throw;
    }
  }
  // After a rename this name is gone and nothing happens; after a link the content stays under its
  // other name.
  ~FileBeside() { unlink(_name.c_str()); }

  const char* Name() const { return _name.c_str(); }
  void TakeItsPlace() const {
    if (rename(Name(), _target.c_str()) != 0) Fail("cannot write", _target);
  }

 private:
  const path& _target;
  std::string _name;
};

// A new name is an entry of the folder, so the folder needs a sync of its own for the name to
// survive a power cut.
void SyncFolder(const path& folder) {
  OpenFile(open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC), folder).Sync();
}

bool IsPlainInName(char character) {
  return (character >= '0' && character <= '9') || (character >= 'a' && character <= 'z') ||
         (character >= 'A' && character <= 'Z') || character == '-' || character == '_' || character == '.';
}

template <class Entries>
std::vector<path> Matching(const Entries& entries, const std::string& pattern) {
  std::vector<path> files;
  // FNM_PERIOD keeps "*" from matching a leading dot, which also leaves out the files of
  // FileBeside.
  for (const auto& entry : entries)
    if (entry.is_regular_file() && fnmatch(pattern.c_str(), entry.path().filename().c_str(), FNM_PERIOD) == 0)
      files.push_back(entry.path());
  std::sort(files.begin(), files.end());
  return files;
}
}  // namespace

bool Files::Exists(const path& path) { return std::filesystem::exists(path); }

std::string Files::Read(const path& path) { return OpenFile(open(path.c_str(), O_RDONLY | O_CLOEXEC), path).ReadAll(); }

void Files::Write(const path& path, std::string_view bytes) {
  // The cache folder is compared with a slash at its end: with /x/cache, the file /x/cache/a skips
  // the sync and /x/cache-old/a doesn't.
  if (!MustLast(path)) return WriteUnsynced(path, bytes);
  FileBeside(path, bytes, true).TakeItsPlace();
  SyncFolder(path.parent_path());
}

void Files::WriteUnsynced(const path& path, std::string_view bytes) { FileBeside(path, bytes, false).TakeItsPlace(); }

bool Files::WriteNew(const path& path, std::string_view bytes) {
  const FileBeside file(path, bytes, true);
  // Unlike rename, link fails when the name exists, so looking and creating are one step.
  if (link(file.Name(), path.c_str()) != 0) {
    if (errno == EEXIST) return false;
    Fail("cannot write", path);
  }
  SyncFolder(path.parent_path());
  return true;
}

void Files::Append(const path& path, std::string_view bytes) {
  CreateFolder(path.parent_path());
  OpenFile(open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600), path).WriteAll(bytes);
}

bool Files::Delete(const path& path) { return std::filesystem::remove_all(path) > 0; }

void Files::CreateFolder(const path& path) {
  if (!path.empty()) std::filesystem::create_directories(path);
}

std::vector<path> Files::List(const path& folder, const std::string& pattern, bool withSubfolders) {
  if (!std::filesystem::is_directory(folder)) return {};
  if (withSubfolders) return Matching(std::filesystem::recursive_directory_iterator(folder), pattern);
  return Matching(std::filesystem::directory_iterator(folder), pattern);
}

std::string Files::EscapeName(std::string_view name) {
  if (name.empty()) return "%";
  std::string escaped;
  for (const char character : name) {
    // "a/b" becomes "a%2Fb" and ".." becomes "%2E.", which no longer leads to the folder above. As
    // "%" itself becomes "%25", a lone "%" can only stand for the empty name.
    const bool isHidden = escaped.empty() && character == '.';
    escaped += IsPlainInName(character) && !isHidden ? std::string(1, character)
                                                     : fmt::format("%{:02X}", (unsigned char)character);
  }
  return escaped;
}

std::string Files::UnescapeName(std::string_view fileName) { return fileName == "%" ? "" : UnescapeUrl(fileName); }

}  // namespace vexmo
