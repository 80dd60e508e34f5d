/*
 * Carries the opponent and the messages of one chat; it is valid once an opponent is set.
 */
#pragma once

#include "account/VexmoUser.h"
#include "backend/chat/ChatThread.h"
#include "ui/views/IViewModel.h"

namespace vexmo::social {

struct ChatViewModelV2 : ui::IViewModel {
  std::optional<account::VexmoUser> Opponent;
  std::vector<backend::ChatMessage> ChatMessages;

  bool IsValid() const { return Opponent.has_value(); }
};

}  // namespace vexmo::social
