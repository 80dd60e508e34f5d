#include "account/Requests.h"
#include "connector/records/AccountUpdates.h"
#include "server/core/Handlers.h"
#include "server/core/Limits.h"

namespace vexmo::server {
namespace {

using namespace connector;

constexpr int MostDevices = 10;

// A device belongs to whoever logged in on it last.
const Area pushTokens([](Handlers& handlers) {
  handlers.Answer<RequestRegisterPushId>([](const RequestRegisterPushId& request, Call& call) {
    RequireWord(request.user.firebaseToken.value_or(""), "the push token");
    call.database.Run("insert or replace into push_tokens (token, user, device) values (?, ?, ?)",
                      request.user.firebaseToken, call.userId, call.device);
    call.database.Run(
        "delete from push_tokens where rowid in "
        "(select rowid from push_tokens where user = ? order by rowid desc limit -1 offset ?)",
        call.userId, MostDevices);
    SessionUser answer;
    answer.userId = call.userId;
    return answer;
  });
  // The game sends this as it logs out, so the session may be gone. The token shows the device, as it does for pushes.
  handlers.Answer<account::RequestUnregisterPushId>([](const account::RequestUnregisterPushId& request, Call& call) {
    call.database.Run("delete from push_tokens where token = ?", request.user.firebaseToken);
    return Response();
  });
});

}  // namespace
}  // namespace vexmo::server
