/*
 * Gathers the colours and text styles of all look files into one process-wide table and answers
 * lookups from it. Colours are found by name with an optional opacity, and text settings are laid
 * over the style they name. Contrast compares two colours by luminance, which TextOn uses to
 * choose between ink and white.
 */
#include "engine/objects/Palette.h"

#include <charconv>

#include "engine/core/ProcessWide.h"
#include "engine/objects/AssetFiles.h"

namespace vexmo {

namespace {

struct Look {
  std::map<std::string, Colour, std::less<>> colours;
  std::map<std::string, Json> textStyles;

  Look() {
    const AssetFiles files("look");
    for (const std::string& file : files.Names()) Add(files.Read(file), "look/" + file + ".json: ");
  }

  // Takes a copy because [] adds an empty entry for a section that is absent, which the loops then
  // pass over.
  void Add(Json content, const std::string& origin) {
    for (const auto& [name, code] : content["colours"].items()) {
      const auto colour = ParseColour(code.get<std::string>());
      if (!colour) throw JsonError(origin + name + " is no colour");
      // emplace never overwrites, so a name used twice throws instead of depending on the order of
      // files.
      if (!colours.emplace(name, *colour).second) throw JsonError(origin + "the name " + name + " is taken");
    }
    for (const auto& [name, style] : content["textStyles"].items())
      if (!textStyles.emplace(name, style).second) throw JsonError(origin + "the name " + name + " is taken");
  }
};

// Undoes the sRGB curve of each channel before weighting. The weights add up to 1: black gives 0,
// white 1.
float Luminance(const Colour& colour) {
  const auto linear = [](float part) {
    return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * linear(colour.r) + 0.7152f * linear(colour.g) + 0.0722f * linear(colour.b);
}

}  // namespace

std::optional<Colour> Palette::Find(std::string_view name) {
  const auto& colours = ProcessWide<Look>().colours;
  const size_t slash = name.find('/');
  const auto found = colours.find(name.substr(0, slash));
  if (found == colours.end()) return std::nullopt;
  if (slash == std::string_view::npos) return found->second;
  unsigned percent = 0;
  const char* const last = name.data() + name.size();
  const auto [end, error] = std::from_chars(name.data() + slash + 1, last, percent);
  // The number must reach the end of the name: "White/20" gives alpha 0.2, while "White/",
  // "White/20%" and "White/101" give none.
  if (error != std::errc() || end != last || percent > 100) return std::nullopt;
  return found->second.WithAlpha(static_cast<float>(percent) / 100);
}

Colour Palette::Named(std::string_view name) {
  if (const auto colour = Find(name)) return *colour;
  throw JsonError("there is no colour " + std::string(name));
}

Colour Palette::TextOn(const Colour& ground) {
  const Colour ink = Named("Ink"), white = Named("White");
  return Contrast(ink, ground) > Contrast(white, ground) ? ink : white;
}

Json Palette::WithStyle(Json settings) {
  if (!settings.contains("style")) return settings;
  const auto name = settings["style"].get<std::string>();
  const auto& styles = ProcessWide<Look>().textStyles;
  const auto found = styles.find(name);
  if (found == styles.end()) throw JsonError("there is no text style " + name);
  // Starts from the style and lets the text's own settings overwrite it: size 40 over a style with
  // size 60 and a colour gives size 40 in that colour.
  Json merged = found->second;
  settings.erase("style");
  merged.update(settings);
  return merged;
}

float Contrast(const Colour& one, const Colour& other) {
  // The 0.05 keeps the divisor above zero: white on black is 1.05 / 0.05 = 21.
  const float first = Luminance(one) + 0.05f, second = Luminance(other) + 0.05f;
  return std::max(first, second) / std::min(first, second);
}

}  // namespace vexmo
