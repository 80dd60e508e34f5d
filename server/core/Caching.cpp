/*
 * Hashes id and answer with a colon between, so 1 with "23" differs from 12 with "3".
 */
#include "server/core/Caching.h"

#include "server/core/Tokens.h"

namespace vexmo::server {

std::string VersionOf(std::string_view answer, int64_t userId) { return HashOf(fmt::format("{}:{}", userId, answer)); }

}  // namespace vexmo::server
