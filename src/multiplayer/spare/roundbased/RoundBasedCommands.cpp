/*
 * Builds the commands that carry dictionary payloads, so that the header needn't know those
 * records; the end state goes along as bytes.
 */
#include "multiplayer/spare/roundbased/RoundBasedCommands.h"

#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"

namespace vexmo::multiplayer {

using Command = RoundBasedCommands::Command;

Command RoundBasedCommands::CreateInviteCommand(std::vector<int64_t> invitees) {
  return {Invite, DictionaryGenericPayload(ToJson(InviteToGameDictionaryPayload{std::move(invitees)}))};
}

Command RoundBasedCommands::CreateDeclineCommand(int64_t inviter) {
  return {Decline, DictionaryGenericPayload(ToJson(DeclineGameDictionaryPayload{inviter}))};
}

Command RoundBasedCommands::SetPlayerEndState(const std::map<std::string, std::string>& state) {
  return WithBytes(PlayerEndState, ToText(state));
}

// The round travels as bytes, while its index and score go into the dictionary, where the engine
// can read the index without knowing the game's record.
Command RoundBasedCommands::SubmitRoundOf(int roundIndex, double score, std::string bytes) {
  Command command = WithBytes(SubmitRound, std::move(bytes));
  command.GenericPayload.SetPayload(SubmitRoundDictionaryPayload{roundIndex, score});
  return command;
}

}  // namespace vexmo::multiplayer
