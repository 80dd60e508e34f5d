/*
 * Copies account data from server records into CorePlayerData and works out names and tags from
 * it. The methods of CorePlayerData change a record in memory, while those of
 * CorePlayerPersistedData make their changes to the stored account inside UpdateData. Setters
 * differ in whether an empty value overwrites; SetUnlessEmpty is used for the fields that then
 * keep what they had.
 */
#include "backend/spare/account/CorePlayerData.h"

#include "engine/core/Strings.h"

namespace vexmo::backend {

using connector::OptionalText;

namespace {

// Compared with a lower-cased name, so it must be lower case itself.
constexpr std::string_view GeneratedName = "auto";

bool IsEmpty(const OptionalText& text) { return text.value_or("").empty(); }

void SetUnlessEmpty(OptionalText& text, const OptionalText& value) {
  if (!IsEmpty(value)) text = value;
}

}  // namespace

void CorePlayerData::Set(const connector::User& user) {
  UserId = user.userId;
  Username = user.username;
  UsernameDigitTag = user.userNameDigitTag;
  UsernameForTag = user.userNameForTag;
  PublicClientReadState = user.publicClientReadState;
  PublicClientReadWriteState = user.publicClientReadWriteState;
  AvatarId = user.avatarId;
  AvatarId2 = user.avatarId2;
  ApplicationAvatarUrl = user.applicationAvatarUrl;
  // An absent list keeps the known ids, whereas the fields above are overwritten even by absent
  // values.
  if (user.applications) ApplicationIds = *user.applications;
}

void CorePlayerData::Set(const connector::SessionUser& sessionUser) {
  // The cast picks the User overload; without it this method would call itself without end.
  Set(static_cast<const connector::User&>(sessionUser));
  Session = sessionUser.session;
  Email = sessionUser.email;
  DeviceId = sessionUser.deviceId;
  Locale = sessionUser.locale;
  Sex = sessionUser.sex;
  AdNetworkKey = sessionUser.adNetworkKey;
  Payer = sessionUser.payer;
  SetUnlessEmpty(Password, sessionUser.password);
  BlockedUsers = sessionUser.blockedUsers.Items();
}

void CorePlayerData::SetCredentials(int64_t userId, const OptionalText& username, const OptionalText& email,
                                    const OptionalText& password) {
  // An id of 0 means that none was given.
  if (userId != 0) UserId = userId;
  SetUnlessEmpty(Username, username);
  SetUnlessEmpty(Email, email);
  SetUnlessEmpty(Password, password);
}

bool CorePlayerData::HasUsername() const {
  // A generated name counts only together with a UsernameForTag: Auto123 alone gives false, but
  // true once UsernameForTag is Mia. The test is just the prefix in any case, so Automat is taken
  // as generated and Autumn is not.
  if (IsEmpty(Username) || LowerCase(*Username).starts_with(GeneratedName)) return !IsEmpty(UsernameForTag);
  return true;
}

std::string CorePlayerData::GetTag() const { return "#" + (IsEmpty(UsernameDigitTag) ? "0000" : *UsernameDigitTag); }

OptionalText CorePlayerData::GetUserNameStripped() const {
  // A temporary User carries the name, so that the rule for stripping stays in the connector
  // record.
  connector::User user;
  user.username = Username;
  return user.UsernameStripped();
}

bool CorePlayerPersistedData::SetLocale(const std::string& locale) {
  // Only this setter checks for an account first; the others go straight to UpdateData.
  if (!IsSet()) return false;
  UpdateData([&](CorePlayerData& data) { data.Locale = locale; });
  return true;
}

void CorePlayerPersistedData::SetAvatarId(int avatarId) {
  // AvatarId keeps the server's last value, since GetAvatarId reads AvatarId2 too.
  UpdateData([&](CorePlayerData& data) { data.AvatarId2 = avatarId; });
}

void CorePlayerPersistedData::SetPushToken(const OptionalText& token) {
  UpdateData([&](CorePlayerData& data) { data.PushToken = token; });
}

void CorePlayerPersistedData::SetTokens(const OptionalText& deviceToken, const OptionalText& pushToken) {
  UpdateData([&](CorePlayerData& data) {
    // Both tokens are replaced, so an absent one clears what was stored.
    data.DeviceToken = deviceToken;
    data.PushToken = pushToken;
  });
}

void CorePlayerPersistedData::SetUsernames(const connector::SessionUser& sessionUser) {
  UpdateData([&](CorePlayerData& data) {
    // Plain assignment: unlike in SetCredentials, an absent name clears the stored one.
    data.Username = sessionUser.username;
    data.UsernameForTag = sessionUser.userNameForTag;
    data.UsernameDigitTag = sessionUser.userNameDigitTag;
  });
}

void CorePlayerPersistedData::SetCredentials(int64_t userId, const OptionalText& username, const OptionalText& email,
                                             const OptionalText& password) {
  UpdateData([&](CorePlayerData& data) { data.SetCredentials(userId, username, email, password); });
}

void CorePlayerPersistedData::Set(const connector::SessionUser& sessionUser) {
  UpdateData([&](CorePlayerData& data) { data.Set(sessionUser); });
}

const Register<CorePlayerPersistedData> registered;

}  // namespace vexmo::backend
