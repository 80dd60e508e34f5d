#pragma once

#include <string>

#include "multiplayer/client/RoomParameters.h"

namespace vexmo::duel {

// What a new duel shall be like.
struct MatchMakingParameters {
  multiplayer::MatchmakerTemplateName matchmakerTemplateName;  // DuelRules names the two
  int minDifficulty = 0;
  int maxDifficulty = 100;

  std::string locale() const;
  std::string rankingNamespace() const { return locale(); }

  // As the server takes them. An invitation and a search name the share of picture questions differently.
  multiplayer::ParameterList ToClientParameters(const std::string& pictureShareKey) const;
};

struct InviteParameters {
  duel::MatchMakingParameters MatchMakingParameters;
  int64_t InviteeUserId = 0;
};

}  // namespace vexmo::duel
