/*
 * Enciphers and deciphers whole texts in memory with OpenSSL. Both directions share Run, which
 * checks the lengths, picks the cipher by the size of the key and throws if a step fails.
 */
#include "engine/data/Cipher.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace vexmo {

namespace {
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// The order matters: OpenSSL takes 0 for deciphering and 1 for enciphering.
enum Direction { Deciphering, Enciphering };

std::string Run(Direction direction, std::string_view data, std::string_view key, std::string_view vector) {
  // OpenSSL gets bare pointers and reads as many bytes as the cipher needs, so shorter ones would
  // be read past their end.
  if ((key.size() != 16 && key.size() != 32) || vector.size() != 16)
    throw std::runtime_error("a cipher key has 16 or 32 bytes, its vector 16");
  const EVP_CIPHER* kind = key.size() == 32 ? EVP_aes_256_cbc() : EVP_aes_128_cbc();
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes: 32 bytes become 48, since a full block still gets another.
  std::string result(data.size() + 16, '\0');  // up to one block longer
  int length = 0, lastLength = 0;
  if (!EVP_CipherInit_ex(cipher.get(), kind, nullptr, Bytes(key), Bytes(vector), direction) ||
      !EVP_CipherUpdate(cipher.get(), Bytes(result), &length, Bytes(data), int(data.size())) ||
      !EVP_CipherFinal_ex(cipher.get(), Bytes(result) + length, &lastLength))
    throw std::runtime_error("the data doesn't fit its key");
  // Cuts off the room not used; only the final step knows how long the padding was.
  result.resize(length + lastLength);
  return result;
}
}  // namespace

std::string Cipher::Encrypt(std::string_view data, std::string_view key, std::string_view vector) {
  return Run(Enciphering, data, key, vector);
}

std::string Cipher::Decrypt(std::string_view data, std::string_view key, std::string_view vector) {
  return Run(Deciphering, data, key, vector);
}

}  // namespace vexmo
