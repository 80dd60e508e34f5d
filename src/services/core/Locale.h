#pragma once

#include <span>
#include <string>
#include <string_view>

namespace vexmo::services::core {

// The language of promotional pictures. Not the market, which VXLanguageHelper chooses.
class Locale {
 public:
  static const Locale Default, English, Swedish, Norwegian, Danish, Finish, German, Dutch, Italian, Spanish, French,
      Portuguese, Greek, Turkish, Russian, Polish;

  static std::span<const Locale> All();
  // Of a code such as "sv_SE" or "sv-SE"; English for one that isn't known.
  static Locale Parse(std::string_view text);

  std::string ToString() const { return std::string(_locale); }

  friend bool operator==(const Locale& a, const Locale& b) { return a == b._locale; }
  friend bool operator==(const Locale& a, std::string_view code);
  friend bool operator<(const Locale& a, const Locale& b);  // for maps

 private:
  explicit constexpr Locale(std::string_view locale) : _locale(locale) {}

  std::string_view _locale;
};

}  // namespace vexmo::services::core
