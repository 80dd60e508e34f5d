/*
 * Tells whether a text shown in another language means a given English one. The constructor turns
 * each term of the fallback language and its translation into a pair of patterns. Translate
 * matches an English text against them and carries the values over into the translation, and Means
 * keeps the results by English text.
 */
#include "walks/proofs/Wording.h"

#include "engine/canvas/Markup.h"
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "services/texts/TermTable.h"

namespace vexmo::walks {

namespace {

std::string AsPattern(const std::string& text) {
  return Replace(Replace(Markup::Parse(text).text, "%s", "{0}"), "%d", "{0}");
}

// Whether the pattern gives this text, and with which values.
bool Match(std::string_view pattern, std::string_view text, std::vector<std::string>& values) {
  // The value of a hole grows from one character until the rest fits: "{0} of {1}" finds 3 and 10
  // in "3 of 10". A hole numbered beyond the values fails, and a value is written only once the
  // rest has matched.
  const size_t hole = pattern.find('{'), end = pattern.find('}', hole);
  if (end == pattern.npos) return EqualsIgnoringCase(pattern, text);
  const size_t index = pattern[hole + 1] - '0';
  if (index >= values.size() || !EqualsIgnoringCase(pattern.substr(0, hole), text.substr(0, hole))) return false;
  for (size_t rest = hole + 1; rest <= text.size(); ++rest)
    if (Match(pattern.substr(end + 1), text.substr(rest), values)) {
      values[index] = text.substr(hole, rest - hole);
      return true;
    }
  return false;
}

}  // namespace

Wording::Wording(const std::string& language) {
  services::TermTable translated = services::ReadTerms(language);
  for (const auto& [term, text] : services::ReadTerms(std::string(services::Localisation::Fallback)))
    _pairs.push_back({AsPattern(text), AsPattern(translated[term])});
}

bool Wording::Means(const std::string& shown, const std::string& english) {
  if (shown == english) return true;
  if (!_known.contains(english)) _known[english] = Translate(english);
  return std::ranges::any_of(_known[english], [&](const std::string& text) { return EqualsIgnoringCase(text, shown); });
}

std::vector<std::string> Wording::Translate(const std::string& english) const {
  std::vector<std::string> texts;
  for (const Pair& pair : _pairs) {
    std::vector<std::string> values(3);
    if (pair.english == pair.translated || !Match(pair.english, english, values)) continue;
    texts.push_back(FillIn(pair.translated, values));
    // The first value may be a term itself and is then translated too. A pattern that is nothing
    // but {0} gives back the whole text, and would recurse without end.
    if (values[0].empty() || values[0].size() == english.size()) continue;
    for (const std::string& inner : Translate(values[0]))
      texts.push_back(FillIn(pair.translated, {inner, values[1], values[2]}));
  }
  return texts;
}

}  // namespace vexmo::walks
