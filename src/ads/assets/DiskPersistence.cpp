/*
 * Stores downloads in one folder, where the file name carries both the key and the time, so the
 * folder is its own index and no list is kept in memory. Lookups read it anew through List() and
 * compare names in Find(). UpdateStorage() drops the oldest files at construction and after each
 * save.
 */
#include "ads/assets/DiskPersistence.h"

#include <algorithm>

#include "ads/assets/Asset.h"
#include "engine/core/Clock.h"
#include "engine/core/Guarded.h"
#include "engine/core/Numbers.h"
#include "engine/data/Files.h"

namespace vexmo::ads {

namespace {

constexpr const char* Tag = "DiskPersistence";

uint32_t SecondsSinceOrigin() {
  // The origin is local midnight turned into UTC, so the number depends on the time zone of the
  // device.
  const DateTime origin = DateTime(2020, 1, 1, 0, 0, 0, DateTimeKind::Local).ToUtc();
  return uint32_t((Clock::UtcNow() - origin).Ticks() / TimeSpan::TicksPerSecond);
}

void Delete(const std::filesystem::path& file) {
  Guarded(Tag, [&] { Files::Delete(file); });
}

}  // namespace

DiskPersistence::DiskPersistence(std::filesystem::path folder, size_t maxFiles, const std::string& fileNamePattern)
    : _folder(std::move(folder)), _maxFiles(maxFiles), _fileNameSearchRegex(fileNamePattern, std::regex::icase) {
  try {
    Files::CreateFolder(_folder);
  } catch (const std::filesystem::filesystem_error& error) {
    throw AssetManagerException(error.what());
  }
  UpdateStorage();
}

std::string DiskPersistence::ShortenAndSanitizeFileName(const std::string& url) const {
  std::smatch match;
  // Folders and query play no part in the key: x/banner.png?v=2 becomes banner.png. An address
  // without a known file name is used whole, with its separators replaced.
  std::string name = std::regex_search(url, match, _fileNameSearchRegex) ? match.str() : url;
  for (char& letter : name) letter = letter == ':' ? '-' : letter == '?' ? '+' : letter == '/' ? '_' : letter;
  return Files::EscapeName(name);
}

std::vector<DiskPersistence::Stored> DiskPersistence::List() const {
  std::vector<Stored> files;
  Guarded(Tag, [&] {
    for (const auto& path : Files::List(_folder)) {
      const std::string name = path.filename();
      const size_t at = name.rfind('@');
      files.push_back({path, name.substr(0, at)});
      if (at != std::string::npos) files.back().seconds = ParseInteger<uint32_t>(name.substr(at + 1));
    }
  });
  return files;
}

std::optional<DiskPersistence::Stored> DiskPersistence::Find(const std::string& url) const {
  const std::string name = ShortenAndSanitizeFileName(url);
  for (const Stored& file : List())
    if (file.seconds && file.name == name) return file;
  return std::nullopt;
}

std::optional<std::string> DiskPersistence::GetBytesFromFile(const std::string& url) const {
  std::optional<std::string> bytes;
  if (const auto file = Find(url)) Guarded(Tag, [&] { bytes = Files::Read(file->path); });
  return bytes;
}

void DiskPersistence::SaveBytesToFile(const std::string& url, std::string_view bytes) {
  const std::string name = ShortenAndSanitizeFileName(url) + "@" + std::to_string(SecondsSinceOrigin());
  Guarded(Tag, [&] { Files::Write(_folder / name, bytes); });
  UpdateStorage();
}

void DiskPersistence::DeleteFile(const std::string& url) {
  if (const auto file = Find(url)) Delete(file->path);
}

void DiskPersistence::DeleteOtherFilesThan(const std::vector<std::string>& urls) {
  // Files without seconds aren't spared here, unlike in UpdateStorage(), and an empty list of
  // addresses clears the folder.
  for (const Stored& file : List())
    if (std::ranges::none_of(urls, [&](const auto& url) { return ShortenAndSanitizeFileName(url) == file.name; }))
      Delete(file.path);
}

void DiskPersistence::UpdateStorage() {
  std::vector<Stored> files = List();
  std::erase_if(files, [](const Stored& file) { return !file.seconds; });
  std::ranges::stable_sort(files, {}, &Stored::seconds);
  // Written as a sum because files.size() - _maxFiles would wrap around when there are fewer files
  // than allowed. With 32 files and a limit of 30, the indexes 0 and 1 are deleted, which are the
  // oldest after the sort.
  for (size_t i = 0; i + _maxFiles < files.size(); ++i) Delete(files[i].path);
}

}  // namespace vexmo::ads
