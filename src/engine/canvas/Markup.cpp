/*
 * Turns text with tags into plain text and lists of spans and pictures that refer to positions in
 * it. Parse copies everything up to a "<" and lets its inner function read what lies before the
 * next ">"; whatever that doesn't know stays visible as text. Positions count the bytes of the
 * text written so far, without tags.
 */
#include "engine/canvas/Markup.h"

#include <charconv>

#include "engine/canvas/InlineSprites.h"
#include "engine/core/Strings.h"

namespace vexmo {

namespace {

// The Unicode object replacement character holds the place of a picture in the text.
constexpr std::string_view ObjectMark = "\uFFFC";

struct Tag {
  std::string_view name;
  std::string_view value;  // after "=", without quotes
  std::string_view rest;   // further members
};

// Quoted text ends at the same quote, other text at a space, and both at the end if that is
// missing. From "set" name="x" it takes set and leaves the name as rest.
std::string_view Unquoted(std::string_view text, std::string_view* rest = nullptr) {
  const char quote = text.empty() ? ' ' : text.front();
  const bool isQuoted = quote == '"' || quote == '\'';
  if (isQuoted) text.remove_prefix(1);
  const size_t end = std::min(text.find(isQuoted ? quote : ' '), text.size());
  if (rest) *rest = text.substr(std::min(end + 1, text.size()));
  return text.substr(0, end);
}

Tag Read(std::string_view inside) {
  const size_t end = std::min(inside.find_first_of("= "), inside.size());
  Tag tag{inside.substr(0, end), {}, {}};
  if (end < inside.size() && inside[end] == '=')
    tag.value = Unquoted(inside.substr(end + 1), &tag.rest);
  else
    tag.rest = inside.substr(std::min(end + 1, inside.size()));
  return tag;
}

std::string_view Member(std::string_view rest, std::string_view name) {
  const size_t at = rest.find(std::string(name) + "=");
  return at == rest.npos ? std::string_view() : Unquoted(rest.substr(at + name.size() + 1));
}

// "40", or "200%" as a factor below 0.
std::optional<float> ReadSize(std::string_view text) {
  float size = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
  // Sizes of 0 or less are refused, which leaves the sign free to mark a factor: 200% becomes -2.
  // Other units, as in 40px, are refused below.
  if (error != std::errc() || size <= 0 || size > 10000) return std::nullopt;
  const std::string_view unit(end, static_cast<size_t>(text.data() + text.size() - end));
  if (unit == "%") return -size / 100;
  return unit.empty() ? std::optional(size) : std::nullopt;
}

// <sprite=0>, <sprite="set" name="x">, <sprite="set" index=0>, <sprite name="x">
SpriteRef FindInline(const Tag& tag) {
  std::string_view name = Member(tag.rest, "name");
  if (name.empty()) name = Member(tag.rest, "index");
  return InlineSprites::Find(tag.value, name);
}

}  // namespace

Markup Markup::Parse(std::string_view content) {
  Markup markup;
  struct Open {
    std::string_view name;
    size_t span;
  };
  std::vector<Open> open;
  const auto read = [&](std::string_view inside) {
    if (inside.starts_with("/")) {
      // Searches from the innermost tag outward but not just the last one, so spans may overlap: a
      // bold one can close while an italic one opened inside it goes on.
      const auto last =
          std::find_if(open.rbegin(), open.rend(), [&](const Open& each) { return each.name == inside.substr(1); });
      if (last == open.rend()) return false;
      markup.spans[last->span].to = markup.text.size();
      // The base of a reverse iterator lies one element further on, hence the step before
      // converting.
      open.erase(std::next(last).base());
      return true;
    }
    const Tag tag = Read(inside);
    if (tag.name == "sprite") {
      // Noted before the mark is added, so the position is that of the mark itself. A sprite isn't
      // opened, so a closing tag for it stays text.
      markup.pictures.push_back({markup.text.size(), FindInline(tag)});
      markup.text += ObjectMark;
      return true;
    }
    Span span{markup.text.size(), 0};
    if (tag.name == "b")
      span.isBold = true;
    else if (tag.name == "i")
      span.isItalic = true;
    else if (tag.name == "color" && ParseColour(tag.value))
      span.colour = ParseColour(tag.value);
    else if (const auto size = tag.name == "size" ? ReadSize(tag.value) : std::nullopt)
      span.size = *size;
    else
      return false;
    // Keeps an index, since adding spans may move them in memory.
    open.push_back({tag.name, markup.spans.size()});
    markup.spans.push_back(span);
    return true;
  };
  while (!content.empty()) {
    const size_t begin = std::min(content.find('<'), content.size());
    markup.text += content.substr(0, begin);
    content.remove_prefix(begin);
    if (content.empty()) break;
    const size_t end = content.find('>');
    if (end != content.npos && read(content.substr(1, end - 1))) {
      content.remove_prefix(end + 1);
    } else {
      // Only the "<" becomes text and reading goes on right behind it. In "a < b <b>c</b>" the
      // first one fails, yet the bold tag after it is still found.
      markup.text += '<';
      content.remove_prefix(1);
    }
  }
  // Tags that were never closed reach to the end of the text.
  for (const Open& each : open) markup.spans[each.span].to = markup.text.size();
  return markup;
}

std::string Markup::Escape(std::string_view text) { return EscapeMarkup(text); }

}  // namespace vexmo
