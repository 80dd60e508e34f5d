/*
 * Reads, writes, deletes and looks for text files below three base folders. The four operations
 * build their path with UpdateFilename and do their work inside Try, which turns an exception into
 * a plain failure value. Files are written with a byte order mark that loading takes off again, so
 * callers see just their text.
 */
#include "services/files/ConcurrentPersistentStorageRepository.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace vexmo::services {

namespace {
constexpr std::string_view ByteOrderMark = "\ufeff";

// Throws when the parent folder is missing, which Try turns into a failure; a bare name without a
// parent passes.
void RequireFolder(const std::filesystem::path& file) {
  if (file.has_parent_path() && !std::filesystem::is_directory(file.parent_path()))
    throw std::filesystem::filesystem_error("no such folder", file.parent_path(),
                                            std::make_error_code(std::errc::no_such_file_or_directory));
}

// The call's answer, or that of a failure.
template <class Call>
auto Try(std::string_view doing, const std::filesystem::path& path, bool isLogged, const Call& call)
    -> decltype(call()) {
  try {
    return call();
  } catch (const std::exception& error) {
    if (isLogged) Log::Error("Error {} file '{}'\n{}", doing, path.string(), error.what());
    // The empty value fits the call: false for a bool, nothing for an optional.
    return {};
  }
}
}  // namespace

using Repository = ConcurrentPersistentStorageRepository;

Repository::ConcurrentPersistentStorageRepository(std::filesystem::path persistentDataPath,
                                                  std::filesystem::path temporaryCachePath,
                                                  std::filesystem::path streamingAssetsPath)
    : _persistentDataPath(std::move(persistentDataPath)),
      _temporaryCachePath(std::move(temporaryCachePath)),
      _streamingAssetsPath(std::move(streamingAssetsPath)) {}

std::filesystem::path Repository::UpdateFilename(FileType fileType, const std::string& fileName) const {
  // Joined as text: with the path's own operator/ a name that begins with "/" would replace the
  // folder instead of staying below it.
  const auto in = [&fileName](const std::filesystem::path& folder) { return folder.string() + "/" + fileName; };
  switch (fileType) {
    case FileType::Persistent:
      return in(_persistentDataPath);
    case FileType::Temporal:
      return in(_temporaryCachePath);
    case FileType::Streaming:
      return in(_streamingAssetsPath);
  }
  // Reached only for a value outside the enum.
  return fileName;
}

bool Repository::SaveFile(FileType fileType, const std::string& fileName, std::string_view data,
                          bool logExceptions) const {
  const auto path = UpdateFilename(fileType, fileName);
  return Try("saving", path, logExceptions, [&] {
    RequireFolder(path);
    Files::Write(path, std::string(ByteOrderMark).append(data));
    return true;
  });
}

std::optional<std::string> Repository::LoadFile(FileType fileType, const std::string& fileName,
                                                bool logExceptions) const {
  const auto path = UpdateFilename(fileType, fileName);
  return Try("loading", path, logExceptions, [&] {
    std::string text = Files::Read(path);
    // A file without the mark loads as well.
    if (text.starts_with(ByteOrderMark)) text.erase(0, ByteOrderMark.size());
    // An empty file gives an empty string, which callers can tell from the nothing of a failure.
    return std::optional(std::move(text));
  });
}

bool Repository::DeleteFile(FileType fileType, const std::string& fileName, bool logExceptions) const {
  const auto path = UpdateFilename(fileType, fileName);
  return Try("deleting", path, logExceptions, [&] {
    // A missing folder is a failure, though a missing file in an existing folder is not.
    RequireFolder(path);
    // Keeps a folder of that name from reaching Files::Delete.
    if (std::filesystem::is_directory(path))
      throw std::filesystem::filesystem_error("is a folder", path, std::make_error_code(std::errc::is_a_directory));
    Files::Delete(path);
    return true;
  });
}

bool Repository::HasFile(FileType fileType, const std::string& fileName, bool logExceptions) const {
  const auto path = UpdateFilename(fileType, fileName);
  // A missing file or a folder gives false without an exception; only a query that itself fails,
  // for example for want of access, ends in Try's handler.
  return Try("requesting", path, logExceptions, [&] { return std::filesystem::is_regular_file(path); });
}

}  // namespace vexmo::services
