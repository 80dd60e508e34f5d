/*
 * Keeps a bounded queue of log entries for the process, folding a repeat into the entry before it.
 * An error also stores its raw call addresses, which become names only when StackTrace asks for
 * them.
 */
#include "engine/core/LogHistory.h"

#include <execinfo.h>

#include <cstdlib>
#include <filesystem>

#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
constexpr size_t MostEntries = 200, LongestMessage = 2000, MostCalls = 24;

struct Kept : std::deque<LogHistory::Entry> {};
}  // namespace

void LogHistory::Add(LogLevel level, const std::string& message) {
  Kept& kept = ProcessWide<Kept>();
  const std::string text = message.substr(0, LongestMessage);
  // The text is cut first, so long messages that differ only after 2000 bytes count as repeats.
  if (!kept.empty() && kept.back().level == level && kept.back().message == text) {
    ++kept.back().count;
    return;
  }
  if (kept.size() == MostEntries) kept.pop_front();
  Entry& entry = kept.emplace_back(Entry{level, text});
  if (level != LogLevel::Error) return;
  entry.calls.resize(MostCalls);
  entry.calls.resize(size_t(backtrace(entry.calls.data(), MostCalls)));
}

const std::deque<LogHistory::Entry>& LogHistory::Entries() { return ProcessWide<Kept>(); }

std::string LogHistory::Entry::StackTrace() const {
  if (calls.empty()) return "";
  // The names come in one allocated block, so freeing the array frees them all. Null leaves the
  // trace empty.
  const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(calls.data(), int(calls.size())),
                                                           &std::free);
  std::string trace;
  for (size_t i = 0; names && i < calls.size(); ++i)
    trace += std::filesystem::path(names.get()[i]).filename().string() + "\n";
  return trace;
}

}  // namespace vexmo
