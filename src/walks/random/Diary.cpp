/*
 * Writes each action with its step and UTC time to a file named after the seed, and keeps the last
 * 30 lines for End. The open diary is known to a death callback, which prints those lines when a
 * sanitizer ends the process.
 */
#include "walks/random/Diary.h"

#include "engine/core/Clock.h"

extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*callback)());

namespace vexmo::walks {

namespace {

constexpr size_t LinesTold = 30;

const Diary* openDiary = nullptr;

void TellLastWords() {
  if (const Diary* diary = std::exchange(openDiary, nullptr)) fmt::print(stderr, "{}\n", diary->End());
}

}  // namespace

Diary::Diary(uint64_t seed, const std::filesystem::path& folder) : _seed(seed) {
  std::filesystem::create_directories(folder);
  _file.open(folder / fmt::format("diary-{}.txt", seed));
  openDiary = this;
  // The symbol is weak, so its address is null in a build without a sanitizer.
  if (__sanitizer_set_death_callback) __sanitizer_set_death_callback(TellLastWords);
}

Diary::~Diary() { openDiary = nullptr; }

void Diary::Note(const std::string& action) {
  const DateTime now = Clock::UtcNow();
  _lastLines.push_back(fmt::format("{:6}  {}-{:02}-{:02} {:02}:{:02}:{:02}  {}", _step, now.Year(), now.Month(),
                                   now.Day(), now.Hour(), now.Minute(), now.Second(), action));
  // Flushed at each line, so that the file reaches up to a crash.
  _file << _lastLines.back() << std::endl;
  if (_lastLines.size() > LinesTold) _lastLines.pop_front();
}

std::string Diary::End() const {
  return fmt::format("seed {}, step {}, after:\n{}", _seed, _step, fmt::join(_lastLines, "\n"));
}

}  // namespace vexmo::walks
