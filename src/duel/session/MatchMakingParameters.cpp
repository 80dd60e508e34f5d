/*
 * Gathers a new duel's settings, the player's locale and the configured share of picture questions
 * into the text parameters for the server.
 */
#include "duel/session/MatchMakingParameters.h"

#include "backend/HubModules.h"
#include "duel/config/ClassicGameConfig.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

std::string MatchMakingParameters::locale() const { return services::VXLanguageHelper::GetCurrentLocale(); }

multiplayer::ParameterList MatchMakingParameters::ToClientParameters(const std::string& pictureShareKey) const {
  const auto config = backend::ClientProperty<ClassicGameConfig>(ClassicGameConfig::key);
  // The locale fills three of the entries, and numbers become text: the default difficulties give
  // "0" and "100".
  return {{"difficultyMin", std::to_string(minDifficulty)},
          {"difficultyMax", std::to_string(maxDifficulty)},
          {"locale", locale()},
          {pictureShareKey, std::to_string(config.PercentImageQuestions)},
          {"rankingNamespace", rankingNamespace()},
          {"poolId", locale()}};
}

}  // namespace vexmo::duel
