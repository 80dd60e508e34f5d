#pragma once

#include <string>
#include <string_view>

#include "connector/Cacheable.h"

namespace vexmo::server {

// Changes with the answer and differs from player to player.
std::string VersionOf(std::string_view answer, int64_t userId);

// The answer with the keys to ask by next time, or "CACHE_OK" when the request brought just these. The version comes
// from the answer itself, so no handler has to remember to outdate a copy.
template <class Answer>
Answer UnlessCached(Answer answer, const connector::CacheableRequest<Answer>& request, int64_t userId) {
  answer.status = "OK";
  answer.cacheKey = answer.CacheIdentifier();
  answer.cacheTimestamp = VersionOf(ToText(answer), userId);
  if (request.cacheKey != answer.cacheKey || request.cacheTimestamp != answer.cacheTimestamp) return answer;

  // The plain members stay: by them the client finds its copy.
  Answer confirmation;
  ForEachField<Answer>([&](const auto& field) {
    if constexpr (std::is_member_object_pointer_v<decltype(field.member)>) {
      using Member = std::remove_cvref_t<decltype(answer.*field.member)>;
      if constexpr (std::is_arithmetic_v<Member> || std::is_convertible_v<Member, connector::OptionalText>)
        confirmation.*field.member = answer.*field.member;
    }
  });
  confirmation.status = "CACHE_OK";
  return confirmation;
}

}  // namespace vexmo::server
