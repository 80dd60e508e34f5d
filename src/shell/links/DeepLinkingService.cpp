#include "shell/links/DeepLinkingService.h"

#include "backend/Vantor.h"
#include "connector/records/Settings.h"
#include "engine/core/Strings.h"
#include "multiplayer/game/Messages.h"
#include "platform/AppLinks.h"
#include "platform/DynamicLinks.h"
#include "services/bus/Broadcaster.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using services::Broadcaster;

DeepLinkingService& DeepLinkingService::Instance() { return Assets::Named<DeepLinkingService>("DeepLinkingService"); }

// A returning player's home page may be up before the login has been answered.
void DeepLinkingService::OnLoad() {
  Broadcaster::Unsubscribe(this, &DeepLinkingService::OnGameStarted);
  Broadcaster::Subscribe<multiplayer::GameStartCompleted>().Do({this, &DeepLinkingService::OnGameStarted});
}

Routine DeepLinkingService::Initialize() {
  OnLoad();
  auto& queue = backend::Vantor::Instance()->QueueExecutor();
  queue.UnsubscribeFromRequests<connector::RequestSettings>({this, &DeepLinkingService::OnSettings});
  queue.ListenToRequests<connector::RequestSettings>({this, &DeepLinkingService::OnSettings});
  Resolve();
  co_return;
}

void DeepLinkingService::Dispose() {
  _delayedActions = std::exchange(_logoutPersistedActions, {});
  _usedActions.clear();
  _prefixesCalled.clear();
  _gameStarted = _hasReceivedSettings = _hasTriedToRunDeepLink = false;
}

void DeepLinkingService::OnGameStarted(const multiplayer::GameStartCompleted&) {
  _gameStarted = true;
  RunWaitingLinksWhenReady();
}

void DeepLinkingService::OnSettings(const connector::Settings&) {
  _hasReceivedSettings = true;
  RunWaitingLinksWhenReady();
}

void DeepLinkingService::RunWaitingLinksWhenReady() {
  if (!_gameStarted || !_hasReceivedSettings || std::exchange(_hasTriedToRunDeepLink, true)) return;
  const std::string launchLink = platform::AppLinks::Get().LaunchLink();
  if (!launchLink.empty()) OnDeepLinkActivated(launchLink);
  for (const auto& link : std::exchange(_delayedActions, {})) TryRunDeepLinkActions(link, false);
}

void DeepLinkingService::OnDeferredDeeplink(const std::string& url) {
  if (_gameStarted) return OnDeepLinkActivated(url);
  if (auto link = DeepLinkParameters::FromUrl(url)) _delayedActions.push_back(std::move(*link));
}

void DeepLinkingService::OnDynamicLinkReceived(const platform::DynamicLink& link) {
  Log::Information("[OnDynamicLinkReceived] {}", NameOf(link.match));
  if (link.match >= platform::LinkMatch::Strong) OnDeferredDeeplink(link.url);
}

void DeepLinkingService::InvokeDeepLink(const std::string& url, bool force) {
  Log::Information("OnDeepLinkActivated");
  if (!ui::UISystem::Instance()) return;  // a logout is under way
  const auto link = DeepLinkParameters::FromUrl(url);
  if (link && (force || _gameStarted)) TryRunDeepLinkActions(*link, force);
}

void DeepLinkingService::TryRunDeepLinkActions(const DeepLinkParameters& link, bool force) {
  Log::Information("TryRunDeepLinkActions. Prefix: " + link.Prefix());
  const std::string prefix = LowerCase(link.Prefix());
  if (_prefixesCalled.contains(prefix) && !force) return Log::Error("Prefixes called contains prefix");

  bool isKnown = false, isAccepted = false, isOnce = true;
  for (DeepLinkAction* action : _deepLinkActions) {
    if (!action || prefix.empty() || LowerCase(action->UrlPrefix) != prefix) continue;
    isKnown = true;
    if (!action->ValidateDeepLinkParameters(link)) {
      Log::Error("Failed to validate parameters");
      continue;
    }
    isAccepted = true;
    isOnce = isOnce && !action->AllowMultipleCalls;
    if (FindUsed(*action, link) != _usedActions.end()) {
      Log::Error("Action duplicated, skipping " + link.Prefix());
      continue;
    }
    _usedActions.push_back(link);
    action->Run(link,
                {this, [this, action, link](DeepLinkAction::Result result) { OnActionRan(result, *action, link); }});
  }
  if (!isKnown) Log::Error("Prefix doesn't have any associated calls " + link.OriginalUrl());
  if (isAccepted && isOnce) _prefixesCalled.insert(prefix);
}

DeepLinkingService::Links::iterator DeepLinkingService::FindUsed(const DeepLinkAction& action,
                                                                 const DeepLinkParameters& link) {
  return std::ranges::find_if(_usedActions, [&](const DeepLinkParameters& used) {
    return EqualsIgnoringCase(used.Prefix(), link.Prefix()) && action.ParametersEqual(used, link);
  });
}

void DeepLinkingService::OnActionRan(DeepLinkAction::Result result, const DeepLinkAction& action,
                                     const DeepLinkParameters& link) {
  if (result.LogoutPersist) _logoutPersistedActions.push_back(link);
  if (const auto used = FindUsed(action, link); result.CanRerun && used != _usedActions.end()) _usedActions.erase(used);
}

const Register<DeepLinkingService> registered;

}  // namespace vexmo::shell
