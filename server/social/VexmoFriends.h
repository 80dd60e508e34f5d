#pragma once

#include "account/VexmoUser.h"
#include "server/core/Handlers.h"
#include "server/core/Limits.h"

namespace vexmo::server {

// Names of the cast, from firstFriends.json.
struct FirstFriends {
  std::vector<std::string> active, dormant;

  static constexpr auto Fields() {
    return FieldTable(Field("active", &FirstFriends::active), Field("dormant", &FirstFriends::dormant));
  }
};

// Each of the two adds the other, unless their own list is as long as that.
void AddEachOther(Call& call, int64_t one, int64_t other, size_t longest = LongestList);
// Whom the caller has added, in that order, each with the rating in this locale. Adding needs no consent.
std::vector<account::VexmoUser> FriendsOfCaller(Call& call, const std::string& locale);

}  // namespace vexmo::server
