/*
 * Follows an invitation both ways: the player creates a share link, then receives a link from a
 * friend. A fake link service records what the game asks for and lets the test deliver links
 * itself, while a second player on the same server supplies a genuine reference and later reads
 * the install count.
 */
#include <gmock/gmock.h>

#include "backend/invites/ShareTheLoveMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::backend {
namespace {

class FakeLinks : public platform::DynamicLinks {
 public:
  Promise<platform::ShortLink> CreateShortLink(const platform::DynamicLinkDescription& description) override {
    // The description is kept for the test to inspect, and the promise is resolved already, so no
    // link service is needed.
    described = description;
    return Promise<platform::ShortLink>::Resolved({"https://example.org/l/1", {}});
  }
  bool Open(const std::string&) override { return false; }

  platform::DynamicLinkDescription described;
};

TEST(ShareTheLoveTest, ASureLinkNamesTheOneWhoInvitedThePlayerOnce) {
  auto& links = platform::DynamicLinks::Use<FakeLinks>();
  server::Server server({.folder = Folders::Data() / "server"});
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"ShareTheLoveMethods"}}});
  auto& invites = Assets::Named<ShareTheLoveMethods>("ShareTheLoveMethods");
  std::vector<std::string> inviters;
  invites.OnInvitedBy.Add([&](const std::string& reference, bool) { inviters.push_back(reference); });
  ASSERT_TRUE(game.LogIn());

  const auto link = invites.RequestCreateDynamicShareLink();
  ASSERT_TRUE(game.RunUntil([&] { return link.IsResolved(); }));
  EXPECT_EQ(invites.PersistedData().GetInstallCount(), 0);
  EXPECT_THAT(links.described.target, testing::EndsWith("?invitedby=" + invites.PersistedData().Get()->LinkReference));

  support::Player friendOfAda(game.clock, server.ApiUrl(), 77);
  const std::string reference = friendOfAda.Ask(connector::CreateShareLinkReferenceRequest()).linkReference;
  const std::string received = "https://example.org/vexmo?a=b&invitedby=" + reference;
  // The same reference arrives three times with different certainty, but it may be reported and
  // counted only once.
  links.Received({received, platform::LinkMatch::Weak});
  links.Received({received, platform::LinkMatch::Strong});
  ASSERT_TRUE(game.RunUntil([&] { return !inviters.empty(); }));
  links.Received({received, platform::LinkMatch::Perfect});
  // The last arrival comes after the inviter is known, and it must not cause another request to
  // the server.
  EXPECT_EQ(game.hub.QueueExecutor().GetRequestsOut(), 0);
  EXPECT_THAT(inviters, testing::ElementsAre(reference));
  EXPECT_EQ(friendOfAda.Ask(connector::InstallCountRequest()).installCount, 1);
}

}  // namespace
}  // namespace vexmo::backend
