#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace vexmo::shell {

struct FTUEChatMessage {
  explicit FTUEChatMessage(std::string_view text);  // gives "<color=?>" the colour of highlights

  const std::string Text;
};

// What the host tells a player who is here for the first time.
struct FTUEMessages {
  static std::vector<FTUEChatMessage> GetMessages();  // fewer for somebody who has played duels before
};

}  // namespace vexmo::shell
