/*
 * Computes SHA-1 and PBKDF2 through OpenSSL and turns its failure results into exceptions. Both
 * functions write into a string made at its full size beforehand.
 */
#include "engine/data/Hashes.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace vexmo {

std::string Sha1(std::string_view data) {
  // These are raw bytes, not hex digits.
  std::string hash(20, '\0');
  if (!EVP_Digest(data.data(), data.size(), reinterpret_cast<unsigned char*>(hash.data()), nullptr, EVP_sha1(),
                  nullptr))
    throw std::runtime_error("SHA-1 is not available");
  return hash;
}

std::string Pbkdf2Sha1(std::string_view password, std::string_view salt, int rounds, size_t length) {
  std::string key(length, '\0');
  // Each started block of 20 bytes costs all rounds again: a length of 32 takes two blocks.
  if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()),
                              reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), rounds,
                              int(length), reinterpret_cast<unsigned char*>(key.data())))
    throw std::runtime_error("PBKDF2 is not available");
  return key;
}

}  // namespace vexmo
