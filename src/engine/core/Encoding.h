#pragma once

#include <string>
#include <string_view>

namespace vexmo {

// Bytes travel in a std::string.

std::string ToHex(std::string_view bytes);  // lower case
// Either case; a last odd digit is passed over. Throws std::invalid_argument at anything but a digit.
std::string FromHex(std::string_view text);

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // throws std::invalid_argument

// Percent signs for everything but letters, digits and "-", "_", ".", "~".
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);  // a percent sign without its two digits stays

}  // namespace vexmo
