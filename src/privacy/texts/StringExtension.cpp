/*
 * Stateless helpers for texts and colours. The largest turns HTML into the simpler markup of the
 * texts in two passes: it first strips the attributes from known tags, then replaces whole tags
 * and entities from a table. The others shape names for events, escape text for addresses, check
 * what was typed and brighten a colour; escaping and the check of e-mail addresses are passed on
 * to shared functions.
 */
#include "privacy/texts/StringExtension.h"

#include <algorithm>

#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::privacy {

using services::IsLetterOrDigit;

namespace {

constexpr std::string_view TagsWithAttributes[] = {"<div", "<span", "<p",  "<font", "<ol", "<li", "<em", "<img",
                                                   "<h1",  "<h2",   "<h3", "<h4",   "<h5", "<h6", "<a"};
constexpr std::string_view LineBreak = "\r\n";
// Applied from top to bottom, each on the result of the one before. The first row must precede
// those for single paragraph tags, which would break up what it looks for. Its text is in two
// pieces because two question marks and a left bracket in a row form a trigraph where those are
// enabled. Only the closing paragraph tag gives a line break, so a paragraph ends with one but
// doesn't begin with one.
constexpr std::pair<std::string_view, std::string_view> Replacements[] = {{"<p>?"
                                                                           "?</p>",
                                                                           ""},
                                                                          {"<br />", LineBreak},
                                                                          {"<br>", LineBreak},
                                                                          {"<p>", ""},
                                                                          {"</p>", LineBreak},
                                                                          {"<ol>", ""},
                                                                          {"</ol>", ""},
                                                                          {"<li>", "• "},
                                                                          {"</li>", ""},
                                                                          {"<em>", "<color=#000000>"},
                                                                          {"</em>", "</color>"},
                                                                          {"<strong>", "<color=#000000>"},
                                                                          {"</strong>", "</color>"},
                                                                          {"<b>", "<color=#000000>"},
                                                                          {"</b>", "</color>"},
                                                                          {"<div>", ""},
                                                                          {"</div>", ""},
                                                                          {"<font>", ""},
                                                                          {"</font>", ""},
                                                                          {"<img>", ""},
                                                                          {"<span>", ""},
                                                                          {"</span>", ""},
                                                                          {"&nbsp;", ""},
                                                                          {"&amp;", "&"},
                                                                          {"&rsquo;", "'"},
                                                                          {"&ldquo;", "\""},
                                                                          {"&rdquo;", "\""},
                                                                          {"&ndash;", "-"},
                                                                          {"&mdash;", "-"},
                                                                          {"&gt;", ">"}};

// Cuts what lies between the tag's name and its closing bracket. With a tag of two characters at 0
// and the bracket at 7, positions 2 to 6 go and the search continues at 2, where the bracket now
// is. Without a closing bracket the text stays as it is.
void StripAttributes(std::string& text, std::string_view tag) {
  for (size_t start = text.find(tag); start != std::string::npos; start = text.find(tag, start)) {
    start += tag.size();
    const size_t end = text.find('>', start);
    if (end != std::string::npos) text.erase(start, end - start);
  }
}

template <class Allowed>
bool HasOnly(std::string_view text, const Allowed& allowed) {
  // The check for empty is needed, as all_of is true for no characters at all.
  return !text.empty() && std::all_of(text.begin(), text.end(), allowed);
}

}  // namespace

std::string StringExtension::ApplyEventFormatting(std::string_view text) {
  return Replace(Replace(LowerCase(text), " ", "_"), "&", "and");
}

std::string StringExtension::ConvertHtmlTags(std::string text) {
  // Attributes go first, since the table matches only bare tags: a paragraph with a class would
  // otherwise stay in the text.
  for (const std::string_view tag : TagsWithAttributes) StripAttributes(text, tag);
  for (const auto& [from, to] : Replacements) text = Replace(text, from, to);
  return text;
}

std::string StringExtension::Escape(std::string_view text) { return EscapeUrl(text); }

bool StringExtension::IsValidEmail(std::string_view text) { return services::IsValidEmail(text); }

bool StringExtension::IsValidUri(std::string_view text) {
  for (const std::string_view scheme : {"https://", "http://"})
    if (StartsWithIgnoringCase(text, scheme)) {
      // The scheme may be in either case. Something must follow it, and front needs that too.
      const std::string_view rest = text.substr(scheme.size());
      // Read as unsigned, because the bytes of letters beyond ASCII could otherwise be negative
      // and fail against the space. That comparison turns down spaces and control characters.
      return !rest.empty() && IsLetterOrDigit(rest.front()) &&
             HasOnly(rest, [](unsigned char each) { return each > ' ' && each != 0x7f && each != '\\'; });
    }
  return false;
}

Colour ColorExtension::Luminance(const Colour& colour, float amount) {
  // With an amount of 0.2, 0.5 becomes 0.6; with 0.5, 0.8 would be 1.2 and is held at 1. Black
  // stays black whatever the amount, as each channel grows by a share of itself.
  const auto brighten = [amount](float channel) { return std::clamp(channel + channel * amount, 0.f, 1.f); };
  return {brighten(colour.r), brighten(colour.g), brighten(colour.b), 1};
}

}  // namespace vexmo::privacy
