/*
 * Declares hash functions that take and return raw bytes in strings.
 */
#pragma once

#include <string>
#include <string_view>

namespace vexmo {

std::string Sha1(std::string_view data);  // 20 bytes
std::string Pbkdf2Sha1(std::string_view password, std::string_view salt, int rounds, size_t length);

}  // namespace vexmo
