/*
 * Checks how links are cut up and when the service runs the actions behind them. NotedAction
 * stands in for real actions and writes each run's "n" into a shared list, so a test reads off
 * which links ran and in what order. Links go in through the service's entry points and wait there
 * until the game has published its start and the settings have come. The fixture keeps these two
 * steps apart so that tests can put links before, between or after them.
 */
#include <gmock/gmock.h>

#include "backend/HubModules.h"
#include "multiplayer/game/Messages.h"
#include "platform/AppLinks.h"
#include "platform/DynamicLinks.h"
#include "services/bus/Broadcaster.h"
#include "shell/links/DeepLinkingService.h"
#include "tests/support/WholeGame.h"
#include "ui/popups/GenericPopupData.h"

namespace vexmo::shell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(DeepLinkParameters, ALinkIsCutIntoRouteAndParameters) {
  // Keys come out in lower case, the first of equal keys wins, a key without "=" is dropped, and a
  // value ends at a second "=". So "A=X&b&c=2=3&a=4" leaves a as X and c as 2. An empty path
  // segment stays in the route as "".
  const std::pair<const char*, const char*> cases[] = {
      {"app://tab", R"(["tab"]{})"},
      {"https://x.org/links/vkz/duel/sv_SE//1", R"(["duel","sv_SE","","1"]{})"},
      {"app://shop&item=5", R"(["shop"]{"item":"5"})"},
      {"app://&a=1", R"(["&a=1"]{})"},
      {"app://p?A=X&b&c=2=3&a=4?x=9", R"(["p"]{"a":"X","c":"2"})"},
      {"app://p?a=1%26b=2", R"(["p"]{"a":"1","b":"2"})"},
      {"app://", R"([""]{})"},
      {"no link", ""}};
  for (const auto& [url, expected] : cases) {
    const auto link = DeepLinkParameters::FromUrl(url);
    EXPECT_EQ(link ? ToText(link->Route()) + ToText(link->GetAllParameters()) : "", expected) << url;
  }
}

// Tests compare the whole list with their own links, so it has to start empty for each of them.
std::vector<std::string>& Ran() { return ProcessWide<std::vector<std::string>>(); }

class NotedAction : public DeepLinkAction {
  void Run(const DeepLinkParameters& link, DeepLinkActionCallback onFinished) override {
    Ran().push_back(link.GetParameterValue("n"));
    // The last route segment lets a link choose its own outcome: ".../persist" asks to survive a
    // logout, ".../rerun" to be allowed again unchanged.
    onFinished({.LogoutPersist = link.Route().back() == "persist", .CanRerun = link.Route().back() == "rerun"});
  }
  bool ValidateDeepLinkParameters(const DeepLinkParameters& link) const override {
    return !link.GetParameterValue("n").empty();
  }
};

class DeepLinks : public testing::Test {
 protected:
  void SetUp() override {
    game.Do("do begin-at-home");
    Assets::Make<NotedAction>("Once", ParseJson(R"({"urlPrefix": "once"})"));
    Assets::Make<NotedAction>("Often", ParseJson(R"({"urlPrefix": "Often", "allowMultipleCalls": true})"));
    // The service's JSON refers to the actions by name, hence they are made first.
    links = &Assets::Make<DeepLinkingService>("Links", ParseJson(R"({"actions": ["Once", "Often"]})"));
  }
  static void ArriveAtHome() { services::Broadcaster::Publish(multiplayer::GameStartCompleted()); }
  void LogIn() {
    support::Await(game, links->Get());
    support::Await(game, backend::FindModule<backend::CommonMethods>()->RequestGetSettings());
  }

  support::WholeGame game;
  DeepLinkingService* links = nullptr;
};

TEST_F(DeepLinks, EarlyOnesWaitForTheHomePageAndTheSettings) {
  links->OnDeferredDeeplink("app://often?n=1");
  // This one is lost because a deferred link is already waiting; the weak match below is lost too,
  // while the strong one queues behind the first.
  links->OnDeepLinkActivated("app://often?n=dropped");
  links->OnDynamicLinkReceived({"app://often?n=weak", platform::LinkMatch::Weak});
  links->OnDynamicLinkReceived({"app://often?n=2", platform::LinkMatch::Strong});
  ArriveAtHome();
  EXPECT_THAT(Ran(), IsEmpty());
  LogIn();
  EXPECT_THAT(Ran(), ElementsAre("1", "2"));
}

TEST_F(DeepLinks, ALinkRunsOnceUnlessItsActionSaysOtherwise) {
  ArriveAtHome();
  // "once" fails validation for want of n, and "ONCE?n=2" finds its action despite the capitals
  // but comes second. Only one of the two links with n=4 runs, though their routes differ; both
  // with n=5 run, since the action reported CanRerun.
  for (const char* link : {"once", "once?n=1", "ONCE?n=2", "unknown?n=3", "often?n=4", "often/else?n=4",
                           "often/rerun?n=5", "often/rerun?n=5"})
    links->OnDeepLinkActivated(std::string("app://") + link);
  // Passing true lifts the limit of one run, as n=6 shows, but not for parameters that have
  // already run, as n=1 shows.
  links->InvokeDeepLink("app://once?n=1", true);
  links->InvokeDeepLink("app://once?n=6", true);
  EXPECT_THAT(Ran(), ElementsAre("1", "4", "5", "5", "6"));
}

TEST_F(DeepLinks, ALinkMayWaitForTheNextLogin) {
  LogIn();
  ArriveAtHome();
  links->OnDeepLinkActivated("app://once/persist?n=1");
  links->OnDeepLinkActivated("app://often?n=2");
  // Only the link whose action reported LogoutPersist is run again after the next login, so "1"
  // returns and "2" doesn't.
  links->ResetAndDispose();
  LogIn();
  ArriveAtHome();
  EXPECT_THAT(Ran(), ElementsAre("1", "2", "1"));
}

TEST_F(DeepLinks, ALinkFromTheSystemLeadsHome) {
  ArriveAtHome();
  ui::UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation("In the way", "Text"));
  game.Do("wait for \"In the way\"");
  platform::AppLinks::Get().Open("https://example.org/?link=vexmo%3A%2F%2Fhome");
  EXPECT_TRUE(game.RunUntil([&] { return !game.Shows("In the way"); }));
}

}  // namespace
}  // namespace vexmo::shell
