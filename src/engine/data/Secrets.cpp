/*
 * Keeps process-wide secrets that are read from a JSON file, and makes that file with random
 * contents when there is none. Get() reaches a holder whose constructor finds the path, writes new
 * secrets if needed, reads the file back and checks them. A file that fails the check is left as
 * it is and reported by an exception.
 */
#include "engine/data/Secrets.h"

#include <cstdlib>
#include <stdexcept>

#include "engine/core/Encoding.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo {

namespace {
std::string RandomText(size_t length, std::string_view characters) {
  std::string text;
  while (text.size() < length) {
    const auto byte = (unsigned char)Random::SecureBytes(1)[0];
    // Bytes beyond the last full multiple are drawn again, or the first characters would come up
    // more often: with 36 characters, 252 to 255 are dropped.
    if (byte < 256 / characters.size() * characters.size()) text += characters[byte % characters.size()];
  }
  return text;
}

Secrets NewSecrets() {
  constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyz";
  constexpr std::string_view lettersAndDigits = "abcdefghijklmnopqrstuvwxyz0123456789";
  return {ToHex(Random::SecureBytes(32)), ToHex(Random::SecureBytes(16)), RandomText(6, lettersAndDigits),
          RandomText(8, letters)};
}

std::filesystem::path Location() {
  const char* chosen = std::getenv("VEXMO_SECRETS");
  return chosen && *chosen ? std::filesystem::path(chosen) : Folders::Data() / "secrets.json";
}

bool IsComplete(const Secrets& secrets) {
  return FromHex(secrets.key).size() == 32 && FromHex(secrets.fileVector).size() == 16 &&
         !secrets.signaturePrefix.empty() && !secrets.passwordSalt.empty();
}

struct CurrentSecrets {
  Secrets secrets;

  CurrentSecrets() {
    const auto path = Location();
    // Game and server may start at the same moment; the first file wins.
    if (!Files::Exists(path)) Files::WriteNew(path, IndentedJsonText(ToJson(NewSecrets())));
    // Read back even after writing, so that the process that came second takes the first one's
    // secrets.
    const std::string text = Files::Read(path);
    try {
      secrets = FromText<Secrets>(text);
      if (IsComplete(secrets)) return;
    } catch (const std::exception&) {  // its message would quote the file
    }
    throw std::runtime_error("The secrets in " + path.string() + " are broken or incomplete");
  }
};
}  // namespace

const Secrets& Secrets::Get() { return ProcessWide<CurrentSecrets>().secrets; }

}  // namespace vexmo
