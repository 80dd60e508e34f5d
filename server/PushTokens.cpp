/*
 * Ties push tokens to players for the notices that Server sends. A registration moves the token to
 * the caller and then drops the caller's oldest ones.
 */
#include "connector/records/AccountUpdates.h"
#include "server/Handlers.h"
#include "server/Limits.h"

namespace vexmo::server {
namespace {

using namespace connector;

constexpr int MostDevices = 10;

SessionUser AnswerFor(const Call& call) {
  SessionUser user;
  user.userId = call.userId;
  return user;
}

// A device belongs to whoever logged in on it last.
const Area pushTokens([](Handlers& handlers) {
  handlers.Answer<RequestRegisterPushId>([](const RequestRegisterPushId& request, Call& call) {
    RequireWord(request.user.firebaseToken.value_or(""), "the push token");
    // A replaced row gets a new, highest rowid, so a token registered again counts as the newest.
    call.database.Run("insert or replace into push_tokens (token, user) values (?, ?)", request.user.firebaseToken,
                      call.userId);
    // Skips the ten newest and deletes the rest: an eleventh token pushes out the oldest.
    call.database.Run(
        "delete from push_tokens where rowid in "
        "(select rowid from push_tokens where user = ? order by rowid desc limit -1 offset ?)",
        call.userId, MostDevices);
    return AnswerFor(call);
  });
  handlers.Answer<RequestUnregisterPushId>([](const RequestUnregisterPushId& request, Call& call) {
    // A token that another player has taken over stays.
    call.database.Run("delete from push_tokens where token = ? and user = ?", request.user.firebaseToken, call.userId);
    return AnswerFor(call);
  });
});

}  // namespace
}  // namespace vexmo::server
