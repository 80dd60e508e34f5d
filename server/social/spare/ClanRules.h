#pragma once

#include "connector/spare/ClanRequests.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

enum class ClanRank { Outsider, Member, Moderator, Leader };

ClanRank RankOf(const connector::Clan& clan, int64_t userId);
int64_t RequesteeOf(const std::string& requestToJoin);
// The list of all who are in any clan. A player is in one at a time, so a second entry is refused.
void EnterClanMember(Call& call, int64_t userId);
void StrikeClanMember(Call& call, int64_t userId);

std::vector<connector::ClanActionWithDescription> AllClanActions();
// In the name of the player who calls. Refuses what that one's rank doesn't allow.
void DoClanAction(Call& call, connector::Clan& clan, const connector::ClanApiInvocation& invocation);

}  // namespace vexmo::server
