#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace vexmo {

enum class LogLevel { Information, Warning, Error };

// Lines go to the error output with their level. A text alone stands as it is; with values it is a pattern for them.
class Log {
 public:
  using Handler = std::function<void(LogLevel, std::string_view line)>;

  static void Information(std::string_view text) { Write(LogLevel::Information, text); }
  static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
  static void Error(std::string_view text) { Write(LogLevel::Error, text); }

  template <class First, class... More>
  static void Information(fmt::format_string<const First&, const More&...> text, const First& first,
                          const More&... more) {
    if (IsWanted(LogLevel::Information)) Write(LogLevel::Information, fmt::format(text, first, more...));
  }
  template <class First, class... More>
  static void Warning(fmt::format_string<const First&, const More&...> text, const First& first, const More&... more) {
    if (IsWanted(LogLevel::Warning)) Write(LogLevel::Warning, fmt::format(text, first, more...));
  }
  template <class First, class... More>
  static void Error(fmt::format_string<const First&, const More&...> text, const First& first, const More&... more) {
    Write(LogLevel::Error, fmt::format(text, first, more...));
  }

  static void Write(LogLevel level, std::string_view text);

  static bool IsWanted(LogLevel level);
  static void SetLowestLevel(LogLevel level);
  // Gets every wanted line in place of the error output, secrets masked; none for the output again.
  static void SetHandler(Handler handler);

  // Hides the values of members whose names end in session, ticket, token, password or key.
  static std::string MaskSecrets(std::string_view text);
};

}  // namespace vexmo
