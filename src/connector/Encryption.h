#pragma once

#include <string>
#include <string_view>

#include "engine/data/Gzip.h"

namespace vexmo::connector {

// The form in which requests, answers and passwords travel. The game server uses it too.
class Encryption {
 public:
  static std::string SharedKey();  // of requests and stored files

  static std::string CompressEncrypt(std::string_view json, std::string_view key, std::string_view vector);
  // Throws std::runtime_error for what isn't of this form.
  static std::string DecryptDecompress(std::string_view body, std::string_view key, std::string_view vector,
                                       size_t largest = Gzip::Largest);

  // Shows the server that a request comes from this game. Signed is the last part of the path.
  static std::string Ticket(std::string_view prefix, std::string_view version, std::string_view uri,
                            std::string_view session, std::string_view timestamp);
  static std::string Encode(std::string_view password, std::string_view salt);
  static std::string sha1WithSalt(std::string_view text, std::string_view salt);  // slow on purpose
};

}  // namespace vexmo::connector
