/*
 * Tests and rewrites text for addresses, file names and the screen, without keeping any state. The
 * mail check and Escape share IsLetterOrDigit, so widening it would change which mails are valid
 * and how files are named alike.
 */
#include "services/extensions/StringExtensions.h"

#include <curl/curl.h>

#include <memory>

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"

namespace vexmo::services {

namespace {
// Not empty, and nothing but letters, digits and these.
bool ConsistsOf(std::string_view text, std::string_view others) {
  return !text.empty() && std::all_of(text.begin(), text.end(), [others](char character) {
    return IsLetterOrDigit(character) || others.find(character) != others.npos;
  });
}
}  // namespace

bool IsLetterOrDigit(char character) {
  return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z') ||
         (character >= '0' && character <= '9');
}

bool IsValidUri(std::string_view text) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address(curl_url(), curl_url_cleanup);
  // No default scheme is allowed here, so curl refuses an address without one. Blanks pass, so
  // whoever sends the request has to encode them.
  if (curl_url_set(address.get(), CURLUPART_URL, std::string(text).c_str(), CURLU_ALLOW_SPACE) != CURLUE_OK)
    return false;
  // curl also knows schemes such as ftp, hence the second test.
  return StartsWithIgnoringCase(text, "http://") || StartsWithIgnoringCase(text, "https://");
}

bool IsValidEmail(std::string_view text) {
  const size_t at = text.find('@'), lastDot = text.rfind('.');
  if (at == text.npos || lastDot == text.npos || lastDot < at) return false;
  const std::string_view ending = text.substr(lastDot + 1);
  if (ending.size() < 2 || !ConsistsOf(ending, ":") || !ConsistsOf(text.substr(0, at), "_'+*$%^&!.-")) return false;
  const auto labels = Split(text.substr(at + 1, lastDot - at - 1), ".");
  return std::all_of(labels.begin(), labels.end(), [](const auto& label) { return ConsistsOf(label, "-"); });
}

std::string Escape(std::string_view text) {
  std::string escaped;
  // Goes byte by byte: a blank becomes "%20" and "é" in UTF-8 becomes "%c3%a9". CloudImageCache
  // names its files this way, so another spelling would miss those already on disk.
  for (const char character : text)
    if (IsLetterOrDigit(character) || std::string_view("-._~*()").find(character) != std::string_view::npos)
      escaped += character;
    else
      escaped += fmt::format("%{:02x}", static_cast<unsigned char>(character));
  return escaped;
}

std::string ConvertToCSharpFormat(std::string_view text) {
  std::string converted;
  for (int count = 0; !text.empty();) {
    const bool isPlaceholder = text.starts_with("%d") || text.starts_with("%s");
    // Placeholders are numbered in order of appearance; other bytes, a lone % included, are copied
    // as they are.
    converted += isPlaceholder ? fmt::format("{{{}}}", count++) : std::string(text.substr(0, 1));
    text.remove_prefix(isPlaceholder ? 2 : 1);
  }
  return converted;
}

std::string RemoveUnsupportedCharactersForTextComponent(std::string_view text) {
  std::string kept;
  for (size_t i = 0; i < text.size(); ++i) {
    const unsigned char byte = text[i], next = i + 1 < text.size() ? text[i + 1] : 0;
    if (byte < 0x20 || byte == 0x7f) continue;
    // U+0080 to U+009F are control characters too, in UTF-8 the byte c2 and then 80 to 9f. Both
    // bytes are skipped, while c2 a0, the no-break blank, stays.
    if (byte == 0xc2 && next >= 0x80 && next < 0xa0)
      ++i;
    else
      kept += text[i];
  }
  return Replace(kept, "\u202f", "\u00a0");
}

std::string Capitalize(std::string_view text) {
  const std::string_view first = Utf16Prefix(text, 1);
  return Culture::UpperCase(first) + std::string(text.substr(first.size()));
}

Colour TryParseColor(std::string_view text, Colour fallback) { return ParseColour(text).value_or(fallback); }

}  // namespace vexmo::services
