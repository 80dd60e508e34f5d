#pragma once

#include <string>
#include <string_view>

namespace vexmo {

// AES in CBC mode with PKCS#7 padding, under a key of 16 or 32 bytes and an initialisation vector of 16. Throws
// std::runtime_error for any other length, and for what doesn't decipher.
class Cipher {
 public:
  static std::string Encrypt(std::string_view data, std::string_view key, std::string_view vector);
  static std::string Decrypt(std::string_view data, std::string_view key, std::string_view vector);
};

}  // namespace vexmo
