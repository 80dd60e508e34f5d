#include "connector/records/AccountUpdates.h"

#include "server/accounts/Accounts.h"
#include "server/accounts/SocialNetwork.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

void RequireOwnAccount(const SessionUser& user, const Call& call) {
  if (user.userId != call.userId) throw ServerError(ServerError::WrongUser, "a player changes no other's account");
}

// A whole record can't help naming what is the server's to say, such as the inventory; that is passed over. Whoever
// picks such a member out is refused.
Json ChangesIn(const Json& members) {
  static const std::set<std::string> changeable{"userId",
                                                "username",
                                                "userNameForTag",
                                                "email",
                                                "password",
                                                "avatarId",
                                                "avatarId2",
                                                "sex",
                                                "locale",
                                                "useFacebookImage",
                                                "facebookId",
                                                "facebookAccessToken",
                                                "facebookTokenForBusiness"};
  Require(members.is_object(), "a user is a JSON object");
  const bool isWholeRecord = members.size() == ToJson(SessionUser()).size();
  Json changes = Json::object();
  for (const auto& [name, value] : members.items())
    if (!changeable.contains(name))
      Require(isWholeRecord, name + " is not for a player to change");
    else if (!value.is_null())
      changes[name] = value;
  return changes;
}

void ChangeProfile(Call& call, const SessionUser& wanted) {
  RequireAtMost(wanted.sex.value_or("").size(), LongestWord, "sex");
  RequireAtMost(wanted.locale.value_or("").size(), LongestWord, "locale");
  call.database.Run("insert or replace into profiles values (?, ?, ?, ?, ?, ?)", call.userId, wanted.avatarId,
                    wanted.avatarId2, wanted.useFacebookImage, wanted.sex, wanted.locale);
}

void ChangeSocialLink(Call& call, const SessionUser& wanted) {
  if (wanted.facebookId->empty()) return UnlinkFromSocialNetwork(call, call.userId);
  LinkToSocialNetwork(call, call.userId, wanted.facebookId, SocialTokenOf(wanted));
}

// Null leaves a member as it is; an empty text takes the address or the social network away.
SessionUser Update(const RequestUpdateUserDict& request, Call& call) {
  const SessionUser before = SessionUserOf(call, call.userId);
  SessionUser wanted = before;
  FromJson(ChangesIn(request.user), wanted);
  RequireOwnAccount(wanted, call);

  const OptionalText& name = wanted.username != before.username ? wanted.username : wanted.userNameForTag;
  if (name != before.username) ChooseName(call, call.userId, *name);
  if (wanted.email != before.email) SetEmail(call, call.userId, *wanted.email);
  if (wanted.facebookId != before.facebookId) ChangeSocialLink(call, wanted);
  // A record that comes back as it was handed out holds the device's password, which is not the player's.
  if (wanted.password && !IsDevicePassword(call, call.userId, *wanted.password)) {
    SetPassword(call, call.userId, *wanted.password);
    ShutOutOthers(call, call.userId, request);
  }
  ChangeProfile(call, wanted);

  SessionUser after = SessionUserOf(call, call.userId);
  after.password = wanted.password;  // the device logs in with what it was told last
  return after;
}

const Area accountUpdates([](Handlers& handlers) {
  handlers.Table(
      "profiles (user integer primary key, avatar integer, second_avatar integer, uses_social_picture integer, "
      "sex text, locale text)");
  handlers.Answer<RequestUpdateUserDict>(Update);  // and RequestUpdateUser, which has the same path
  handlers.Answer<RequestUpdateUsername>([](const RequestUpdateUsername& request, Call& call) {
    RequireOwnAccount(request.user, call);
    ChooseName(call, call.userId, request.user.userNameForTag.value_or(""));
    return SessionUserOf(call, call.userId);
  });
});

}  // namespace
}  // namespace vexmo::server
