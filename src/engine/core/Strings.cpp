/*
 * Walks UTF-8 text one code point at a time with ICU and builds counting, case mapping, comparison
 * and trimming on that walk. TakeCharacter shortens the view it is given, so a loop over it ends
 * once the view is empty. Split, Replace and FillIn look for bytes instead and copy what lies
 * between the matches. Trim and Utf16Prefix return views into the caller's text, which has to
 * outlive them.
 */
#include "engine/core/Strings.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include "engine/core/Numbers.h"

namespace vexmo {

namespace {
// Takes the first character; a byte that begins none counts as one of its own.
UChar32 TakeCharacter(std::string_view& text) {
  // The text must not be empty, since the macro reads its first byte unasked. Malformed input
  // comes back as U+FFFD.
  int32_t length = 0;
  UChar32 character;
  U8_NEXT_OR_FFFD(text.data(), length, int32_t(text.size()), character);
  text.remove_prefix(length);
  return character;
}

void Append(std::string& text, UChar32 character) {
  char bytes[U8_MAX_LENGTH];
  int32_t length = 0;
  // The unchecked macro needs a valid code point, which TakeCharacter and ICU's case mappings
  // give.
  U8_APPEND_UNSAFE(bytes, length, character);
  text.append(bytes, length);
}

template <class Change>
std::string EachCharacter(std::string_view text, Change change) {
  std::string changed;
  // A first guess only: a mapped character may take fewer or more bytes, and a malformed byte
  // grows to the three of U+FFFD.
  changed.reserve(text.size());
  while (!text.empty()) Append(changed, change(TakeCharacter(text)));
  return changed;
}
}  // namespace

size_t CharacterCount(std::string_view text) {
  size_t count = 0;
  for (; !text.empty(); ++count) TakeCharacter(text);
  return count;
}

size_t Utf16Length(std::string_view text) {
  size_t length = 0;
  while (!text.empty()) length += U16_LENGTH(TakeCharacter(text));
  return length;
}

std::string_view Utf16Prefix(std::string_view text, size_t units) {
  std::string_view rest = text;
  while (!rest.empty()) {
    // Taken from a copy, so that a character that doesn't fit stays in rest and out of the result.
    // With 2 units, "a😀b" gives "a": one unit is left, and the emoji needs two.
    std::string_view next = rest;
    const size_t length = U16_LENGTH(TakeCharacter(next));
    if (length > units) break;
    units -= length;
    rest = next;
  }
  return text.substr(0, text.size() - rest.size());
}

// One code point becomes one, so "ß" stays as it is rather than turning into "SS".
std::string UpperCase(std::string_view text) { return EachCharacter(text, u_toupper); }
std::string LowerCase(std::string_view text) { return EachCharacter(text, u_tolower); }

int CompareIgnoringCase(std::string_view a, std::string_view b) {
  while (!a.empty() && !b.empty()) {
    const auto first = u_toupper(TakeCharacter(a)), second = u_toupper(TakeCharacter(b));
    if (first != second) return first < second ? -1 : 1;
  }
  // One text has run out: the longer one sorts later, so "ab" against "abc" gives 0 - 1 = -1.
  return int(!a.empty()) - int(!b.empty());
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return CompareIgnoringCase(a, b) == 0; }

bool StartsWithIgnoringCase(std::string_view text, std::string_view start) {
  while (!text.empty() && !start.empty())
    if (u_toupper(TakeCharacter(text)) != u_toupper(TakeCharacter(start))) return false;
  // Anything left of start means that the text ended first. An empty start fits every text.
  return start.empty();
}

bool IsBlank(std::string_view text) { return Trim(text).empty(); }

std::string_view Trim(std::string_view text) {
  while (!text.empty()) {
    std::string_view rest = text;
    if (!u_isUWhiteSpace(TakeCharacter(rest))) break;
    text = rest;
  }
  while (!text.empty()) {
    int32_t start = int32_t(text.size());
    UChar32 last;
    // Steps back over one whole character, which leaves in start the length of the text without
    // it.
    U8_PREV_OR_FFFD(text.data(), 0, start, last);
    if (!u_isUWhiteSpace(last)) break;
    text = text.substr(0, start);
  }
  return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  // An empty separator would be found at 0 forever without shortening the text.
  if (separator.empty()) return {std::string(text)};
  std::vector<std::string> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
  if (from.empty()) return std::string(text);
  std::string replaced;
  // The search goes on behind the match, so inserted text is never searched: "a" to "aa" turns
  // "aa" into "aaaa".
  for (size_t found; (found = text.find(from)) != text.npos; text.remove_prefix(found + from.size()))
    replaced.append(text.substr(0, found)).append(to);
  return replaced.append(text);
}

std::string FillIn(std::string_view pattern, const std::vector<std::string>& values) {
  std::string filled;
  while (!pattern.empty()) {
    const size_t start = pattern.find('{');
    filled += pattern.substr(0, start);
    if (start == pattern.npos) break;
    pattern.remove_prefix(start);
    const size_t end = pattern.find('}');
    const auto inside = end == pattern.npos ? std::string_view() : pattern.substr(1, end - 1);
    const auto index = ParseInteger<size_t>(inside.substr(0, inside.find(':')));
    const bool isKnown = index && *index < values.size();
    // Without a value only the brace is copied, and the search resumes right behind it. With one
    // value, "{7} {0}" keeps "{7} " and still fills in the rest.
    filled += isKnown ? std::string_view(values[*index]) : pattern.substr(0, 1);
    pattern.remove_prefix(isKnown ? end + 1 : 1);
  }
  return filled;
}

// No tag begins with a word joiner, and nothing is drawn for one.
std::string EscapeMarkup(std::string_view text) { return Replace(text, "<", "<\u2060"); }

}  // namespace vexmo
