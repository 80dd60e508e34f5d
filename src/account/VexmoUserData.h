#pragma once

#include "account/VexmoUser.h"
#include "backend/PersistedData.h"
#include "services/caching/Predicted.h"

namespace vexmo::account {

// The player's account as this device knows it.
struct VexmoUserData {
  int64_t UserId = 0;  // 0: no account
  OptionalText Email;
  OptionalText Session;
  OptionalText FacebookId;
  OptionalText Username;
  OptionalText AvatarCode;
  OptionalText Locale;
  OptionalText Token;  // under which the server sends its pushes
  int Rating = 0;
  std::optional<std::vector<connector::Item>> Inventory;
  std::optional<std::vector<std::string>> CorvelTags;  // what the server sorted the player into

  // The session, the token, the inventory and the tags stay, and the language, since each device has its own.
  void Set(const VexmoUser& user);
  void Set(const VexmoSessionUser& user);

  // Of this device's player, whoever this is.
  PublicUserState GetPublicUserState() const;
  CosmeticsData GetCosmeticsData() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using D = VexmoUserData;
    return FieldTable(Field("_userId", &D::UserId), Field("_email", &D::Email), Field("_session", &D::Session),
                      Field("_facebookId", &D::FacebookId), Field("_username", &D::Username),
                      Field("_avatarCode", &D::AvatarCode), Field("_locale", &D::Locale), Field("_token", &D::Token),
                      Field("_rating", &D::Rating), Field("_inventory", &D::Inventory),
                      Field("_corvelTags", &D::CorvelTags));
  }
};

class VexmoPersistedUserData : public backend::VantorPersistedData<VexmoUserData> {
 public:
  int64_t GetUserId() { return GetOrCreateNew()->UserId; }
  OptionalText GetUsername() { return GetOrCreateNew()->Username; }
  OptionalText GetEmail() { return GetOrCreateNew()->Email; }
  std::string GetSession() { return GetOrCreateNew()->Session.value_or(""); }
  OptionalText GetFacebookId() { return GetOrCreateNew()->FacebookId; }
  OptionalText GetAvatarCode() { return GetOrCreateNew()->AvatarCode; }
  std::string GetLocale() { return GetOrCreateNew()->Locale.value_or(""); }
  std::string GetToken() { return GetOrCreateNew()->Token.value_or(""); }
  int GetRating() { return GetOrCreateNew()->Rating; }
  std::optional<std::vector<connector::Item>> GetInventory() { return GetOrCreateNew()->Inventory; }
  VexmoUser GetUser();
  std::shared_ptr<VexmoPublicUserState> GetPublicUserState();
  CosmeticsData GetCosmeticsData() { return GetOrCreateNew()->GetCosmeticsData(); }
  bool ContainsTag(std::string_view tag);
  bool AnyTagEndsWith(std::string_view suffix);

  template <class User>
  void SetUser(const User& user) {  // as the server tells
    TellNames(user);
    UpdateData([&](VexmoUserData& data) {
      data.Set(user);
      SetNames(data);
    });
  }
  // Until its end the player has this name and address, whatever the server tells. What is empty stays.
  using Renaming = services::Predicted<VexmoUser>::Operation;
  Renaming BeginRenaming(const OptionalText& username, const OptionalText& email);
  void EndRenaming(const Renaming& renaming);
  void SetFacebookId(const OptionalText& facebookId);
  void SetToken(const std::string& token);
  void SetLocale(const std::string& locale);
  void SetInventory(const std::vector<connector::Item>& inventory);
  void SetAvatarCode(const CosmeticsData& cosmetics);
  void SetRating(int rating);  // at least 0

  using VantorPersistedData::Set;
  void Set(const std::vector<std::string>& tags);  // until the game ends

  void ClearMemory() override;

 private:
  void TellNames(const VexmoUser& user);
  void SetNames(VexmoUserData& data) const;

  services::Predicted<VexmoUser> _names;  // nothing else of the user counts
};

}  // namespace vexmo::account

extern template class vexmo::backend::PersistedData<vexmo::account::VexmoUserData>;
