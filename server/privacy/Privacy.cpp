#include "connector/records/Privacy.h"

#include "engine/data/Secrets.h"
#include "server/accounts/Accounts.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

// What a player has asked for, and how far it is. A copy of the data is ready after a while.
struct Desk {
  int64_t copyTakes;  // milliseconds
  std::string key;    // passwords of copies come from it, so none is stored

  PrivacyResponse StatusOf(Call& call) const {
    PrivacyResponse status;
    for (const auto& [email, since] :
         call.database.Rows<std::string, int64_t>("select email, since from data_copies where user = ?", call.userId)) {
      auto& copy = status.dataRequestStatus.emplace();
      copy.userId = call.userId;
      copy.email = email;
      copy.state = call.now < since + copyTakes ? "PENDING" : "READY";
      if (copy.state == "READY") copy.password = HashOf(fmt::format("{}:{}:{}", key, call.userId, since)).substr(0, 12);
    }
    for (const auto& [email, since] : call.database.Rows<std::string, int64_t>(
             "select email, since from data_removals where user = ?", call.userId)) {
      auto& removal = status.dataRemovalStatus.emplace();
      removal.userId = call.userId;
      removal.email = email;
      removal.state = "PENDING";
      removal.timeCreated = since;
    }
    return status;
  }
};

const Area privacy([](Handlers& handlers) {
  handlers.Table("accepted_terms (user integer primary key, time integer)");
  handlers.Table("data_copies (user integer primary key, email text, since integer)");
  handlers.Table("data_removals (user integer primary key, email text, since integer)");
  const Desk desk{handlers.Setting("dataCopySeconds", int64_t(60)) * 1000, Secrets::Get().key};

  handlers.Answer<AcceptTermsRequest>([desk](const AcceptTermsRequest&, Call& call) {
    call.database.Run("insert or ignore into accepted_terms values (?, ?)", call.userId, call.now);
    return desk.StatusOf(call);
  });
  handlers.Answer<GetPrivacyRequestStatusRequest>(
      [desk](const GetPrivacyRequestStatusRequest&, Call& call) { return desk.StatusOf(call); });
  handlers.Answer<RequestDataDumpRequest>([desk](const RequestDataDumpRequest& request, Call& call) {
    RefuseInvalidEmail(request.email);
    call.database.Run("insert or replace into data_copies values (?, ?, ?)", call.userId, request.email, call.now);
    return desk.StatusOf(call);
  });
  handlers.Answer<RequestDataRemovalRequest>([desk](const RequestDataRemovalRequest& request, Call& call) {
    if (!request.email.empty()) RefuseInvalidEmail(request.email);  // only for who wants to hear when it is done
    call.database.Run("insert or ignore into data_removals values (?, ?, ?)", call.userId, request.email, call.now);
    return desk.StatusOf(call);
  });
  handlers.Answer<CancelDataRemovalRequest>([desk](const CancelDataRemovalRequest&, Call& call) {
    call.database.Run("delete from data_removals where user = ?", call.userId);
    return desk.StatusOf(call);
  });
});

}  // namespace
}  // namespace vexmo::server
