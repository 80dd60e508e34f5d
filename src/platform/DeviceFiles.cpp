/*
 * Keeps small texts and diaries in the folder "device" of the game's data. Writing goes through
 * Guard, which logs a failure instead of letting it reach the caller. Reading has no such guard,
 * but a missing file reads as empty.
 */
#include "platform/DeviceFiles.h"

#include "engine/core/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::platform {

namespace {
// In bytes: 1048576.
constexpr uintmax_t LongestDiary = 1 << 20;

void Guard(std::string_view name, const std::function<void()>& write) {
  try {
    write();
  } catch (const std::exception& error) {
    Log::Error("The device's {} can't be written: {}", name, error.what());
  }
}
}  // namespace

std::filesystem::path DeviceFile(std::string_view name) { return Folders::Data() / "device" / name; }

std::string ReadDeviceFile(std::string_view name) {
  const auto path = DeviceFile(name);
  return Files::Exists(path) ? Files::Read(path) : "";
}

void WriteDeviceFile(std::string_view name, std::string_view text) {
  Guard(name, [&] { Files::Write(DeviceFile(name), text); });
}

void WriteDiary(std::string_view name, std::string_view line) {
  Guard(name, [&] {
    const auto path = DeviceFile(name);
    // The size is checked before the line is added, so a diary can pass the limit by its last
    // line. Renaming replaces the previous ".old", so at most two files are kept.
    if (Files::Exists(path) && std::filesystem::file_size(path) > LongestDiary)
      std::filesystem::rename(path, DeviceFile(std::string(name) + ".old"));
    const std::string time = Clock::UtcNow().ToString("yyyy-MM-dd HH:mm:ss");
    Files::Append(path, time + "  " + Log::MaskSecrets(line) + "\n");
  });
}

}  // namespace vexmo::platform
