#include <gmock/gmock.h>

#include "backend/clans/ClanMethods.h"
#include "engine/data/Folders.h"
#include "server/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

using namespace connector;

// One clan, which has the client's copy in mind and lets everybody in.
const server::Area clans([](server::Handlers& handlers) {
  const auto answer = [](int64_t member, bool isKnown) {
    ClanResult result;
    result.cacheKey = "clan_5";
    result.cacheTimestamp = "1";
    result.status = isKnown ? "CACHE_OK" : "OK";
    if (isKnown) return result;
    Clan& clan = result.clan.emplace();
    clan.Id = 5;
    clan.Leader = 77;
    clan.Members.emplace() = {{77}, {member}};
    clan.PublicDictionary = R"({"motto":"Think"})";
    clan.ClanDictionary = "no JSON";
    return result;
  };
  handlers.Answer<RefreshClan>([answer](const RefreshClan& request, server::Call& call) {
    return answer(call.userId, request.cacheTimestamp == "1");
  });
  handlers.Answer<RequestExecuteActions>([answer](const RequestExecuteActions& request, server::Call& call) {
    if (request.ActionInvocations.at(0).Action.Id == "MembershipKickout") throw ServerError("not the leader", "");
    return answer(call.userId, false);
  });
});

TEST(ClanMethodsTest, AClanIsJoinedRefreshedAndLeft) {
  server::Server server({.folder = Folders::Data() / "server"});
  auto& methods = Assets::Make<ClanMethods>("clans");
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"clans"}}});
  ASSERT_TRUE(game.LogIn());
  const auto await = [&](const auto& promise) {
    EXPECT_TRUE(game.RunUntil([&] { return !promise.IsPending(); }));
    return promise.Get();
  };
  EXPECT_THROW(await(methods.RefreshClan()), std::logic_error);
  Clan clan;
  clan.Id = 5;
  EXPECT_FALSE(methods.IsUserInClan(clan));
  await(methods.Join(clan));
  ASSERT_TRUE(methods.IsMyClan(clan));
  EXPECT_FALSE(methods.IsClanLeader());

  std::vector<std::string> statuses;
  methods.OnClanRefreshedEvent.Add([&](const ClanResult& result) { statuses.push_back(result.status); });
  await(methods.RefreshClan());
  methods.SetClanId({0});
  methods.SetClanId({5});
  EXPECT_EQ(await(methods.RefreshClan()).clan->Leader, 77);  // the stored one
  EXPECT_THAT(statuses, testing::ElementsAre("OK", "OK"));
  EXPECT_EQ(methods.GetPublicDictionary().GetValue("motto"), "Think");
  EXPECT_FALSE(methods.GetClanDictionary().ContainsKey("motto"));

  EXPECT_THROW(await(methods.Execute({MembershipKickout(77)})), VantorRequestException);
  EXPECT_TRUE(methods.GetClan());
  await(methods.Leave());
  EXPECT_FALSE(methods.GetClan());
}

TEST(ClanActions, CarryTheirArgumentsAsText) {
  const NonClanMemberRequest request{{{"requestee", 7}, {"note", "hi"}}};
  const std::pair<ClanApiInvocation, std::string> cases[] = {
      {MembershipRequest(), R"({"action":{"actionId":"MembershipRequest"},"argument":""})"},
      {MembershipRequestDeny(request),
       R"({"action":{"actionId":"MembershipRequestDeny"},"argument":"{\"requestee\":7,\"note\":\"hi\"}"})"},
      {ModeratorPromote(7), R"({"action":{"actionId":"ModeratorPromote"},"argument":"{\"id\":7}"})"},
      {ChatMessageReaction(5, 7, std::nullopt),
       R"({"action":{"actionId":"ChatMessageReaction"},"argument":"{\"messageTimeStamp\":5,\"senderUserId\":7,\"emojiId\":null}"})"},
      {ClanDictionaryUpdate(Json::object()), R"({"action":{"actionId":"ClanDictionaryUpdate"},"argument":"{}"})"},
  };
  for (const auto& [action, text] : cases) EXPECT_EQ(ToText(action), text);
}

}  // namespace
}  // namespace vexmo::backend
