/*
 * Describes the player's social network account as a record with a field table, and wraps that
 * record in a persisted object. The getters go through GetOrCreateNew, while the setters make
 * their changes in the source file.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/Users.h"

namespace vexmo::backend {

// One app and the id that the player has in it; Set makes one of these from each pair of the
// session user.
struct FacebookIdsForBusinessData {
  std::string AppId;
  std::string AppScopedUserId;

  static constexpr auto Fields() {
    return FieldTable(Field("_appId", &FacebookIdsForBusinessData::AppId),
                      Field("_appScopedUserId", &FacebookIdsForBusinessData::AppScopedUserId));
  }
};

// The player's account on the social network.
struct FacebookData {
  connector::OptionalText Id;
  bool UseImage = false;  // its picture in place of an avatar
  connector::OptionalText AccessToken;
  connector::OptionalText TokenForBusiness;
  connector::OptionalText Name;
  std::vector<FacebookIdsForBusinessData> IdsForBusiness;

  void Set(const connector::SessionUser& sessionUser);  // the ids stay when it has none

  // The names in the table are separate texts, so renaming a member in the code leaves them as
  // they are.
  static constexpr auto Fields() {
    using D = FacebookData;
    return FieldTable(Field("_id", &D::Id), Field("_useImage", &D::UseImage), Field("_accessToken", &D::AccessToken),
                      Field("_tokenForBusiness", &D::TokenForBusiness), Field("_name", &D::Name),
                      Field("_idsForBusiness", &D::IdsForBusiness));
  }
};

class FacebookPersistedData : public VantorPersistedData<FacebookData> {
 public:
  // On a newly created record this is false, the member's default.
  bool IsUsingImage() { return GetOrCreateNew()->UseImage; }
  connector::OptionalText GetId() { return GetOrCreateNew()->Id; }
  connector::OptionalText GetAccessToken() { return GetOrCreateNew()->AccessToken; }
  void SetUseImage(bool useImage);
  void SetFacebookId(const connector::OptionalText& id);

  using VantorPersistedData::Set;
  // Would hide the Set overloads of the base class if the using line above did not bring them
  // back.
  void Set(const connector::SessionUser& sessionUser);
};

}  // namespace vexmo::backend
