/*
 * Builds the greeting from localised texts: five steps for somebody who has played a classic game,
 * seven for everybody else.
 */
#include "shell/greeting/FTUEMessages.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"

namespace vexmo::shell {

FTUEChatMessage::FTUEChatMessage(std::string_view text) : Text(Replace(text, "<color=?>", "<color=#0e97ef>")) {}

std::vector<FTUEChatMessage> FTUEMessages::GetMessages() {
  const bool hasPlayed = account::VexmoUserExtensions::UserHavePlayedClassicGame();
  std::vector<FTUEChatMessage> messages;
  // A new player's keys run from ftue_speech_new_free_step_1 to ftue_speech_new_free_step_7.
  for (int step = 1; step <= (hasPlayed ? 5 : 7); ++step)
    messages.emplace_back(
        services::Localisation::Text(fmt::format("ftue_speech_{}_free_step_{}", hasPlayed ? "native" : "new", step)));
  return messages;
}

}  // namespace vexmo::shell
