/*
 * Checks the server's rules for clans by sending lists of actions as players of different rank.
 * The constructor builds the same team for each test through the requests under test, so a failure
 * there shows in all of them. The() picks a player, Execute wraps actions for the team, Do sends
 * them and returns the clan as that player sees it, and Read fetches it without an action.
 * Refusals are compared by their text.
 */
#include <gmock/gmock.h>

#include <deque>

#include "backend/spare/clans/ClanActions.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Refusal.h"

namespace vexmo::server {
namespace {

using namespace backend;
using namespace connector;
using support::RefusalOf;
using Actions = std::vector<ClanApiInvocation>;

// The values are the user ids, 1 to 5, and have to stay without gaps: the constructor counts
// through them and The() uses them as positions.
enum Who { Leader = 1, Moderator, Member, Applicant, Stranger };
constexpr int64_t OpenClub = 1, ClosedTeam = 2;

NonClanMemberRequest RequestOf(Who who) { return {{{"requestee", int(who)}}}; }

RequestCreateClan Create(int64_t templateId, const std::string& name, const Actions& actions = {}) {
  RequestCreateClan request;
  request.TemplateId = templateId;
  request.clanName = name;
  request.ActionInvocations = actions;
  return request;
}

// A team of four seats with three members, one who waits, and a message of the leader's.
class ClansTest : public testing::Test {
 protected:
  ClansTest() {
    Clock::Use(&_clock);
    // A deque builds each player in place and never moves those it already has. The order puts
    // user id n at position n - 1.
    for (int userId = Leader; userId <= Stranger; ++userId) _players.emplace_back(_clock, _server.ApiUrl(), userId);
    _id = The(Leader).Ask(Create(ClosedTeam, "Owls", {ClanDictionaryUpdate({{"plan", "win"}})})).clan->Id;
    // The team is a closed one, so these three only wait until somebody approves them.
    for (const Who who : {Moderator, Member, Applicant}) Do(who, {MembershipRequest()});
    // The actions run in the order of the list: Moderator has to be a member before the promotion.
    // Applicant is left waiting on purpose.
    const Clan clan =
        Do(Leader, {MembershipRequestApprove(RequestOf(Moderator)), MembershipRequestApprove(RequestOf(Member)),
                    ModeratorPromote(Moderator), ChatMessageSend("welcome")});
    // Messages are addressed by timestamp and sender, so the tests need this one's time to react
    // to it or remove it.
    _welcome = clan.Chat->Messages->at(0).Timestamp;
  }

  support::Player& The(Who who) { return _players.at(who - 1); }
  RequestExecuteActions Execute(const Actions& actions) const {
    RequestExecuteActions request;
    request.ClanId = _id;
    request.ActionInvocations = actions;
    return request;
  }
  Clan Do(Who who, const Actions& actions) { return *The(who).Ask(Execute(actions)).clan; }
  Clan Read(Who who) { return *The(who).Ask(RefreshClan({_id}, {}, {})).clan; }

  ManualClock _clock{Clock::UtcNow()};
  Server _server{{.folder = Folders::Data() / "server"}};
  std::deque<support::Player> _players;
  int64_t _id = 0, _welcome = 0;
};

TEST_F(ClansTest, WhatIsRefusedChangesNothing) {
  const std::string forbidden = "not allowed", invalid = "invalid request", unknown = "entity not found";
  const Json pair = {{"key", 1}};
  // Each row is one request with the reason expected for its refusal. In the rows with several
  // actions an earlier one can succeed before a later one fails: a member who leaves may no longer
  // write, and "Conquer" is no known action. The whole request is then refused, and the leaving
  // and the kickout are undone with it.
  const std::tuple<Who, Actions, std::string> cases[] = {
      {Stranger, {MembershipMaxMembersLimit()}, forbidden},
      {Stranger, {MembershipRequestCancel(RequestOf(Applicant))}, forbidden},
      {Stranger, {MembershipLeave()}, forbidden},
      {Stranger, {ClanDictionaryUpdateAdditive(pair)}, forbidden},
      {Stranger, {ChatMessageClientControlled("hi")}, forbidden},
      {Stranger, {ChatMessageReaction(_welcome, Leader, "wave")}, forbidden},
      {Applicant, {ChatMessageSend("hi")}, forbidden},
      {Applicant, {MembershipRequestApprove(RequestOf(Applicant))}, forbidden},
      {Member, {MembershipRequest()}, "already in a clan"},
      {Member, {MembershipRequestApprove(RequestOf(Applicant))}, forbidden},
      {Member, {MembershipRequestDeny(RequestOf(Applicant))}, forbidden},
      {Member, {MembershipKickout(Moderator)}, forbidden},
      {Member, {ChatMessageRemove(_welcome, Leader)}, forbidden},
      {Member, {ClanDictionaryUpdate(pair)}, forbidden},
      {Member, {PublicDictionaryUpdate(pair)}, forbidden},
      {Member, {PublicDictionaryUpdateAdditive(pair)}, forbidden},
      {Member, {MembershipLeave(), ChatMessageSend("bye")}, forbidden},
      {Moderator, {MembershipKickout(Leader)}, forbidden},
      {Moderator, {LeadershipHandover(Member)}, forbidden},
      {Moderator, {ModeratorPromote(Member)}, forbidden},
      {Moderator, {ModeratorDemote(Member)}, forbidden},
      {Leader, {MembershipLeave()}, forbidden},
      {Leader, {MembershipKickout(Leader)}, forbidden},
      {Leader, {LeadershipHandover(Stranger)}, "user_not_found"},
      {Leader, {MembershipRequestApprove(RequestOf(Stranger))}, unknown},
      {Leader, {ChatMessageRemove(_welcome, Member)}, unknown},
      {Leader, {ChatMessageReaction(_welcome, Leader, std::nullopt)}, invalid},
      {Leader, {ChatMessageSend(std::string(251, 'a'))}, invalid},
      {Leader, {PublicDictionaryUpdate(Json::array())}, invalid},
      {Leader,
       {ClanDictionaryUpdate({{"a", std::string(5000, 'a')}}),
        ClanDictionaryUpdateAdditive({{"b", std::string(5000, 'b')}})},
       invalid},
      {Leader,
       {{{"PublicDictionaryUpdate"}, R"({"a":)" + std::string(4000, '[') + std::string(4000, ']') + "}"}},
       invalid},
      {Leader, {{{"MembershipKickout"}, "no JSON"}}, invalid},
      {Leader, {MembershipKickout(Member), {{"Conquer"}, ""}}, invalid},
  };
  // Compared with a second reading at the end, so that a refused request that left a trace
  // anywhere in the leader's view is noticed.
  const std::string before = ToText(Read(Leader));
  for (const auto& [who, actions, refusal] : cases)
    EXPECT_EQ(RefusalOf(The(who), Execute(actions)), refusal) << who << " " << actions.back().Action.Id;

  ClanDeleteRequest deletion;
  deletion.ClanId = _id;
  EXPECT_EQ(RefusalOf(The(Leader), deletion), forbidden);
  // Names are compared without regard to case and outer spaces, so " OWLS " is taken by "Owls",
  // and a name of spaces alone counts as none.
  EXPECT_EQ(RefusalOf(The(Stranger), Create(OpenClub, " OWLS ")), "invalid teamname");
  EXPECT_EQ(RefusalOf(The(Stranger), Create(OpenClub, "   ")), "invalid teamname");
  EXPECT_EQ(RefusalOf(The(Stranger), Create(9, "Larks")), unknown);
  EXPECT_EQ(RefusalOf(The(Member), Create(OpenClub, "Larks")), "already in a clan");
  EXPECT_EQ(ToText(Read(Leader)), before);
}

TEST_F(ClansTest, EachRankSeesItsShare) {
  // The number is that of the waiting requests a player sees. Applicant's own is the only one:
  // Moderator sees it, Member doesn't, and Applicant sees it without being inside.
  const std::tuple<Who, size_t, bool> cases[] = {
      {Moderator, 1, true}, {Member, 0, true}, {Applicant, 1, false}, {Stranger, 0, false}};
  for (const auto& [who, requests, isInside] : cases) {
    ClanSearchRequest search;
    // Reading by id and searching are two ways to the same clan, and neither may show more than
    // the other.
    for (const Clan& clan : {Read(who), The(who).Ask(search).SearchResult->at(0)}) {
      EXPECT_EQ(clan.NonMemberActionList->size(), requests) << who;
      EXPECT_EQ(clan.Chat->Messages->size(), isInside ? 1 : 0) << who;
      // Outsiders get an empty dictionary and an empty chat, not missing ones, while the member
      // count is open to everybody.
      EXPECT_EQ(clan.ClanDictionary, isInside ? R"({"plan":"win"})" : "{}") << who;
      EXPECT_EQ(clan.MemberCount, 3);
    }
  }
}

TEST_F(ClansTest, SeatsAreCountedAndAPlayerHasOne) {
  Do(Stranger, {MembershipRequest()});
  Do(Moderator, {MembershipRequestApprove(RequestOf(Applicant))});
  // Sent twice: first it fails for want of a seat, as Applicant has just taken the fourth of four,
  // and later because Stranger has a clan.
  const auto approval = Execute({MembershipRequestApprove(RequestOf(Stranger))});
  EXPECT_EQ(RefusalOf(The(Leader), approval), "clan is full");
  ClanSearchRequest search;
  search.OnlyClansWithOpenSeats = true;
  EXPECT_TRUE(The(Stranger).Ask(search).SearchResult->empty());

  EXPECT_EQ(Do(Moderator, {MembershipKickout(Member)}).MemberCount, 3);
  // This also founds the clan, which the search at the end counts. It works only because the
  // kickout has set Member free.
  EXPECT_EQ(RefusalOf(The(Member), Create(OpenClub, "Larks")), "");
  // Stranger's request to the team is still waiting when he founds his own clan. It can't be
  // approved any more, but it can be denied.
  The(Stranger).Ask(Create(OpenClub, "Swifts"));
  EXPECT_EQ(RefusalOf(The(Leader), approval), "already in a clan");
  EXPECT_TRUE(Do(Moderator, {MembershipRequestDeny(RequestOf(Stranger))}).NonMemberActionList->empty());

  search.MaxPlayers = 2;
  // Larks and Swifts with one member each. The team has an open seat again, so it is its three
  // members that keep it out.
  EXPECT_EQ(The(Stranger).Ask(search).SearchResult->size(), 2);
}

TEST_F(ClansTest, RanksPassOn) {
  EXPECT_EQ(*Do(Leader, {ModeratorPromote(Member), ModeratorDemote(Moderator)}).Moderators,
            std::vector<int64_t>{Member});
  // Member was the only moderator and leaves that list on becoming leader. The former leader isn't
  // put on it and, as the next line shows, can't remove anybody.
  EXPECT_TRUE(Do(Leader, {LeadershipHandover(Member)}).Moderators->empty());
  EXPECT_EQ(RefusalOf(The(Leader), Execute({MembershipKickout(Moderator)})), "not allowed");
  Do(Member, {ModeratorPromote(Moderator)});
  EXPECT_TRUE(Do(Moderator, {MembershipLeave()}).Moderators->empty());
}

TEST_F(ClansTest, MessagesAreKnownByTimeAndSender) {
  const auto wave = ChatMessageReaction(_welcome, Leader, "wave");
  Do(Moderator, {wave});
  // Member waves twice but counts once, which makes two reactions with Moderator's. The messages
  // are now "welcome", "one" and "two", at 0, 1 and 2.
  auto messages = *Do(Member, {wave, wave, ChatMessageSend("one"), ChatMessageClientControlled("two")}).Chat->Messages;
  EXPECT_EQ(messages.at(0).Reactions->size(), 2);

  // Takes away "two" and Member's own wave. That "one" remains shows that messages sent in one
  // request have different timestamps.
  Do(Member,
     {ChatMessageReactionRemove(_welcome, Leader, "wave"), ChatMessageRemove(messages.at(2).Timestamp, Member)});
  messages = *Read(Leader).Chat->Messages;
  EXPECT_EQ(ToText(messages.at(0).Reactions), R"([{"emojieId":"wave","userId":2}])");
  EXPECT_EQ(messages.back().Message, "one");
  // Moderator may remove what Member wrote, and only "welcome" is left.
  EXPECT_EQ(Do(Moderator, {ChatMessageRemove(messages.at(1).Timestamp, Member)}).Chat->Messages->size(), 1);
}

}  // namespace
}  // namespace vexmo::server
