#pragma once

#include <string>
#include <string_view>

namespace vexmo::social {

struct ExternalLinkConstants {
  static constexpr std::string_view GooglePlay = "market://details?id=org.example.vexmo";
  static constexpr std::string_view AppleAppStore = "itms-apps://example.org/app/vexmo";
  static constexpr std::string_view ZEPHFallback = "https://example.org/games/vexmo";
};

// The links by which a player invites somebody from outside the game, as the server's settings have them.
class StoreLinks {
 public:
  static constexpr std::string_view ConfigKey = "InviteStoreLinks";

  static std::string DuelInviteURL(const std::string& uid);  // names the local player; else the download link
  static std::string InviteStoreURL();
};

}  // namespace vexmo::social
