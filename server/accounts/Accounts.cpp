/*
 * Keeps the accounts and the devices tied to them in two tables, and answers the requests that
 * register, identify and log in players. A new account starts as a bare row with a made-up name;
 * name, email and password are then set by separate functions, each with its own checks. Two kinds
 * of password open an account: a chosen one, kept as a digest, and one for each device, which is
 * worked out again at every login. The devices table is thus the list of device passwords that
 * still hold: adding a row lets a device in, deleting it shuts the device out.
 */
#include "server/accounts/Accounts.h"

#include <algorithm>

#include "connector/records/Login.h"
#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "engine/data/Hashes.h"
#include "engine/data/Secrets.h"
#include "server/accounts/Images.h"
#include "server/accounts/Names.h"
#include "server/accounts/SocialNetwork.h"
#include "server/accounts/UserStates.h"
#include "server/commerce/Belongings.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

// The name is measured in UTF-16 units, the email and the password in bytes.
constexpr size_t LongestName = 30, LongestEmail = 254, LongestPassword = 1024;

// The parameter is unsigned because a plain char may be negative for the bytes of letters beyond
// ASCII, which would then count as smaller than a space.
bool IsControl(unsigned char c) { return c < ' ' || c == 0x7F; }

// A device logs in to its accounts with a password of its own, which is worked out and never stored.
std::string DevicePassword(int64_t userId, const std::string& device) {
  // The server's key is hashed along with the ids, so the ids alone don't give the password.
  // Another key would void the passwords of all devices.
  return HashOf(fmt::format("{}:{}:{}", Secrets::Get().key, userId, device));
}

std::string Digest(int64_t userId, const std::string& password) {
  constexpr int rounds = 65536, length = 16;
  // The user id in the salt gives two players with the same password different digests. Key,
  // rounds and length are part of what is stored: after a change to one of them, the passwords
  // already kept no longer match.
  return ToHex(Pbkdf2Sha1(password, Secrets::Get().key + std::to_string(userId), rounds, length));
}

// A mailed password is a token as well. Redeemed under either purpose, it becomes the stored
// password, and SetPassword then revokes the other mailed ones.
bool TakeMailedPassword(Call& call, int64_t userId, const std::string& password) {
  if (!RedeemTokenOf(call, userId, TokenPurpose::NewPassword, password) &&
      !RedeemTokenOf(call, userId, TokenPurpose::PasswordForAnHour, password))
    return false;
  SetPassword(call, userId, password);
  // The empty asker names neither a session nor a device, so none is spared.
  ShutOutOthers(call, userId, {});
  return true;
}

SessionUser LogIn(const RequestLogin& request, Call& call) {
  const auto userId = AccountNamed(call, request.user.username.value_or(""));
  if (!userId) throw ServerError(ServerError::UnknownUsername, "there is no such player");
  const std::string password = request.user.password.value_or("");
  // The device passwords come first, since TryPassword is slow and may change the account. It can
  // also delete the player's devices and sessions, so the device and the session of this login
  // have to be added after it.
  if (!IsDevicePassword(call, *userId, password) && !TryPassword(call, *userId, password))
    throw ServerError(ServerError::WrongPassword, "the password doesn't fit");
  // A banned player is turned away before a device is added or a session starts.
  RefuseBanned(call, *userId);
  if (request.updateDevice) AddDevice(call, *userId, request.user.deviceId.value_or(""));
  SessionUser user = SessionUserOf(call, *userId);
  user.session = call.StartSession(*userId);
  return user;
}

int64_t Welcome(Call& call, bool hasAcceptedTerms) {
  const int64_t userId = RegisterNameless(call);
  if (hasAcceptedTerms) call.database.Run("insert into accepted_terms values (?, ?)", userId, call.now);
  return userId;
}

// Of all the signs of a player only secrets count: a user id or an advertising id is known to others.
IdentifyResponse Identify(const RequestIdentify& request, Call& call) {
  const std::string device = request.deviceId.value_or("");
  const auto currencies = request.walletCurrencies.value_or(std::vector<int>());
  // The device is added before AccountsOf reads the table, so an account known through the social
  // network is in the list below. Without a device id nothing is added here.
  if (const auto userId = AccountBySocialNetwork(call, request.facebookId, request.facebookBusinessToken))
    AddDevice(call, *userId, device);
  IdentifyResponse answer;
  // A device without accounts gets an empty list rather than none.
  answer.users.emplace();
  for (const int64_t userId : AccountsOf(call, device)) {
    SessionUserAndWallet& found = answer.users->emplace_back();
    found.user = HandToDevice(call, userId, device);
    found.wallets = WalletsOf(call, userId, currencies);
  }
  return answer;
}

const Area accounts([](Handlers& handlers) {
  // The nocase of SQLite folds the English letters alone, so the unique name is a weaker rule than
  // the comparison in AccountNamed.
  handlers.Table(
      "accounts (id integer primary key autoincrement, name text unique collate nocase, email text, password text, "
      "is_banned integer default 0)");
  // The key is the pair: a device may have several accounts and an account several devices, but
  // each pair is there once.
  handlers.Table("devices (device text, user integer, primary key (device, user))");

  handlers.Answer<RequestAutoRegister>([](const RequestAutoRegister& request, Call& call) {
    return HandToDevice(call, Welcome(call, request.acceptedTerms), request.user.deviceId.value_or(""));
  });
  handlers.Answer<RequestRegister>([](const RequestRegister& request, Call& call) {
    // The row has to exist first: the name, email and password are updates of it, and the digest
    // of the password needs its id. The answer holds no device password, as it doesn't come from
    // HandToDevice.
    const int64_t userId = Welcome(call, request.acceptedTerms);
    ChooseName(call, userId, request.user.username.value_or(""));
    SetEmail(call, userId, request.user.email.value_or(""));
    SetPassword(call, userId, request.user.password.value_or(""));
    AddDevice(call, userId, request.user.deviceId.value_or(""));
    return SessionUserOf(call, userId);
  });
  handlers.Answer<RequestIdentify>(Identify);
  handlers.Answer<RequestDeviceLogin>([](const RequestDeviceLogin& request, Call& call) {
    const std::string device = request.user.deviceId.value_or("");
    const auto users = AccountsOf(call, device);
    // This has to precede back(), which an empty list doesn't have.
    if (users.empty()) throw ServerError(ServerError::UserNotFound, "nobody plays on this device");
    return HandToDevice(call, users.back(), device);
  });
  handlers.Answer<RequestLogin>(LogIn);
});

}  // namespace

int64_t RegisterNameless(Call& call) {
  // The id is one above the highest of the people's, not the next of the whole table: with 57 and
  // 1000000001 present it is 58. In an empty table max is null and the id becomes 1. The password
  // stays null, which equals no digest, so TryPassword can't match it until one is set.
  call.database.Run(
      "insert into accounts (id, name, email) select coalesce(max(id), 0) + 1, ?, '' from accounts where id < ?",
      "auto" + ToHex(Random::SecureBytes(8)), FirstCastId);
  return call.database.LastId();
}

void Rename(Call& call, int64_t userId, const std::string& wanted) {
  // The checks below and the table see the same normalised form.
  const std::string name = NormalisedName(wanted);
  if (IsBlank(name) || Utf16Length(name) > LongestName || HasUnseenLetters(name))
    throw ServerError("invalid username", "a name has 1 to 30 letters in one line");
  // A free name and the player's own both pass: for player 7, no owner gives 7, while an owner 9
  // is refused. So "ida" can become "Ida".
  if (const auto owner = AccountThatLooksLike(call, name); owner.value_or(userId) != userId)
    throw ServerError(ServerError::UserAlreadyExist, name);
  call.database.Run("update accounts set name = ? where id = ?", name, userId);
  call.Notify(userId, "account");
}

void ChooseName(Call& call, int64_t userId, const std::string& name) {
  // Rename would quietly cut the spaces off; here they refuse the name.
  if (name.find('#') != name.npos || Trim(name) != name)
    throw ServerError("invalid username", "a name has no # and no space at its ends");
  Rename(call, userId, name);
}

// The checks of Rename are left out, as is its notice. If another player has guest#57, this one
// gets guest#57_, then guest#57__ and so on.
void GiveName(Call& call, int64_t userId, std::string name) {
  while (AccountNamed(call, name).value_or(userId) != userId) name += '_';
  call.database.Run("update accounts set name = ? where id = ?", name, userId);
}

void SetEmail(Call& call, int64_t userId, const std::string& email) {
  // An empty email skips the check of its form and matches nobody in AccountWithEmail, so many
  // accounts can be without one.
  if (!email.empty()) RefuseInvalidEmail(email);
  if (AccountWithEmail(call, email).value_or(userId) != userId)
    throw ServerError(ServerError::EmailAlreadyRegistered, email);
  call.database.Run("update accounts set email = ? where id = ?", email, userId);
  call.Notify(userId, "account");
  // What was mailed to the former address must not open the account any longer.
  for (const auto mailed : {TokenPurpose::Recovery, TokenPurpose::NewPassword, TokenPurpose::PasswordForAnHour})
    RevokeTokens(call, mailed, userId);
}

void SetPassword(Call& call, int64_t userId, const std::string& password) {
  if (password.empty() || password.size() > LongestPassword)
    throw ServerError("invalid password", "a password is neither empty nor endless");
  call.database.Run("update accounts set password = ? where id = ?", Digest(userId, password), userId);
  // A mailed password that wasn't used ends here, or it could still replace the one just set.
  for (const auto mailed : {TokenPurpose::NewPassword, TokenPurpose::PasswordForAnHour})
    RevokeTokens(call, mailed, userId);
}

void ShutOutOthers(Call& call, int64_t userId, const RequestMembers& asker) {
  // Sessions are stored by their hash, so the asker's is hashed before it is compared.
  call.database.Run("delete from sessions where user = ? and hash != ?", userId, HashOf(asker.session.value_or("")));
  // Without its row a device's password fails in IsDevicePassword.
  call.database.Run("delete from devices where user = ? and device != ?", userId, asker.deviceId.value_or(""));
  // A transfer token would let a further device in through OpenAccount.
  RevokeTokens(call, TokenPurpose::Transfer, userId);
}

// Recovery keeps a mailed password in encoded form and mails the plain one, so a match needs the
// password to arrive encoded.
bool TryPassword(Call& call, int64_t userId, const std::string& password) {
  return TakeMailedPassword(call, userId, password) ||
         call.database.Value<int>("select 1 from accounts where id = ? and password = ?", userId,
                                  Digest(userId, password));
}

// An exact match comes first, then the lowest id. With "ÄRA" as 5 and "ära" as 9, "ära" finds 9
// and "Ära" finds 5.
std::optional<int64_t> AccountNamed(Call& call, const std::string& name) {
  // Two of them may differ in their case alone from the time when only the English letters were compared.
  return call.database.Value<int64_t>(
      "select id from accounts where name = ?1 collate anycase order by name = ?1 collate binary desc, id", name);
}

std::optional<int64_t> AccountThatLooksLike(Call& call, const std::string& name) {
  // The lookup by name spares the loop below, which reads all accounts and works out the look of
  // each name.
  if (const auto named = AccountNamed(call, name)) return named;
  const LookOfName look(name);
  for (const auto& [userId, other] : call.database.Rows<int64_t, std::string>("select id, name from accounts"))
    if (look.IsSharedBy(other)) return userId;
  return std::nullopt;
}

std::optional<int64_t> AccountWithEmail(Call& call, const std::string& email) {
  return call.database.Value<int64_t>("select id from accounts where email != '' and email = ? collate nocase", email);
}

bool HasAccount(Call& call, int64_t userId) {
  return call.database.Value<int>("select 1 from accounts where id = ?", userId).has_value();
}

void RefuseBanned(Call& call, int64_t userId) {
  // An id without an account passes too.
  if (call.database.Value<int>("select 1 from accounts where id = ? and is_banned", userId))
    throw ServerError("Player banned", "this player may not play");
}

void RefuseInvalidEmail(const std::string& email) {
  // "a@b" gives two parts, "a" one and "a@b@c" three, so there must be exactly one @ with text on
  // both sides.
  const auto parts = Split(email, "@");
  if (parts.size() != 2 || parts[0].empty() || parts[1].empty() || email.size() > LongestEmail ||
      std::any_of(email.begin(), email.end(), [](char c) { return c == ' ' || IsControl(c); }))
    throw ServerError(ServerError::InvalidEmailFormat, "no mail can be sent there");
}

void RequireOtherPlayer(Call& call, int64_t userId) {
  Require(userId != call.userId, "this takes another player");
  if (!HasAccount(call, userId)) throw ServerError(ServerError::UserNotFound, "there is no such player");
}

void AddDevice(Call& call, int64_t userId, const std::string& device) {
  RequireAtMost(device.size(), LongestWord, "the device's id");
  // A pair that is there already is left as it is, so repeated logins are no error.
  if (!device.empty()) call.database.Run("insert or ignore into devices values (?, ?)", device, userId);
}

std::vector<int64_t> AccountsOf(Call& call, const std::string& device) {
  std::vector<int64_t> accounts;
  for (const auto& [userId] : call.database.Rows<int64_t>("select user from devices where device = ?", device))
    accounts.push_back(userId);
  return accounts;
}

// The row has to be added, since the password is accepted only while the device is in the table.
// No session is started here: the device gets one by logging in with this password.
SessionUser HandToDevice(Call& call, int64_t userId, const std::string& device) {
  RequireWord(device, "the device's id");
  AddDevice(call, userId, device);
  SessionUser user = SessionUserOf(call, userId);
  user.deviceId = device;
  user.password = DevicePassword(userId, device);
  return user;
}

bool IsDevicePassword(Call& call, int64_t userId, const std::string& password) {
  // The password doesn't say which device it belongs to, so it is compared with that of each
  // device of the player.
  for (const auto& [device] : call.database.Rows<std::string>("select device from devices where user = ?", userId))
    if (password == DevicePassword(userId, device)) return true;
  return false;
}

User UserOf(Call& call, int64_t userId) {
  User user;
  user.userId = userId;
  // The left joins keep players who have no profile or social account. The columns must stay in
  // the order of the tie below. Without an account there is no row, and these fields keep their
  // defaults.
  for (const auto& row : call.database.Rows<std::string, bool, int, int, bool, OptionalText>(
           "select accounts.name, is_banned, avatar, second_avatar, uses_social_picture, social_accounts.id "
           "from accounts left join profiles on profiles.user = accounts.id "
           "left join social_accounts on social_accounts.user = accounts.id where accounts.id = ?",
           userId))
    std::tie(user.username, user.banned, user.avatarId, user.avatarId2, user.useFacebookImage, user.facebookId) = row;
  user.userNameForTag = user.username;
  user.applicationAvatarUrl = ProfileImageUrl(call, userId);
  user.publicClientReadState = StateOf(call, userId, backend::UserStateType::PublicClientRead);
  user.publicClientReadWriteState = ShownStateOf(call, userId);
  return user;
}

SessionUser SessionUserOf(Call& call, int64_t userId) {
  SessionUser user;
  // Only the part shared with User is assigned. The email and the other private fields are added
  // here because UserOf is also for the eyes of others.
  static_cast<User&>(user) = UserOf(call, userId);
  user.email = call.database.Value<std::string>("select email from accounts where id = ?", userId);
  user.facebookName = call.database.Value<std::string>("select name from social_accounts where user = ?", userId);
  for (const auto& row :
       call.database.Rows<OptionalText, OptionalText>("select sex, locale from profiles where user = ?", userId))
    std::tie(user.sex, user.locale) = row;
  user.inventory = InventoryOf(call, userId);
  // Set even when nobody is blocked, so the list is then empty rather than absent.
  user.blockedUsers.emplace();
  for (const auto& [blocked] : call.database.Rows<int64_t>("select blocked from blocked_users where user = ?", userId))
    user.blockedUsers->push_back(blocked);
  return user;
}

}  // namespace vexmo::server
