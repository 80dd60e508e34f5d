#pragma once

#include <string>

#include "engine/data/Fields.h"

namespace vexmo {

// What this game and its server share, and nobody else knows. Made at random at the first start, in a file of the data
// folder that only the user can read, or the one named by VEXMO_SECRETS.
struct Secrets {
  std::string key;              // of files and requests, 64 hexadecimal digits
  std::string fileVector;       // 32 of them
  std::string signaturePrefix;  // 6 letters and digits
  std::string passwordSalt;     // 8 letters

  // Throws std::runtime_error, naming the file, when it can't be used: new ones would make all stored files unreadable.
  static const Secrets& Get();

  static constexpr auto Fields() {
    return FieldTable(Field("key", &Secrets::key), Field("fileVector", &Secrets::fileVector),
                      Field("signaturePrefix", &Secrets::signaturePrefix),
                      Field("passwordSalt", &Secrets::passwordSalt));
  }
};

}  // namespace vexmo
