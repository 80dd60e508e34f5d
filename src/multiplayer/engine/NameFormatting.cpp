/*
 * Turns a field's name into a key: unchanged, in camel case or in snake case. Both conversions
 * share one rule for where a later word begins, and only ASCII letters count as capitals.
 */
#include "multiplayer/engine/NameFormatting.h"

#include <stdexcept>

namespace vexmo::multiplayer {

namespace {

bool IsCapital(char letter) { return letter >= 'A' && letter <= 'Z'; }
bool IsSmall(char letter) { return letter >= 'a' && letter <= 'z'; }
char ToSmall(char letter) { return IsCapital(letter) ? char(letter - 'A' + 'a') : letter; }

// The last capital of a run belongs to the small letters after it.
bool BeginsLaterWord(std::string_view name, size_t place) {
  if (place == 0 || !IsCapital(name[place]) || name[place - 1] == '_') return false;
  return !IsCapital(name[place - 1]) || (place + 1 < name.size() && IsSmall(name[place + 1]));
}

std::string ToCamelCase(std::string_view name) {
  std::string key(name);
  // Lowers the leading capitals and stops where the next word begins: "URLValue" stops at the V,
  // which a small letter follows, and "userId" stays as it is.
  for (size_t place = 0; place < name.size() && IsCapital(name[place]) && !BeginsLaterWord(name, place); ++place)
    key[place] = ToSmall(name[place]);
  return key;
}

std::string ToSnakeCase(std::string_view name) {
  std::string key;
  for (size_t place = 0; place < name.size(); ++place) {
    if (BeginsLaterWord(name, place)) key += '_';
    key += ToSmall(name[place]);
  }
  return key;
}

}  // namespace

std::string FormatName(std::string_view name, NameFormatting formatting) {
  switch (formatting) {
    case NameFormatting::None:
      return std::string(name);
    case NameFormatting::CamelCase:
      return ToCamelCase(name);
    case NameFormatting::SnakeCase:
      return ToSnakeCase(name);
  }
  // Reached only by a value outside the enum, such as a cast number.
  throw std::invalid_argument("NameFormatting " + std::to_string(int(formatting)) + " not found");
}

}  // namespace vexmo::multiplayer
