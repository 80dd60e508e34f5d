/*
 * Gives the duel's commands their names and, for those that the players issue, a Create that
 * builds them. A command without data is made right here from its name alone; the others need a
 * payload and are put together in the source file. Those that the server writes have a name and no
 * Create.
 */
#pragma once

#include "duel/turn/Payloads.h"
#include "multiplayer/engine/AsyncInvokedCommand.h"

namespace vexmo::duel {

// What the players of a duel do. The client keeps nothing of a duel but the history of these commands.

struct JoinGameCommand {
  static constexpr const char* Name = "join_game";
  static multiplayer::AsyncInvokedCommand Create() { return {{Name}}; }
};

struct InviteCommand {
  static constexpr const char* Name = "invite_to_game";
  static multiplayer::AsyncInvokedCommand Create(int64_t inviteeUserId);
};

struct DeclineInviteCommand {
  static constexpr const char* Name = "decline_invite";
  static multiplayer::AsyncInvokedCommand Create() { return {{Name}}; }
};

struct SelectCategoryCommand {
  static constexpr const char* Name = "select_category";
  // Both arguments are int, so a swapped pair would compile: the category comes first, the round
  // second.
  static multiplayer::AsyncInvokedCommand Create(int categoryId, int roundIndex);
};

struct SubmitAnswersCommand {
  static constexpr const char* Name = "submit_answers";
  static multiplayer::AsyncInvokedCommand Create(int roundIndex, std::vector<Answer> answers);
};

struct ReRollQuestionsCommand {
  static constexpr const char* Name = "reroll";
  static multiplayer::AsyncInvokedCommand Create() { return {{Name}}; }
};

struct ResignCommand {
  static constexpr const char* Name = "resign";
  static multiplayer::AsyncInvokedCommand Create() { return {{Name}}; }
};

// The server writes these.

struct RerollOutcomeCommand {
  static constexpr const char* Name = "reroll_outcome";
};

struct RankingUpdatedCommand {
  static constexpr const char* Name = "ranking_updates";
};

struct TimeOutRoundCommand {
  static constexpr const char* Name = "timeout_round";
};

}  // namespace vexmo::duel
