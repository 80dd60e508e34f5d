#pragma once

#include <set>

#include "services/container/AbstractService.h"
#include "shell/links/DeepLinkAction.h"

namespace vexmo::connector {
struct Settings;
}
namespace vexmo::multiplayer {
struct GameStartCompleted;
}
namespace vexmo::platform {
struct DynamicLink;
}

namespace vexmo::shell {

// Runs the actions of the links that reach the game. Links from before the home page is up wait for it and for the
// server's settings, also when the game is closed meanwhile, and later ones while an advertisement covers the game; the
// same link runs once a login.
class DeepLinkingService : public services::AbstractService {
 public:
  static DeepLinkingService& Instance();

  void OnDeferredDeeplink(const std::string& url);
  void OnDynamicLinkReceived(const platform::DynamicLink& link);
  // These drop a link that comes too early. A forced one never does, and may repeat a prefix.
  void OnDeepLinkActivated(const std::string& url) { InvokeDeepLink(url, false); }
  void InvokeDeepLink(const std::string& url, bool force);

  static bool HasLeftForLink();  // the player has logged out to follow one

  void OnLoad() override;

  static constexpr auto Fields() { return FieldTable(Field("actions", &DeepLinkingService::_deepLinkActions)); }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  using Links = std::vector<DeepLinkParameters>;

  void OnGameStarted(const multiplayer::GameStartCompleted&);
  void OnSettings(const connector::Settings&);
  void RunWaitingLinksWhenReady();
  void TryRunDeepLinkActions(const DeepLinkParameters& link, bool force);
  Links::iterator FindUsed(const DeepLinkAction& action, const DeepLinkParameters& link);
  void OnActionRan(DeepLinkAction::Result result, const DeepLinkAction& action, DeepLinkParameters link);

  std::vector<Ref<DeepLinkAction>> _deepLinkActions;
  Links _usedActions;
  std::set<std::string> _prefixesCalled;  // in lower case
  bool _gameStarted = false;
  bool _hasReceivedSettings = false;
  bool _hasTriedToRunDeepLink = false;
};

}  // namespace vexmo::shell
