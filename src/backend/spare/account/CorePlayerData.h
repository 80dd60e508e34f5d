/*
 * Describes an account and stores the player's own. CorePlayerData is filled either from a User,
 * which gives the public part, or from a SessionUser, which adds the session, email and other
 * private fields. CorePlayerPersistedData holds one such record; its getters read through
 * GetOrCreateNew and its setters change single groups of fields, so that an update of the tokens,
 * say, leaves the names alone.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/Users.h"

namespace vexmo::backend {

// An account as this device knows it: the player's own, or what there is to know of somebody else.
struct CorePlayerData {
  int64_t UserId = 0;
  connector::OptionalText Username;
  connector::OptionalText UsernameForTag;
  connector::OptionalText UsernameDigitTag;
  int AvatarId = 0;
  // The avatar that GetAvatarId and SetAvatarId of the persisted class work with.
  int AvatarId2 = 0;
  connector::OptionalText ApplicationAvatarUrl;
  // A record made from a plain User leaves this field at its default, as it does Session, Locale
  // and the others that only a SessionUser brings.
  connector::OptionalText Email;
  connector::OptionalText Password;  // never the plain one
  connector::OptionalText Session;
  connector::OptionalText DeviceId;
  connector::OptionalText Sex;
  connector::OptionalText Locale;
  // Neither Set takes this or PushToken from a server answer; SetTokens fills both.
  connector::OptionalText DeviceToken;
  connector::OptionalText PushToken;
  connector::OptionalText AdNetworkKey;
  std::vector<int> ApplicationIds;
  std::vector<int64_t> BlockedUsers;
  bool Payer = false;
  connector::OptionalText PublicClientReadState;  // JSON
  connector::OptionalText PublicClientReadWriteState;

  CorePlayerData() = default;
  // Inside, user has the static type User, so even a SessionUser passed here fills just the User
  // part, without session, email or password.
  explicit CorePlayerData(const connector::User& user) { Set(user); }

  void Set(const connector::User& user);
  // An answer clears neither the password nor the tokens.
  void Set(const connector::SessionUser& sessionUser);
  // What is empty stays as it was.
  void SetCredentials(int64_t userId, const connector::OptionalText& username, const connector::OptionalText& email,
                      const connector::OptionalText& password);

  // An absent key and an empty one count alike, so this is also true for a record that no
  // SessionUser has filled yet.
  bool IsOrganicInstall() const { return AdNetworkKey.value_or("").empty(); }
  bool HasUsername() const;  // a name of the player's own choice
  // Includes the leading #: a digit tag of 4821 gives #4821, and an absent or empty one gives
  // #0000.
  std::string GetTag() const;
  connector::OptionalText GetUserNameStripped() const;  // without line breaks

  static constexpr auto Fields() {
    using D = CorePlayerData;
    // The quoted names stand apart from the C++ ones, so renaming a member needs no change to
    // them. A new member has to be listed here to become part of the table.
    return FieldTable(Field("_userId", &D::UserId), Field("_username", &D::Username),
                      Field("_usernameForTag", &D::UsernameForTag), Field("_usernameDigitTag", &D::UsernameDigitTag),
                      Field("_avatarId", &D::AvatarId), Field("_avatarId2", &D::AvatarId2),
                      Field("_applicationAvatarUrl", &D::ApplicationAvatarUrl), Field("_email", &D::Email),
                      Field("_password", &D::Password), Field("_session", &D::Session),
                      Field("_deviceId", &D::DeviceId), Field("_sex", &D::Sex), Field("_locale", &D::Locale),
                      Field("_deviceToken", &D::DeviceToken), Field("_pushToken", &D::PushToken),
                      Field("_adNetworkKey", &D::AdNetworkKey), Field("_applicationIds", &D::ApplicationIds),
                      Field("_blockedUsers", &D::BlockedUsers), Field("_payer", &D::Payer),
                      Field("_publicClientReadState", &D::PublicClientReadState),
                      Field("_publicClientReadWriteState", &D::PublicClientReadWriteState));
  }
};

// The player's own account.
class CorePlayerPersistedData : public VantorPersistedData<CorePlayerData> {
 public:
  // This and the getters below return copies, so changing a result doesn't change the account.
  // With no account set they read a new record, where the id is 0 and the texts are absent.
  int64_t GetUserId() { return GetOrCreateNew()->UserId; }
  connector::OptionalText GetUsername() { return GetOrCreateNew()->Username; }
  connector::OptionalText GetUsernameForTag() { return GetOrCreateNew()->UsernameForTag; }
  connector::OptionalText GetUsernameDigitTag() { return GetOrCreateNew()->UsernameDigitTag; }
  connector::OptionalText GetEmail() { return GetOrCreateNew()->Email; }
  connector::OptionalText GetPassword() { return GetOrCreateNew()->Password; }
  connector::OptionalText GetLocale() { return GetOrCreateNew()->Locale; }
  std::vector<int64_t> GetBlockedUsers() { return GetOrCreateNew()->BlockedUsers; }
  int GetAvatarId() { return GetOrCreateNew()->AvatarId2; }
  // Turns an absent token into an empty text, so HasPushToken has just one case to test.
  std::string GetPushToken() { return GetOrCreateNew()->PushToken.value_or(""); }
  bool HasPushToken() { return !GetPushToken().empty(); }
  bool HasUsername() { return GetOrCreateNew()->HasUsername(); }
  bool IsOrganicInstall() { return GetOrCreateNew()->IsOrganicInstall(); }

  bool SetLocale(const std::string& locale);  // false when there is no account
  void SetAvatarId(int avatarId);
  void SetPushToken(const connector::OptionalText& token);
  // Afterwards GetPushToken gives an empty text and HasPushToken false; the device token stays.
  void ClearPushToken() { SetPushToken(std::nullopt); }
  void SetTokens(const connector::OptionalText& deviceToken, const connector::OptionalText& pushToken);
  // Takes over just the three name fields and ignores the rest of the answer, such as its session.
  void SetUsernames(const connector::SessionUser& sessionUser);
  void SetCredentials(int64_t userId, const connector::OptionalText& username, const connector::OptionalText& email,
                      const connector::OptionalText& password);

  using VantorPersistedData::Set;
  // This overload would hide those of the base class but for the using line above.
  void Set(const connector::SessionUser& sessionUser);
};

}  // namespace vexmo::backend
