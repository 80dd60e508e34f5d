/*
 * Takes in links from several sources and either runs them or keeps them in a file until the game
 * has started and the settings have come. Every run goes through TryRunDeepLinkActions, which
 * finds the actions by prefix and remembers what was used. Each action's result comes back to
 * OnActionRan, which decides whether the link is kept for later or may be used again. Dispose
 * clears the memory of one login, but the file outlasts it.
 */
#include "shell/links/DeepLinkingService.h"

#include "backend/Vantor.h"
#include "connector/records/Settings.h"
#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"
#include "engine/data/KeptRecord.h"
#include "multiplayer/game/Messages.h"
#include "platform/AdNetwork.h"
#include "platform/DeviceFiles.h"
#include "platform/DynamicLinks.h"
#include "services/bus/Broadcaster.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using services::Broadcaster;

namespace {

struct WaitingLink {
  std::string url;
  int postponed = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("url", &WaitingLink::url), Field("postponed", &WaitingLink::postponed));
  }
};
using WaitingLinks = std::vector<WaitingLink>;

struct KeptLinks : KeptRecord<WaitingLinks> {
  KeptLinks() : KeptRecord(platform::DeviceFile("links.json")) {}
};

// The url is stored escaped because FromUrl unescapes it on reading. An older entry for the same
// url is erased first, so a link appears once with its latest count; with isKept false the erasing
// is all that happens.
void Keep(const DeepLinkParameters& link, bool isKept = true) {
  const std::string url = EscapeUrl(link.OriginalUrl());
  ProcessWide<KeptLinks>().Change([&](WaitingLinks& links) {
    std::erase_if(links, [&](const WaitingLink& each) { return each.url == url; });
    if (isKept) links.push_back({url, link.Postponed});
  });
}

}  // namespace

DeepLinkingService& DeepLinkingService::Instance() { return Assets::Named<DeepLinkingService>("DeepLinkingService"); }

// A returning player's home page may be up before the login has been answered.
void DeepLinkingService::OnLoad() {
  Broadcaster::Unsubscribe(this, &DeepLinkingService::OnGameStarted);
  Broadcaster::Subscribe<multiplayer::GameStartCompleted>().Do({this, &DeepLinkingService::OnGameStarted});
}

Routine DeepLinkingService::Initialize() {
  OnLoad();  // a logout has ended the subscription
  auto& queue = backend::Vantor::Instance()->QueueExecutor();
  queue.UnsubscribeFromRequests<connector::RequestSettings>({this, &DeepLinkingService::OnSettings});
  // Removed and added again, so that repeated logins leave one subscription.
  queue.ListenToRequests<connector::RequestSettings>({this, &DeepLinkingService::OnSettings});
  Resolve();
  co_return;
}

void DeepLinkingService::Dispose() {
  // With these two emptied, the same links and prefixes can run again after the next login.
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
  // The two events may come in either order, and the second one gets through. The flag is
  // exchanged last, so a call that comes too early doesn't use up the single attempt.
  if (!_gameStarted || !_hasReceivedSettings || std::exchange(_hasTriedToRunDeepLink, true)) return;
  WaitingLinks links;
  // The file is emptied before the links run, since an action's result may put its link back;
  // clearing it afterwards would lose that entry.
  ProcessWide<KeptLinks>().Change([&](WaitingLinks& kept) { links.swap(kept); });
  for (const WaitingLink& each : links)
    if (auto link = DeepLinkParameters::FromUrl(each.url)) {
      // Restores the count, so that a link kept with 1 goes to 2 if it is postponed again.
      link->Postponed = each.postponed;
      TryRunDeepLinkActions(*link, false);
    }
}

bool DeepLinkingService::HasLeftForLink() {
  // Counts links postponed exactly once; at 2 a link no longer qualifies.
  return std::ranges::any_of(*ProcessWide<KeptLinks>(), [](const WaitingLink& link) { return link.postponed == 1; });
}

void DeepLinkingService::OnDeferredDeeplink(const std::string& url) {
  if (_gameStarted) return OnDeepLinkActivated(url);
  if (const auto link = DeepLinkParameters::FromUrl(url)) Keep(*link);
}

void DeepLinkingService::OnDynamicLinkReceived(const platform::DynamicLink& link) {
  Log::Information("[OnDynamicLinkReceived] {}", NameOf(link.match));
  // Weaker matches are logged and go no further.
  if (link.match >= platform::LinkMatch::Strong) OnDeferredDeeplink(link.url);
}

void DeepLinkingService::InvokeDeepLink(const std::string& url, bool force) {
  if (platform::AdNetwork::Get().CoversTheGame()) {  // a video pays for what the view below it offers
    // Tries again with copies of the url and the flag until the advertisement is gone, so the
    // checks below see the state of that later moment.
    DelayedCall::After(0, {this, [=, this] { InvokeDeepLink(url, force); }});
    return;
  }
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
    // One accepted action that allows multiple calls is enough to leave the whole prefix open.
    isOnce = isOnce && !action->AllowMultipleCalls;
    if (FindUsed(*action, link) != _usedActions.end()) {
      Log::Error("Action duplicated, skipping " + link.Prefix());
      continue;
    }
    // Recorded before Run, because an action may report its result during the call and OnActionRan
    // must then find the entry to erase.
    _usedActions.push_back(link);
    action->Run(link,
                {this, [this, action, link](DeepLinkAction::Result result) { OnActionRan(result, *action, link); }});
  }
  if (!isKnown) Log::Error("Prefix doesn't have any associated calls " + link.OriginalUrl());
  // A link whose parameters were all refused doesn't use up its prefix, so a corrected one can
  // still run.
  if (isAccepted && isOnce) _prefixesCalled.insert(prefix);
}

DeepLinkingService::Links::iterator DeepLinkingService::FindUsed(const DeepLinkAction& action,
                                                                 const DeepLinkParameters& link) {
  return std::ranges::find_if(_usedActions, [&](const DeepLinkParameters& used) {
    return EqualsIgnoringCase(used.Prefix(), link.Prefix()) && action.ParametersEqual(used, link);
  });
}

// The link is a copy, so raising its count doesn't touch the entry in _usedActions.
void DeepLinkingService::OnActionRan(DeepLinkAction::Result result, const DeepLinkAction& action,
                                     DeepLinkParameters link) {
  if (result.LogoutPersist) ++link.Postponed;
  // A result that asks for neither removes the link from the file.
  Keep(link, result.LogoutPersist || result.IsUnseen);
  if (const auto used = FindUsed(action, link); result.CanRerun && used != _usedActions.end()) _usedActions.erase(used);
}

const Register<DeepLinkingService> registered;

}  // namespace vexmo::shell
