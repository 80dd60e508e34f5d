/*
 * Builds the invitation links from settings that the server supplies, read anew at each call. A
 * duel link needs the server's pattern; without one the plain download link takes its place, and
 * without that a constant built into the game.
 */
#include "social/invites/StoreLinks.h"

#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "engine/core/Strings.h"

namespace vexmo::social {

namespace {

struct InviteStoreLinksConfig {
  std::string DownloadLink;
  std::string DuelInviteLink;  // {0} the inviter's locale, {1} the inviter's id, {2} the invite's

  static constexpr auto Fields() {
    using C = InviteStoreLinksConfig;
    return FieldTable(Field("DownloadLink", &C::DownloadLink), Field("DuelInviteLink", &C::DuelInviteLink));
  }
};

InviteStoreLinksConfig GetServerConfig() {
  return backend::ClientProperty<InviteStoreLinksConfig>(StoreLinks::ConfigKey);
}

}  // namespace

std::string StoreLinks::DuelInviteURL(const std::string& uid) {
  const std::string pattern = GetServerConfig().DuelInviteLink;
  if (pattern.empty()) return InviteStoreURL();
  const account::VexmoUser user = account::VexmoUserExtensions::GetLocalUser();
  // The order follows the placeholders: a pattern ending in "{0}/{1}/{2}" ends in "sv/42/ab" for
  // locale sv, user 42 and invite ab.
  return FillIn(pattern, {user.locale.value_or(""), std::to_string(user.userId), uid});
}

std::string StoreLinks::InviteStoreURL() {
  const std::string link = GetServerConfig().DownloadLink;
  return link.empty() ? std::string(ExternalLinkConstants::ZEPHFallback) : link;
}

}  // namespace vexmo::social
