/*
 * Converts bytes to hexadecimal, Base64 and percent-escaped text and back. The functions share no
 * state; Base64 is left to OpenSSL's block functions, with sizes and padding settled here, while
 * unescaping passes its digit pairs to FromHex. A wrong hexadecimal digit or undecodable Base64
 * throws, but a malformed percent escape is kept as text.
 */
#include "engine/core/Encoding.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include <stdexcept>

#include "engine/core/Strings.h"

namespace vexmo {

namespace {
int HexDigit(char digit) {
  if (digit >= '0' && digit <= '9') return digit - '0';
  if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
  if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
  throw std::invalid_argument(fmt::format("no hexadecimal digit: {}", digit));
}

bool IsPlainInUrl(char character) {
  return (character >= '0' && character <= '9') || (character >= 'a' && character <= 'z') ||
         (character >= 'A' && character <= 'Z') || std::string_view("-_.~").find(character) != std::string_view::npos;
}
}  // namespace

std::string ToHex(std::string_view bytes) {
  constexpr char digits[] = "0123456789abcdef";
  std::string text;
  text.reserve(2 * bytes.size());
  // Unsigned, or bytes from 128 up could give a negative index.
  for (const unsigned char byte : bytes) text.append({digits[byte >> 4], digits[byte & 15]});
  return text;
}

std::string FromHex(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 2);
  for (; text.size() >= 2; text.remove_prefix(2)) bytes += char(HexDigit(text[0]) << 4 | HexDigit(text[1]));
  return bytes;
}

std::string ToBase64(std::string_view bytes) {
  // Every three bytes begun take four characters: 4 bytes give 8.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // one more for the zero that the library adds
  const auto* first = reinterpret_cast<const unsigned char*>(bytes.data());
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), first, int(bytes.size())));
  return text;
}

std::string FromBase64(std::string_view text) {
  text = Trim(text);  // the library passes over a line's end, behind which the padding would go unseen
  std::string bytes(text.size() / 4 * 3 + 1, '\0');
  const auto* first = reinterpret_cast<const unsigned char*>(text.data());
  const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), first, int(text.size()));
  const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  // The library answers -1 on failure; as a signed number that is below any padding, even 0.
  if (length < int(padding)) throw std::invalid_argument("no Base64");
  // Padding was decoded as zero bytes: "TQ==" gives 3, of which 1 stays.
  bytes.resize(length - padding);
  return bytes;
}

std::string EscapeUrl(std::string_view text) {
  std::string escaped;
  for (const char character : text)
    escaped += IsPlainInUrl(character) ? std::string(1, character) : fmt::format("%{:02X}", (unsigned char)character);
  return escaped;
}

std::string UnescapeUrl(std::string_view text) {
  const auto isDigit = [](unsigned char character) { return std::isxdigit(character) != 0; };
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i) {
    // At the last character i + 1 equals the size, which substr allows, giving an empty view.
    const std::string_view digits = text.substr(i + 1, 2);
    const bool isEscaped = text[i] == '%' && digits.size() == 2 && isDigit(digits[0]) && isDigit(digits[1]);
    plain += isEscaped ? FromHex(digits) : std::string(1, text[i]);
    // Passes over the digits, so that "%2541" becomes "%41" and isn't unescaped twice.
    if (isEscaped) i += 2;
  }
  return plain;
}

}  // namespace vexmo
