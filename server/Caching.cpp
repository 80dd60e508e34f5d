/*
 * Hashes an answer together with the user's id, so equal answers differ between players.
 */
#include "server/Caching.h"

#include "engine/core/Encoding.h"
#include "engine/data/Hashes.h"

namespace vexmo::server {

std::string VersionOf(std::string_view answer, int64_t userId) {
  return ToHex(Sha1(fmt::format("{}:{}", userId, answer)));
}

}  // namespace vexmo::server
