#pragma once

#include <chrono>

#include "server/core/Handlers.h"

namespace vexmo::server {

// A secret that lets whoever holds it do one thing in a player's name, once and soon. Only its hash is kept.
enum class TokenPurpose { Transfer, Recovery, NewPassword, Upload, PasswordForAnHour };

std::string NewToken();
std::string HashOf(std::string_view secret);

// Says when it expires. A player who has many open ones for this purpose loses the oldest, so the last always works.
int64_t KeepToken(Call& call, TokenPurpose purpose, const std::string& token, int64_t userId,
                  std::chrono::milliseconds lifetime);
// Whose it was; none when it is unknown, used or too old.
std::optional<int64_t> RedeemToken(Call& call, TokenPurpose purpose, const std::string& token);
// Another player's stays as it was.
bool RedeemTokenOf(Call& call, int64_t userId, TokenPurpose purpose, const std::string& token);
void RevokeTokens(Call& call, TokenPurpose purpose, int64_t userId);

}  // namespace vexmo::server
