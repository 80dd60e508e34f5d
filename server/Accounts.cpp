/*
 * Keeps the accounts and the devices tied to them, and answers the requests that make, find,
 * rename, block and report players. The handlers take their input from the request and leave most
 * of the work to the functions further down; the answers are then read back from the database.
 * Devices are told a password worked out for them, and LogIn takes that in place of the account's
 * own. Only LogIn starts a session here.
 */
#include "server/Accounts.h"

#include "connector/records/AccountUpdates.h"
#include "connector/records/Login.h"
#include "connector/records/OtherUsers.h"
#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/data/Hashes.h"
#include "engine/data/Secrets.h"
#include "server/Belongings.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t LongestName = 30;

// A device logs in to its accounts with a password of its own, which is worked out and never stored.
std::string DevicePassword(int64_t userId, const std::string& device) {
  // The id is part of the text, so one device gets a different password for each of its accounts.
  // A new key would put an end to them all.
  return ToHex(Sha1(fmt::format("{}:{}:{}", Secrets::Get().key, userId, device)));
}

std::string Digest(int64_t userId, const std::string& password) {
  // 16 bytes become 32 hex digits. Key and id serve as the salt, so equal passwords of two players
  // differ in the table; another number of rounds would match no stored digest.
  constexpr int rounds = 65536, length = 16;
  return ToHex(Pbkdf2Sha1(password, Secrets::Get().key + std::to_string(userId), rounds, length));
}

SessionUser ForDevice(Call& call, int64_t userId, const std::string& device) {
  SessionUser user = SessionUserOf(call, userId);
  user.deviceId = device;
  user.password = DevicePassword(userId, device);
  return user;
}

SessionUser LogIn(const RequestLogin& request, Call& call) {
  // The column ignores case, so ADA finds the account of Ada. A missing name is looked up as an
  // empty one.
  const auto userId =
      call.database.Value<int64_t>("select id from accounts where name = ?", request.user.username.value_or(""));
  if (!userId) throw ServerError(ServerError::UnknownUsername, "there is no such player");
  const std::string password = request.user.password.value_or("");
  bool isRight = HasPassword(call, *userId, password);
  // Works out the password of each device anew. An account with two devices thus takes three
  // passwords: its own and one for each device.
  for (const auto& [device] : call.database.Rows<std::string>("select device from devices where user = ?", *userId))
    isRight = isRight || password == DevicePassword(*userId, device);
  if (!isRight) throw ServerError(ServerError::WrongPassword, "the password doesn't fit");
  // Comes after the password, so a ban is told only to somebody who could otherwise log in.
  RefuseBanned(call, *userId);
  SessionUser user = SessionUserOf(call, *userId);
  user.session = call.StartSession(*userId);
  return user;
}

const Area accounts([](Handlers& handlers) {
  // Autoincrement never gives an id twice. Digests and device passwords are built on the id, so it
  // must stay the account's own.
  handlers.Table(
      "accounts (id integer primary key autoincrement, name text unique collate nocase, email text, password text, "
      "is_banned integer default 0)");
  // The key spans both columns: a device may have several accounts, and an account several
  // devices.
  handlers.Table("devices (device text, user integer, primary key (device, user))");
  handlers.Table("blocked_users (user integer, blocked integer, primary key (user, blocked))");
  handlers.Table("reports (user integer, reported integer, description text, context text, time integer)");

  handlers.Answer<RequestAutoRegister>([](const RequestAutoRegister& request, Call& call) {
    const std::string device = request.user.deviceId.value_or("");
    // Five bytes give ten hex digits, so the name has 14 characters and stays below LongestName.
    const int64_t userId = Register(call, "auto" + ToHex(Random::SecureBytes(5)));
    AddDevice(call, userId, device);
    return ForDevice(call, userId, device);
  });
  handlers.Answer<RequestRegister>([](const RequestRegister& request, Call& call) {
    const std::string name = request.user.username.value_or(""), password = request.user.password.value_or("");
    if (password.empty()) throw ServerError(ServerError::WrongPassword, "an account needs a password");
    // The account starts under a random name, since Rename and the digest of SetPassword need its
    // id. If Rename refuses the wanted name, the error leaves the handler before Server::Answer
    // commits.
    const int64_t userId = Register(call, "auto" + ToHex(Random::SecureBytes(5)));
    Rename(call, userId, name);
    SetPassword(call, userId, password);
    call.database.Run("update accounts set email = ? where id = ?", request.user.email.value_or(""), userId);
    AddDevice(call, userId, request.user.deviceId.value_or(""));
    return SessionUserOf(call, userId);
  });
  handlers.Answer<RequestIdentify>([](const RequestIdentify& request, Call& call) {
    IdentifyResponse answer;
    answer.users.emplace();
    const std::string device = request.deviceId.value_or("");
    for (const int64_t userId : AccountsOf(call, device)) {
      SessionUserAndWallet& found = answer.users->emplace_back();
      found.user = ForDevice(call, userId, device);
      found.wallets = WalletsOf(call, userId, request.walletCurrencies.value_or(std::vector<int>()));
    }
    return answer;
  });
  handlers.Answer<RequestDeviceLogin>([](const RequestDeviceLogin& request, Call& call) {
    const std::string device = request.user.deviceId.value_or("");
    const auto users = AccountsOf(call, device);
    if (users.empty()) throw ServerError(ServerError::UserNotFound, "nobody plays on this device");
    return ForDevice(call, users.back(), device);
  });
  handlers.Answer<RequestLogin>(LogIn);

  handlers.Answer<RequestUpdateUsername>([](const RequestUpdateUsername& request, Call& call) {
    Rename(call, call.userId, request.user.userNameForTag.value_or(""));
    return SessionUserOf(call, call.userId);
  });
  handlers.Answer<RequestReadUsers>([](const RequestReadUsers& request, Call& call) {
    UserList list;
    list.user.emplace();
    // An id that is no number counts as 0, which no account gets, so the answer has one user for
    // each id asked for, in the same order.
    for (const std::string& id : request.userIds)
      list.user->push_back(UserOf(call, ParseInteger<int64_t>(id).value_or(0)));
    return list;
  });
  handlers.Answer<RequestBlockUser>([](const RequestBlockUser& request, Call& call) {
    call.database.Run("insert or ignore into blocked_users values (?, ?)", call.userId, request.user.userId);
    return SessionUserOf(call, call.userId);
  });
  handlers.Answer<RequestUnblockUser>([](const RequestUnblockUser& request, Call& call) {
    call.database.Run("delete from blocked_users where user = ? and blocked = ?", call.userId, request.user.userId);
    return SessionUserOf(call, call.userId);
  });
  handlers.Answer<ReportUserRequest>([](const ReportUserRequest& request, Call& call) {
    call.database.Run("insert into reports values (?, ?, ?, ?, ?)", call.userId, request.reportedUserId,
                      request.description.value_or(""), ToText(request.reportContext), call.now);
    return Response();
  });
});

}  // namespace

int64_t Register(Call& call, const std::string& name) {
  // The password stays null, which equals nothing in SQL, so HasPassword is false until
  // SetPassword has run.
  call.database.Run("insert into accounts (name, email) values (?, '')", name);
  return call.database.LastId();
}

void Rename(Call& call, int64_t userId, const std::string& name) {
  if (name.empty() || name.size() > LongestName) throw ServerError("invalid username", "a name has 1 to 30 letters");
  // Leaves out the player's own row, so ada may become Ada although the column holds the two to be
  // equal.
  if (call.database.Value<int64_t>("select id from accounts where name = ? and id != ?", name, userId))
    throw ServerError(ServerError::UserAlreadyExist, name);
  call.database.Run("update accounts set name = ? where id = ?", name, userId);
}

void SetPassword(Call& call, int64_t userId, const std::string& password) {
  call.database.Run("update accounts set password = ? where id = ?", Digest(userId, password), userId);
}

bool HasPassword(Call& call, int64_t userId, const std::string& password) {
  return call.database
      .Value<int>("select 1 from accounts where id = ? and password = ?", userId, Digest(userId, password))
      .has_value();
}

void RefuseBanned(Call& call, int64_t userId) {
  if (call.database.Value<int>("select 1 from accounts where id = ? and is_banned", userId))
    throw ServerError("Player banned", "this player may not play");
}

void AddDevice(Call& call, int64_t userId, const std::string& device) {
  // Without this, all clients that send no device would share one entry and find each other's
  // accounts through AccountsOf.
  if (!device.empty()) call.database.Run("insert or ignore into devices values (?, ?)", device, userId);
}

std::vector<int64_t> AccountsOf(Call& call, const std::string& device) {
  std::vector<int64_t> accounts;
  for (const auto& [userId] : call.database.Rows<int64_t>("select user from devices where device = ?", device))
    accounts.push_back(userId);
  return accounts;
}

User UserOf(Call& call, int64_t userId) {
  User user;
  user.userId = userId;
  user.username = user.userNameForTag =
      call.database.Value<std::string>("select name from accounts where id = ?", userId);
  return user;
}

SessionUser SessionUserOf(Call& call, int64_t userId) {
  SessionUser user;
  // Fills only the part that User declares; the members of SessionUser follow one by one.
  static_cast<User&>(user) = UserOf(call, userId);
  user.email = call.database.Value<std::string>("select email from accounts where id = ?", userId);
  user.inventory = InventoryOf(call, userId);
  user.blockedUsers.emplace();
  for (const auto& [blocked] : call.database.Rows<int64_t>("select blocked from blocked_users where user = ?", userId))
    user.blockedUsers->push_back(blocked);
  return user;
}

}  // namespace vexmo::server
