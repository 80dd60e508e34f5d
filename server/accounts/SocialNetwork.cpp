/*
 * Ties accounts to the ids of a social network and logs players in by them. An id is looked up in
 * social_tokens together with the hash of its token before a login may ask social_accounts whose
 * it is, so a bare id opens no account. A login finds or makes the account, links it, refuses the
 * banned, and only then attaches the device and starts a session. Lists of friends go by ids
 * without tokens and yield just those who are linked.
 */
#include "server/accounts/SocialNetwork.h"

#include "connector/records/Login.h"
#include "connector/records/OtherUsers.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t MostFriends = 5000;

// What the network calls this person, when the token is theirs.
OptionalText ProvenName(Call& call, const OptionalText& id, const OptionalText& token) {
  if (token.value_or("").empty()) return std::nullopt;
  // The table holds hashes, so the token is hashed before it is compared. A token whose expiration
  // equals call.now no longer counts.
  return call.database.Value<std::string>("select name from social_tokens where hash = ? and id = ? and expiration > ?",
                                          HashOf(*token), id, call.now);
}

std::optional<int64_t> LinkedAccount(Call& call, const OptionalText& id) {
  return call.database.Value<int64_t>("select user from social_accounts where id = ?", id);
}

// Who comes for the first time gets an account.
SessionUser LogInByNetwork(const RequestFacebookLogin& request, Call& call) {
  const SessionUser& claim = request.user;
  const OptionalText token = SocialTokenOf(claim);
  const auto known = AccountBySocialNetwork(call, claim.facebookId, token);
  const int64_t userId = known ? *known : RegisterNameless(call);
  // No known account means either an unproven token or a newcomer. This call tells them apart,
  // since it throws for the first; for a known account it renews the stored name.
  LinkToSocialNetwork(call, userId, claim.facebookId, token);
  RefuseBanned(call, userId);
  SessionUser user = HandToDevice(call, userId, claim.deviceId.value_or(""));
  user.facebookAccessToken = claim.facebookAccessToken;
  user.facebookTokenForBusiness = claim.facebookTokenForBusiness;
  user.session = call.StartSession(userId);
  return user;
}

const Area socialNetwork([](Handlers& handlers) {
  handlers.Table("social_tokens (hash text primary key, id text, name text, expiration integer)");
  handlers.Table("social_accounts (user integer primary key, id text unique, name text)");

  const auto readUsers = [](const auto& request, Call& call) {
    UserList list;
    // Present even if none of the ids is linked, so that the answer holds an empty list.
    list.user.emplace();
    for (const int64_t userId : AccountsLinkedTo(call, request.facebookIds)) list.user->push_back(UserOf(call, userId));
    return list;
  };
  handlers.Answer<RequestFacebookLogin>(LogInByNetwork);
  handlers.Answer<RequestFacebookUsersById>(readUsers);
  handlers.Answer<RequestFacebookUsersByIdWithoutStats>(readUsers);
});

}  // namespace

OptionalText SocialTokenOf(const SessionUser& user) {
  return user.facebookAccessToken ? user.facebookAccessToken : user.facebookTokenForBusiness;
}

std::optional<int64_t> AccountBySocialNetwork(Call& call, const OptionalText& id, const OptionalText& token) {
  return ProvenName(call, id, token) ? LinkedAccount(call, id) : std::nullopt;
}

std::vector<int64_t> AccountsLinkedTo(Call& call, const std::vector<std::string>& ids) {
  RequireAtMost(ids.size(), MostFriends, "friends");
  std::vector<int64_t> accounts;
  // The set drops repeated ids, so nobody is listed twice. The accounts come in the order of the
  // sorted ids, not in that of the request.
  for (const std::string& id : std::set(ids.begin(), ids.end()))
    if (const auto userId = LinkedAccount(call, id)) accounts.push_back(*userId);
  return accounts;
}

void LinkToSocialNetwork(Call& call, int64_t userId, const OptionalText& id, const OptionalText& token) {
  const OptionalText name = ProvenName(call, id, token);
  if (!name) throw ServerError("invalid access token", "the social network doesn't know this token");
  // An id that nobody has yet falls back to userId and so passes.
  if (LinkedAccount(call, id).value_or(userId) != userId)
    throw ServerError(ServerError::UserAlreadyExist, "this person has another account");
  // A user has one row, so linking a second id replaces the first.
  call.database.Run("insert or replace into social_accounts values (?, ?, ?)", userId, id, name);
}

void UnlinkFromSocialNetwork(Call& call, int64_t userId) {
  call.database.Run("delete from social_accounts where user = ?", userId);
}

}  // namespace vexmo::server
