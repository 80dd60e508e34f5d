#pragma once

#include <chrono>

#include "server/core/Handlers.h"

namespace vexmo::server {

// One of the synthesised players of server/data/cast.json. They are ordinary accounts that nobody can log in to, and
// what they do goes through the same rules as a person's moves.
struct CastMember {
  int64_t userId = 0;
  double skill = 0;  // the share of all questions that they answer rightly
  double pace = 0;   // 0 is the quickest, 1 the slowest
  double rating = 0;

  bool Knows(int percentCorrect, Chance& chance) const;
  // How long they take over something that takes between these two.
  std::chrono::milliseconds Takes(std::chrono::milliseconds least, std::chrono::milliseconds most,
                                  Chance& chance) const;
};

std::vector<CastMember> Cast(Call& call);
std::optional<CastMember> CastMemberOf(Call& call, int64_t userId);  // none for a person
std::optional<int64_t> CastMemberNamed(Call& call, const std::string& name);

}  // namespace vexmo::server
