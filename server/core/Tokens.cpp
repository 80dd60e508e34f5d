/*
 * Keeps one-time secrets in a table under their hashes. A caller makes a token, stores it for a
 * purpose, a player and a lifetime, and later redeems it by showing it again: it is hashed, looked
 * up, and its row deleted. Times are milliseconds against call.now, and a token has expired at the
 * very moment of its expiration.
 */
#include "server/core/Tokens.h"

#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/data/Hashes.h"

namespace vexmo::server {

namespace {

constexpr int MostOpen = 10;

const Area tokens([](Handlers& handlers) {
  handlers.Table("tokens (hash text primary key, purpose integer, user integer, expiration integer)");
});

}  // namespace

std::string NewToken() { return ToHex(Random::SecureBytes(16)); }
std::string HashOf(std::string_view secret) { return ToHex(Sha1(secret)); }

int64_t KeepToken(Call& call, TokenPurpose purpose, const std::string& token, int64_t userId,
                  std::chrono::milliseconds lifetime) {
  call.database.Run("delete from tokens where expiration <= ?", call.now);
  // Skips the 9 newest by rowid and deletes the rest, since limit -1 means no limit. With the
  // insert below, at most 10 stay open.
  call.database.Run(
      "delete from tokens where rowid in "
      "(select rowid from tokens where purpose = ? and user = ? order by rowid desc limit -1 offset ?)",
      purpose, userId, MostOpen - 1);
  const int64_t expiration = call.now + lifetime.count();
  call.database.Run("insert into tokens values (?, ?, ?, ?)", HashOf(token), purpose, userId, expiration);
  return expiration;
}

std::optional<int64_t> RedeemToken(Call& call, TokenPurpose purpose, const std::string& token) {
  const std::string hash = HashOf(token);
  const auto userId = call.database.Value<int64_t>(
      "select user from tokens where hash = ? and purpose = ? and expiration > ?", hash, purpose, call.now);
  if (userId) call.database.Run("delete from tokens where hash = ?", hash);
  return userId;
}

bool RedeemTokenOf(Call& call, int64_t userId, TokenPurpose purpose, const std::string& token) {
  // The delete both checks and uses up the token, so a risen total is the sign that it matched.
  const int64_t before = call.database.TotalChanges();
  call.database.Run("delete from tokens where hash = ? and purpose = ? and user = ? and expiration > ?", HashOf(token),
                    purpose, userId, call.now);
  return call.database.TotalChanges() > before;
}

void RevokeTokens(Call& call, TokenPurpose purpose, int64_t userId) {
  call.database.Run("delete from tokens where purpose = ? and user = ?", purpose, userId);
}

}  // namespace vexmo::server
