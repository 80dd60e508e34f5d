#pragma once

#include "connector/Cacheable.h"

namespace vexmo::connector {

// A document that players can write themselves: what can't be read gives an empty one.
template <class T>
T ReadPublicState(const OptionalText& json) {
  try {
    return json ? FromText<T>(*json) : T{};
  } catch (const JsonError&) {
    return {};
  }
}

// What everybody may know of a player.
struct User : CachedResponse {
  int64_t userId = 0;
  OptionalText username;
  OptionalText userNameForTag;
  OptionalText userNameDigitTag;
  OptionalText publicClientReadState;
  OptionalText publicClientReadWriteState;
  SingleOrArray<int> applications;
  int avatarId = 0;
  OptionalText facebookId;
  bool useFacebookImage = false;
  int avatarId2 = 0;
  OptionalText applicationAvatarUrl;
  bool banned = false;

  std::string CacheIdentifier() const { return std::to_string(userId); }
  std::string GetTag() const { return "#" + userNameDigitTag.value_or("0000"); }
  OptionalText UsernameStripped() const;  // without line breaks

  template <class T>
  T GetPublicClientReadState() const {
    return ReadPublicState<T>(publicClientReadState);
  }
  template <class T>
  T GetPublicClientReadWriteState() const {
    return ReadPublicState<T>(publicClientReadWriteState);
  }

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(
        Field("userId", &User::userId), Field("username", &User::username),
        Field("userNameForTag", &User::userNameForTag), Field("userNameDigitTag", &User::userNameDigitTag),
        Field("publicClientReadState", &User::publicClientReadState),
        Field("publicClientReadWriteState", &User::publicClientReadWriteState),
        Field("applications", &User::applications), Field("usernameStripped", &User::UsernameStripped),
        Field("avatarId", &User::avatarId), Field("facebookId", &User::facebookId),
        Field("useFacebookImage", &User::useFacebookImage), Field("avatarId2", &User::avatarId2),
        Field("applicationAvatarUrl", &User::applicationAvatarUrl), Field("banned", &User::banned));
  }
};

struct FacebookIdsForBusiness {
  std::string appId;
  std::string appScopedUserId;

  static constexpr auto Fields() {
    return FieldTable(Field("appId", &FacebookIdsForBusiness::appId),
                      Field("appScopedUserId", &FacebookIdsForBusiness::appScopedUserId));
  }
};

struct ABTest {
  OptionalText data;
  std::string group;
  std::string name;

  static constexpr auto Fields() {
    return FieldTable(Field("data", &ABTest::data), Field("group", &ABTest::group), Field("name", &ABTest::name));
  }
};

struct Item {
  std::string name;
  int count = 0;

  static constexpr auto Fields() { return FieldTable(Field("name", &Item::name), Field("count", &Item::count)); }
};

// The player's own account.
struct SessionUser : User {
  OptionalText password;  // never the plain one
  OptionalText email;
  OptionalText session;
  OptionalText deviceId;
  OptionalText facebookAccessToken;
  OptionalText facebookTokenForBusiness;
  OptionalText facebookName;
  OptionalText sex;
  OptionalText locale;
  OptionalText deviceToken;
  OptionalText firebaseToken;
  SingleOrArray<std::string> corvelTags;
  bool payer = false;
  SingleOrArray<FacebookIdsForBusiness> facebookIdsForBusiness;
  SingleOrArray<ABTest> abTests;
  SingleOrArray<Item> inventory = std::vector<Item>();
  SingleOrArray<int64_t> blockedUsers;
  OptionalText adNetworkKey;

  bool IsOrganic() const { return adNetworkKey.value_or("").empty(); }

  static constexpr auto Fields() {
    using R = SessionUser;
    return ExtendFields<User>(Field("password", &R::password), Field("email", &R::email), Field("session", &R::session),
                              Field("deviceId", &R::deviceId), Field("facebookAccessToken", &R::facebookAccessToken),
                              Field("facebookTokenForBusiness", &R::facebookTokenForBusiness),
                              Field("facebookName", &R::facebookName), Field("sex", &R::sex),
                              Field("locale", &R::locale), Field("deviceToken", &R::deviceToken),
                              Field("firebaseToken", &R::firebaseToken), Field("corvelTags", &R::corvelTags),
                              Field("payer", &R::payer), Field("facebookIdsForBusiness", &R::facebookIdsForBusiness),
                              Field("abTests", &R::abTests), Field("inventory", &R::inventory),
                              Field("blockedUsers", &R::blockedUsers), Field("adNetworkKey", &R::adNetworkKey));
  }
};

// A request about one user, of whom it often names only the id.
template <class AnswerRecord, class UserRecord = SessionUser>
struct UserRequest : Request<AnswerRecord> {
  UserRecord user;

  static constexpr auto Fields() { return ExtendFields<Request<AnswerRecord>>(Field("user", &UserRequest::user)); }
};

struct UserDescription {
  OptionalText username;
  OptionalText userNameForTag;
  OptionalText userNameDigitTag;

  static constexpr auto Fields() {
    return FieldTable(Field("username", &UserDescription::username),
                      Field("userNameForTag", &UserDescription::userNameForTag),
                      Field("userNameDigitTag", &UserDescription::userNameDigitTag));
  }
};

}  // namespace vexmo::connector
