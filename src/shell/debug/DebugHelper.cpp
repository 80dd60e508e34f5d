/*
 * Writes the log history or a picture of the screen to the cache folder and hands the file to the
 * share sheet, with the local time as subject.
 */
#include "shell/debug/DebugHelper.h"

#include "engine/core/Culture.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/screen/Screen.h"
#include "platform/ShareSheet.h"

namespace vexmo::shell {

std::string DebugHelper::HeaderOf(const LogHistory::Entry& entry) {
  // Indexed by the entry's level, so the letters must keep the order of that enumeration.
  constexpr std::array codes{"D", "W", "E"};
  return fmt::format("[{}]{}{}", codes[size_t(entry.level)], entry.count > 1 ? fmt::format("({})", entry.count) : "",
                     entry.message);
}

void DebugHelper::ShareLog() {
  Json pairs = Json::array();
  for (const LogHistory::Entry& entry : LogHistory::Entries())
    pairs.push_back(Json::array({HeaderOf(entry), entry.StackTrace()}));
  const auto file = Folders::Cache() / LOG_FILE_NAME;
  Files::Append(file, JsonText(pairs));
  const std::string time = Culture::ShortTime(Clock::LocalNow());
  platform::ShareSheet::Get().Share({.subject = time, .text = "Log: " + time, .file = file});
}

Routine DebugHelper::ShareScreenshot() {
  // Leaves a panel that was just hidden time to disappear; the picture is then taken at the end of
  // a frame.
  co_await Seconds{0.2};
  co_await EndOfFrame();
  const auto file = Folders::Cache() / SCREENSHOT_FILE_NAME;
  Screen::SavePicture(file);
  const std::string time = Culture::ShortTime(Clock::LocalNow());
  platform::ShareSheet::Get().Share({.subject = time, .text = time, .file = file});
}

}  // namespace vexmo::shell
