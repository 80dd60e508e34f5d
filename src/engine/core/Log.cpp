#include "engine/core/Log.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cstdio>

#include "engine/core/LogHistory.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"

namespace vexmo {

namespace {
struct LogState {
  LogLevel lowest = LogLevel::Information;
  Log::Handler handler;
};

constexpr std::array<std::string_view, 5> SecretNames = {"session", "ticket", "token", "password", "key"};
constexpr std::string_view Mask = "***";

// JSON inside a JSON text has a backslash before each quote, or several.
constexpr std::string_view Quoting = "\\\"";

bool IsSecret(std::string_view name) {
  if (name.ends_with("LocalizationKey")) return false;  // it only names a text
  return std::any_of(SecretNames.begin(), SecretNames.end(), [name](std::string_view secret) {
    return name.size() >= secret.size() && EqualsIgnoringCase(name.substr(name.size() - secret.size()), secret);
  });
}

// The end of the name that stands before this colon or equals sign, without its quotes and blanks.
std::string_view NameBefore(std::string_view text, size_t sign) {
  size_t end = sign;
  while (end > 0 && (text[end - 1] == ' ' || Quoting.find(text[end - 1]) != Quoting.npos)) --end;
  size_t start = end;
  while (start > 0 && (std::isalnum((unsigned char)text[start - 1]) || text[start - 1] == '_')) --start;
  const std::string_view name = text.substr(start, end - start);
  return name == "value" ? NameBefore(text, start) : name;  // "Set key: sessionToken value: abc"
}

// "No audio data available with key: Timer" tells what was looked up.
bool IsLookUp(std::string_view before) { return before.ends_with(" with key") || before.ends_with("Set key"); }

// Whether a quote with so many backslashes before it closes a text that was opened with these.
bool IsClosing(size_t backslashes, size_t opening) {
  for (; opening > 0; opening /= 2) backslashes /= 2;  // out of a JSON text inside another
  return backslashes % 2 == 0;
}

// Where the value ends that begins here: at the quote that closes it, or with the number or word.
size_t EndOfValue(std::string_view text, size_t start, std::string_view quote) {
  if (quote.empty()) return std::min(text.find_first_of(",;&}]\n\r \"\\", start), text.size());
  for (size_t next = start; (next = text.find('"', next)) != text.npos; ++next) {
    const size_t backslashes = next - (text.find_last_not_of('\\', next - 1) + 1);
    if (IsClosing(backslashes, quote.size() - 1)) return std::max(start, next + 1 - quote.size());
  }
  return text.size();
}

std::string WithoutColours(std::string_view line) {
  std::string plain;
  for (size_t start = 0; start < line.size();) {
    const size_t tag = std::min({line.find("<color=", start), line.find("</color>", start), line.size()});
    plain += line.substr(start, tag - start);
    start = std::min(line.find('>', tag), line.size() - 1) + 1;
  }
  return plain;
}
}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
  if (!IsWanted(level)) return;
  const std::string line = MaskSecrets(text);
  LogHistory::Add(level, line);
  if (const auto handler = ProcessWide<LogState>().handler) return handler(level, line);
  if (level == LogLevel::Information) return;  // the debug panel has them
  std::fprintf(stderr, "%s: %s\n", level == LogLevel::Error ? "error" : "warning", WithoutColours(line).c_str());
}

bool Log::IsWanted(LogLevel level) { return level >= ProcessWide<LogState>().lowest; }
void Log::SetLowestLevel(LogLevel level) { ProcessWide<LogState>().lowest = level; }
void Log::SetHandler(Handler handler) { ProcessWide<LogState>().handler = std::move(handler); }

std::string Log::MaskSecrets(std::string_view text) {
  std::string masked;
  size_t done = 0;
  for (size_t sign = 0; (sign = text.find_first_of(":=", sign)) != text.npos; ++sign) {
    if (sign < done || !IsSecret(NameBefore(text, sign)) || IsLookUp(text.substr(0, sign))) continue;
    size_t start = std::min(text.find_first_not_of(' ', sign + 1), text.size());
    const size_t afterQuote = std::min(text.find_first_not_of('\\', start), text.size());
    const bool isQuoted = afterQuote < text.size() && text[afterQuote] == '"';
    const std::string_view quote = isQuoted ? text.substr(start, afterQuote + 1 - start) : std::string_view();
    start += quote.size();
    const size_t end = EndOfValue(text, start, quote);
    if (end == start) continue;
    masked.append(text.substr(done, start - done)).append(Mask);
    done = end;
  }
  return masked.append(text.substr(done));
}

}  // namespace vexmo
