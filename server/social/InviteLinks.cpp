/*
 * Gives each player a lasting reference for invitation links and records who invited whom. A link
 * carries the inviter's reference, and the invited player's client sends it back, which stores one
 * installation and can make the two friends. The installations are also what an inviter's count is
 * taken from.
 */
#include "connector/records/InviteLinks.h"

#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "server/social/Friendships.h"
#include "server/social/OtherUsers.h"
#include "server/social/VexmoFriends.h"

namespace vexmo::server {

using namespace connector;

namespace {

// The same for every link of a player.
std::string ReferenceOf(Call& call) {
  // Draws a new reference of 12 hex digits each time, but a player who has one keeps it. That is
  // why it is read back instead of returned directly.
  call.database.Run("insert or ignore into link_references values (?, ?)", call.userId, ToHex(Random::SecureBytes(6)));
  return *call.database.Value<std::string>("select reference from link_references where user = ?", call.userId);
}

std::optional<int64_t> InviterOf(Call& call, int64_t userId) {
  return call.database.Value<int64_t>("select inviter from installations where user = ?", userId);
}

const Area inviteLinks([](Handlers& handlers) {
  handlers.Table("link_references (user integer primary key, reference text unique)");
  // The key allows one inviter for each invited player.
  handlers.Table("installations (user integer primary key, inviter integer, time integer)");
  const auto page = handlers.Setting("invitePage", std::string("https://example.org/vexmo"));

  handlers.Answer<CreateShareLinkRequest>([page](const CreateShareLinkRequest&, Call& call) {
    ShareTheLoveResponse answer;
    answer.link = page + "?invitedby=" + ReferenceOf(call);
    return answer;
  });
  handlers.Answer<CreateShareLinkReferenceRequest>([](const CreateShareLinkReferenceRequest&, Call& call) {
    ShareTheLoveLinkReferenceResponse answer;
    answer.linkReference = ReferenceOf(call);
    return answer;
  });
  handlers.Answer<InstallCountRequest>([](const InstallCountRequest&, Call& call) {
    InstallCountResponse answer;
    answer.installCount =
        *call.database.Value<int64_t>("select count(*) from installations where inviter = ?", call.userId);
    return answer;
  });
  // A player is invited once; another link changes nothing.
  handlers.Answer<CreateInstallationAttributionRequest>(
      [](const CreateInstallationAttributionRequest& request, Call& call) {
        const auto inviter =
            call.database.Value<int64_t>("select user from link_references where reference = ?", request.linkReference);
        // Refuses an unknown reference, the player's own, and that of somebody whom this player
        // invited: if 5 invited 8, then 5 can't be invited by 8. The test for an unknown reference
        // comes first, because the others use the value.
        if (!inviter || *inviter == call.userId || InviterOf(call, *inviter) == call.userId)
          throw ServerError(ServerError::EntityNotFound, "nobody to have invited this player");
        // A second claim is answered like the first, but neither stores anything nor makes
        // friends.
        if (!InviterOf(call, call.userId)) {
          call.database.Run("insert into installations values (?, ?, ?)", call.userId, *inviter, call.now);
          // A block or a ban prevents only the friendship. The installation is stored before and
          // still counts for the inviter.
          if (request.beFriends && !IsBlockedBetween(call, *inviter, call.userId)) {
            Befriend(call, *inviter, call.userId);
            AddEachOther(call, *inviter, call.userId);
          }
        }
        return Response();
      });
});

}  // namespace
}  // namespace vexmo::server
