#pragma once

#include "duel/DuelRules.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

constexpr const char* DuelRanking = duel::DuelRules::RankingTemplate;
constexpr double FirstDuelRating = 1000;

// None before the player's first duel in this namespace, which is a locale.
std::optional<double> DuelRatingOf(Call& call, int64_t userId, const std::string& nameSpace);
int ShownDuelRatingOf(Call& call, int64_t userId, const std::string& nameSpace);  // whole, and the first for none
void SetDuelRating(Call& call, int64_t userId, const std::string& nameSpace, double rating);

}  // namespace vexmo::server
