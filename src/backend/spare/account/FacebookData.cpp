/*
 * Copies the social network part of a session user into the stored record and gives the record's
 * owner its setters. Each setter makes its change inside UpdateData.
 */
#include "backend/spare/account/FacebookData.h"

namespace vexmo::backend {

void FacebookData::Set(const connector::SessionUser& sessionUser) {
  // Assigned without a check: a value that the session user lacks overwrites the stored one.
  Id = sessionUser.facebookId;
  AccessToken = sessionUser.facebookAccessToken;
  Name = sessionUser.facebookName;
  UseImage = sessionUser.useFacebookImage;
  TokenForBusiness = sessionUser.facebookTokenForBusiness;
  // An empty collection still gets past this and clears the list.
  if (!sessionUser.facebookIdsForBusiness) return;
  IdsForBusiness.clear();
  for (const auto& [appId, appScopedUserId] : *sessionUser.facebookIdsForBusiness)
    IdsForBusiness.push_back({appId, appScopedUserId});
}

void FacebookPersistedData::SetUseImage(bool useImage) {
  UpdateData([&](FacebookData& data) { data.UseImage = useImage; });
}

void FacebookPersistedData::SetFacebookId(const connector::OptionalText& id) {
  UpdateData([&](FacebookData& data) { data.Id = id; });
}

void FacebookPersistedData::Set(const connector::SessionUser& sessionUser) {
  UpdateData([&](FacebookData& data) { data.Set(sessionUser); });
}

const Register<FacebookPersistedData> registered;

}  // namespace vexmo::backend
