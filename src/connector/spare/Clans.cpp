#include "connector/spare/Clans.h"

namespace vexmo::connector {

NonClanMemberRequest NonClanMemberRequest::Parse(const std::string& text) {
  Json request = ParseJson(text, "request to join");
  if (!request.is_object()) throw JsonError("request to join: expected an object, got " + text);
  return {std::move(request)};
}

std::string ClanResult::CacheIdentifier() const {
  if (cacheKey && !cacheKey->empty()) return *cacheKey;
  return "clan_" + (clan ? std::to_string(clan->Id) : "");
}

std::vector<NonClanMemberRequest> ClanResult::getNonMemberRequests() const {
  std::vector<NonClanMemberRequest> requests;
  if (!clan) return requests;
  for (const std::string& text : clan->NonMemberActionList.Items())
    requests.push_back(NonClanMemberRequest::Parse(text));
  return requests;
}

}  // namespace vexmo::connector
