#include "connector/Encryption.h"

#include <fmt/format.h>

#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"
#include "engine/data/Cipher.h"
#include "engine/data/Gzip.h"
#include "engine/data/Hashes.h"
#include "engine/data/Secrets.h"

namespace vexmo::connector {

std::string Encryption::SharedKey() { return FromHex(Secrets::Get().key); }

std::string Encryption::CompressEncrypt(std::string_view json, std::string_view key, std::string_view vector) {
  return Cipher::Encrypt(Gzip::Compress(std::string("\xEF\xBB\xBF").append(json)), key, vector);
}

std::string Encryption::DecryptDecompress(std::string_view body, std::string_view key, std::string_view vector,
                                          size_t largest) {
  return Gzip::Decompress(Cipher::Decrypt(body, key, vector), largest);
}

std::string Encryption::Ticket(std::string_view prefix, std::string_view version, std::string_view uri,
                               std::string_view session, std::string_view timestamp) {
  const std::string_view segment = uri.substr(uri.rfind('/') + 1);
  return ToHex(Sha1(fmt::format("{}{}{}{}{}", prefix, version, segment, session, timestamp)));
}

std::string Encryption::Encode(std::string_view password, std::string_view salt) {
  return ToHex(Sha1(std::string(salt).append(password)));
}

std::string Encryption::sha1WithSalt(std::string_view text, std::string_view salt) {
  return UpperCase(ToHex(Pbkdf2Sha1(text, salt, 65536, 16)));
}

}  // namespace vexmo::connector
