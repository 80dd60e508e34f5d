#pragma once

#include "connector/records/Users.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// There is no social network to ask whose token this is: the table "social_tokens" stands in for it, filled by
// SocialNetworkSite.cpp. An id counts only together with a token that stands there for it.

connector::OptionalText SocialTokenOf(const connector::SessionUser& user);  // of either kind
std::optional<int64_t> AccountBySocialNetwork(Call& call, const connector::OptionalText& id,
                                              const connector::OptionalText& token);
std::vector<int64_t> AccountsLinkedTo(Call& call, const std::vector<std::string>& ids);
// Refuses what isn't proven, and an id that is another player's.
void LinkToSocialNetwork(Call& call, int64_t userId, const connector::OptionalText& id,
                         const connector::OptionalText& token);
void UnlinkFromSocialNetwork(Call& call, int64_t userId);

}  // namespace vexmo::server
