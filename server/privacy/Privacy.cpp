/*
 * Answers players' requests to accept terms, to get a copy of their data and to have it removed. A
 * request for a copy or a removal is kept as one row per user, and a job named after the user id
 * does the work later from that row. Each answer is the status worked out afresh from the rows.
 * The copy goes out encrypted by mail, while its password appears in the status alone, so the two
 * travel separately.
 */
#include "connector/records/Privacy.h"

#include "engine/core/Random.h"
#include "engine/data/Cipher.h"
#include "engine/data/Hashes.h"
#include "engine/data/Secrets.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Mails.h"
#include "server/core/Tokens.h"
#include "server/privacy/PersonalData.h"
#include "server/rooms/Lobby.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr const char* CopyJob = "privacy/copy";
constexpr const char* RemoveJob = "privacy/remove";
// The password's days count from when the copy is ready, not from the request.
constexpr std::chrono::milliseconds PasswordShows = std::chrono::days(7), Grace = std::chrono::days(14);
constexpr int SealRounds = 65536;

// In the file format of `openssl enc`, so that it can be opened without the game.
std::string Sealed(const std::string& text, const std::string& password) {
  // The 48 derived bytes are 32 for the AES-256 key and 16 for the initialization vector. Salt
  // length, hash, rounds and header have to agree with the command that SendCopy puts in the mail,
  // or the file won't open.
  const std::string salt = Random::SecureBytes(8), secret = Pbkdf2Sha1(password, salt, SealRounds, 48);
  return "Salted__" + salt + Cipher::Encrypt(text, secret.substr(0, 32), secret.substr(32));
}

// Running duels are given up first, so that no opponent waits for somebody who is gone.
void Remove(Lobby& lobby, const Mails& mails, Call& call, int64_t userId) {
  // No row means that there is no request left to carry out. An empty address is different: the
  // removal goes on, only without a mail.
  const auto email = call.database.Value<std::string>("select email from data_removals where user = ?", userId);
  if (!email) return;
  const ActingAs player(call, userId);
  for (const auto& [room] : call.database.Rows<int64_t>(
           "select room from seats join rooms on rooms.id = room where user = ? and status != ?", userId,
           RoomStatus::Finished))
    lobby.Depart(call, Room::Load(call, room), {});
  if (!email->empty()) mails.Send(call, userId, *email, "dataDeleted");
  // Comes last, since it also deletes the request's own row in data_removals, which has a `user`
  // column.
  EraseDataOf(call, userId);
}

// What a player has asked for, and how far it is. A copy of the data is ready after a while.
struct Desk {
  // Both the job's delay and the state in StatusOf use this, so that "READY" and the mail come at
  // about the same time.
  int64_t copyTakes;  // milliseconds
  std::string key;    // passwords of copies come from it, so none is stored
  const Mails& mails;

  // The same `since` gives the same password, which is how the mail and the status agree without
  // storing it. A new request changes `since` and with it the password, so the status then no
  // longer shows the one for an earlier copy.
  std::string PasswordOf(int64_t userId, int64_t since) const {
    return HashOf(fmt::format("{}:{}:{}", key, userId, since)).substr(0, 12);
  }

  void SendCopy(Call& call, int64_t userId) const {
    for (const auto& [email, since] :
         call.database.Rows<std::string, int64_t>("select email, since from data_copies where user = ?", userId))
      mails.Send(call, userId, email, "dataCopy",
                 {fmt::format("openssl enc -d -aes-256-cbc -pbkdf2 -md sha1 -iter {} -in FILE", SealRounds)},
                 Sealed(IndentedJsonText(CollectDataOf(call, userId)), PasswordOf(userId, since)));
  }

  PrivacyResponse StatusOf(Call& call) const {
    PrivacyResponse status;
    for (const auto& [email, since] :
         call.database.Rows<std::string, int64_t>("select email, since from data_copies where user = ?", call.userId)) {
      auto& copy = status.dataRequestStatus.emplace();
      copy.userId = call.userId;
      copy.email = email;
      // With the default of 60 seconds, a request 30 seconds old gives -30000 and is pending; at
      // 60 seconds it is 0 and ready, and seven days later it has expired.
      const int64_t readyFor = call.now - since - copyTakes;
      copy.state = readyFor < 0 ? "PENDING" : readyFor < PasswordShows.count() ? "READY" : "EXPIRED";
      if (copy.state == "READY") copy.password = PasswordOf(call.userId, since);
    }
    for (const auto& [email, since] : call.database.Rows<std::string, int64_t>(
             "select email, since from data_removals where user = ?", call.userId)) {
      auto& removal = status.dataRemovalStatus.emplace();
      removal.userId = call.userId;
      removal.email = email;
      // There is no other state, as the row goes when the removal is cancelled or carried out.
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
  const auto& mails = handlers.Shared<Mails>();
  // The handlers below take `desk` by copy because it ends with this function; the Mails it refers
  // to is the shared one.
  const Desk desk{handlers.Setting("dataCopySeconds", int64_t(60)) * 1000, Secrets::Get().key, mails};

  handlers.Job(CopyJob, [desk](Call& call, const std::string& user) { desk.SendCopy(call, std::stoll(user)); });
  handlers.Job(RemoveJob, [&lobby = handlers.Shared<Lobby>(), &mails](Call& call, const std::string& user) {
    Remove(lobby, mails, call, std::stoll(user));
  });

  handlers.Answer<AcceptTermsRequest>([desk](const AcceptTermsRequest&, Call& call) {
    // Accepting again keeps the time of the first acceptance.
    call.database.Run("insert or ignore into accepted_terms values (?, ?)", call.userId, call.now);
    return desk.StatusOf(call);
  });
  handlers.Answer<GetPrivacyRequestStatusRequest>(
      [desk](const GetPrivacyRequestStatusRequest&, Call& call) { return desk.StatusOf(call); });
  handlers.Answer<RequestDataDumpRequest>([desk](const RequestDataDumpRequest& request, Call& call) {
    RefuseInvalidEmail(request.email);
    call.database.Run("insert or replace into data_copies values (?, ?, ?)", call.userId, request.email, call.now);
    call.Schedule(CopyJob, std::to_string(call.userId), std::chrono::milliseconds(desk.copyTakes));
    return desk.StatusOf(call);
  });
  handlers.Answer<RequestDataRemovalRequest>([desk](const RequestDataRemovalRequest& request, Call& call) {
    if (!request.email.empty()) RefuseInvalidEmail(request.email);  // only for who wants to hear when it is done
    // Asking again keeps the first `since`, and replaces the address only if a new one is given.
    call.database.Run(
        "insert into data_removals values (?, ?, ?) on conflict (user) do update set email = excluded.email"
        " where excluded.email != ''",
        call.userId, request.email, call.now);
    // A job that already waits is left alone, so asking again doesn't put off the end of the 14
    // days.
    if (const std::string user = std::to_string(call.userId); !call.IsScheduled(RemoveJob, user))
      call.Schedule(RemoveJob, user, Grace);
    return desk.StatusOf(call);
  });
  handlers.Answer<CancelDataRemovalRequest>([desk](const CancelDataRemovalRequest&, Call& call) {
    // Row and job go together. With the row left, the status would still say pending; with the job
    // left, a later request would find it scheduled and be carried out before its own 14 days were
    // over.
    call.database.Run("delete from data_removals where user = ?", call.userId);
    call.Cancel(RemoveJob, std::to_string(call.userId));
    return desk.StatusOf(call);
  });
});

}  // namespace
}  // namespace vexmo::server
