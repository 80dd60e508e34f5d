#include "account/VexmoUserData.h"

#include <algorithm>

#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "platform/CrashReporter.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::account {

namespace {

std::shared_ptr<VexmoPublicUserState> OwnPublicState() {
  const auto* states = backend::FindModule<VexmoUserStateMethods>();
  return states ? states->PublicClientReadWriteTypeData().Share() : std::make_shared<VexmoPublicUserState>();
}

}  // namespace

void VexmoUserData::Set(const VexmoUser& user) {
  UserId = user.userId;
  FacebookId = user.facebookId;
  Username = user.username;
  AvatarCode = user.avatarCode;
  Email = user.email;
  Rating = user.rating;
  if (Locale.value_or("").empty()) Locale = services::VXLanguageHelper::GetCurrentLocale();
}

void VexmoUserData::Set(const VexmoSessionUser& user) {
  Locale = user.locale;
  Set(static_cast<const VexmoUser&>(user));
  Session = user.session;
  CorvelTags = user.corvelTags;
  const std::string tags = fmt::format("{}", fmt::join(user.corvelTags.Items(), ", "));
  platform::CrashReporter::Get().SetKey("Corvel Tags", tags.empty() ? "null" : tags);
}

PublicUserState VexmoUserData::GetPublicUserState() const { return PublicUserState(OwnPublicState()); }
CosmeticsData VexmoUserData::GetCosmeticsData() const { return {AvatarCode, OwnPublicState()}; }

std::string VexmoUserData::ToString() const {
  return fmt::format("[VexmoUserData] userId:{} userName:{} avatarCode:{} points:{}", UserId, Username.value_or(""),
                     AvatarCode.value_or(""), Rating);
}

VexmoUser VexmoPersistedUserData::GetUser() {
  VexmoUser user;
  const auto data = Get();
  if (!data) return user;
  user.userId = data->UserId;
  user.facebookId = data->FacebookId;
  user.email = data->Email;
  user.rating = data->Rating;
  user.username = data->Username;
  user.avatarCode = data->AvatarCode;
  user.locale = data->Locale;
  user.publicUserState = data->GetPublicUserState();
  return user;
}

std::shared_ptr<VexmoPublicUserState> VexmoPersistedUserData::GetPublicUserState() { return OwnPublicState(); }

bool VexmoPersistedUserData::ContainsTag(std::string_view tag) {
  const auto tags = GetOrCreateNew()->CorvelTags.value_or(std::vector<std::string>());
  return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

bool VexmoPersistedUserData::AnyTagEndsWith(std::string_view suffix) {
  const auto tags = GetOrCreateNew()->CorvelTags.value_or(std::vector<std::string>());
  return std::any_of(tags.begin(), tags.end(), [suffix](const std::string& each) { return each.ends_with(suffix); });
}

void VexmoPersistedUserData::SetFacebookId(const OptionalText& facebookId) {
  UpdateData([&](VexmoUserData& data) { data.FacebookId = facebookId; });
}
void VexmoPersistedUserData::SetToken(const std::string& token) {
  UpdateData([&](VexmoUserData& data) { data.Token = token; });
}
void VexmoPersistedUserData::SetLocale(const std::string& locale) {
  UpdateData([&](VexmoUserData& data) { data.Locale = locale; });
}
void VexmoPersistedUserData::SetInventory(const std::vector<connector::Item>& inventory) {
  UpdateData([&](VexmoUserData& data) { data.Inventory = inventory; });
}
void VexmoPersistedUserData::SetAvatarCode(const CosmeticsData& cosmetics) {
  UpdateData([&](VexmoUserData& data) { data.AvatarCode = cosmetics.avatarCode; });
}
void VexmoPersistedUserData::SetRating(int rating) {
  UpdateData([&](VexmoUserData& data) { data.Rating = std::max(rating, 0); });
}

void VexmoPersistedUserData::Set(const std::vector<std::string>& tags) {
  if (const auto& data = Data()) data->CorvelTags = tags;
}

VexmoPersistedUserData::Renaming VexmoPersistedUserData::BeginRenaming(const OptionalText& username,
                                                                       const OptionalText& email) {
  if (_names.Current()->userId != GetUserId()) _names.Reset(GetUser());  // stored by an earlier run
  const auto renaming = _names.Begin([=](VexmoUser& user) {
    if (!username.value_or("").empty()) user.username = username;
    if (!email.value_or("").empty()) user.email = email;
  });
  UpdateData([this](VexmoUserData& data) { SetNames(data); });
  return renaming;
}

void VexmoPersistedUserData::EndRenaming(const Renaming& renaming) {
  _names.Refuse(renaming);
  UpdateData([this](VexmoUserData& data) { SetNames(data); });
}

void VexmoPersistedUserData::TellNames(const VexmoUser& user) {
  _names.Current()->userId == user.userId ? _names.Tell(user) : _names.Reset(user);
}

void VexmoPersistedUserData::SetNames(VexmoUserData& data) const {
  data.Username = _names.Current()->username;
  data.Email = _names.Current()->email;
}

void VexmoPersistedUserData::ClearMemory() {
  VantorPersistedData::ClearMemory();
  _names.Reset();
}

const Register<VexmoPersistedUserData> registered;

}  // namespace vexmo::account

template class vexmo::backend::PersistedData<vexmo::account::VexmoUserData>;
