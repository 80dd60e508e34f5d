/*
 * Reads colours from names or hexadecimal codes and moves vectors and colours into and out of
 * JSON. Vectors are read through ReadNumbers, which accepts one number or an array; colour texts
 * are looked up in the palette first and then given to ParseColour. ParseColour answers nothing
 * for a bad text, whereas the JSON readers refuse it.
 */
#include "engine/core/Geometry.h"

#include <array>
#include <charconv>

#include "engine/core/Strings.h"
#include "engine/objects/Palette.h"

namespace vexmo {

namespace {

// The count has to equal the rows: spare places would have empty names, which an empty text
// matches.
constexpr std::array<std::pair<std::string_view, std::string_view>, 22> ColourNames = {{
    {"aqua", "#00FFFF"},   {"black", "#000000"},     {"blue", "#0000FF"},    {"brown", "#A52A2A"},
    {"cyan", "#00FFFF"},   {"darkblue", "#0000A0"},  {"fuchsia", "#FF00FF"}, {"green", "#008000"},
    {"grey", "#808080"},   {"lightblue", "#ADD8E6"}, {"lime", "#00FF00"},    {"magenta", "#FF00FF"},
    {"maroon", "#800000"}, {"navy", "#000080"},      {"olive", "#808000"},   {"orange", "#FFA500"},
    {"purple", "#800080"}, {"red", "#FF0000"},       {"silver", "#C0C0C0"},  {"teal", "#008080"},
    {"white", "#FFFFFF"},  {"yellow", "#FFFF00"},
}};

template <size_t Count>
std::array<float, Count> ReadNumbers(const Json& json, std::array<float, Count> values) {
  if (json.is_number()) {
    values.fill(json.get<float>());
    return values;
  }
  if (!json.is_array() || json.size() > Count || json.size() < 2) fields::Refuse(json, "coordinates");
  // Places that a shorter array leaves out keep the values passed in.
  for (size_t i = 0; i < json.size(); ++i) values[i] = static_cast<float>(fields::ToReal(json[i]));
  return values;
}

}  // namespace

std::optional<Colour> ParseColour(std::string_view text) {
  // The code found starts with "#", so this calls itself just once.
  for (const auto& [name, code] : ColourNames)
    if (EqualsIgnoringCase(text, name)) return ParseColour(code);
  if (text.empty() || text[0] != '#') return std::nullopt;
  text.remove_prefix(1);
  if (text.size() != 3 && text.size() != 4 && text.size() != 6 && text.size() != 8) return std::nullopt;
  const size_t digits = text.size() < 6 ? 1 : 2;
  // Alpha stays 1 when only three parts are given.
  std::array<float, 4> parts = {1, 1, 1, 1};
  for (size_t i = 0; i < text.size() / digits; ++i) {
    unsigned value = 0;
    const char* begin = text.data() + i * digits;
    const auto [end, error] = std::from_chars(begin, begin + digits, value, 16);
    // A wrong second digit stops the reading early, as in "1G", so the end is checked too.
    if (error != std::errc() || end != begin + digits) return std::nullopt;
    // One digit counts in fifteenths: 8 gives 8/15, the same as 88 with 136/255.
    parts[i] = static_cast<float>(value) / (digits == 1 ? 15.f : 255.f);
  }
  return Colour{parts[0], parts[1], parts[2], parts[3]};
}

std::string ColourText(Colour colour) {
  // Half rounds up: 0.5 gives 127.5 and so 80.
  const auto byte = [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
  return fmt::format("#{:02X}{:02X}{:02X}{:02X}", byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a));
}

void ReadJson(const Json& json, Vector2& value) {
  const auto [x, y] = ReadNumbers<2>(json, {});
  value = {x, y};
}
void WriteJson(Json& json, const Vector2& value) { json = {value.x, value.y}; }

void ReadJson(const Json& json, Vector3& value) {
  // Two coordinates leave z as it was.
  const auto [x, y, z] = ReadNumbers<3>(json, {0, 0, value.z});
  value = {x, y, z};
}
void WriteJson(Json& json, const Vector3& value) { json = {value.x, value.y, value.z}; }

void ReadJson(const Json& json, Colour& value) {
  if (!json.is_string()) fields::Refuse(json, "a colour");
  const auto& text = json.get_ref<const std::string&>();
  auto colour = Palette::Find(text);
  if (!colour) colour = ParseColour(text);
  if (!colour) fields::Refuse(json, "a colour");
  value = *colour;
}
void WriteJson(Json& json, const Colour& value) { json = ColourText(value); }

}  // namespace vexmo
