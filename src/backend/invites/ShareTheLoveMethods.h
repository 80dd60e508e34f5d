#pragma once

#include "backend/VantorMethods.h"
#include "backend/invites/ShareTheLoveData.h"
#include "platform/DynamicLinks.h"

namespace vexmo::backend {

// Links with which a player brings others to the game, and is told how many came.
class ShareTheLoveMethods : public VantorMethods {
 public:
  // This player came through somebody's link: its reference, and whether the two are friends now.
  Event<const std::string&, bool> OnInvitedBy;

  Promise<platform::ShortLink> RequestCreateDynamicShareLink();
  Promise<ShareTheLoveData> RequestCreateAttributionShareLink();
  Promise<ShareTheLoveData> RequestInstallCount();
  Promise<connector::Response> RequestInstallationAttribute(const std::string& linkReference);
  ShareTheLovePersistedData& PersistedData() const { return *_shareTheLoveData; }

  void Start() override;
  void OnLogin(const LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    using M = ShareTheLoveMethods;
    return FieldTable(Field("shareTheLoveData", &M::_shareTheLoveData), Field("shortUrlPrefix", &M::_shortUrlPrefix),
                      Field("dynamicLinkUrl", &M::_dynamicLinkUrl), Field("androidAppId", &M::_androidAppId),
                      Field("iosAppId", &M::_iosAppId), Field("iosAppStoreId", &M::_iosAppStoreId),
                      Field("becomeFriends", &M::_becomeFriends));
  }

 private:
  void OnDynamicLinkReceived(const platform::DynamicLink& link);

  // Sends a request, keeps its answer and gives all that is kept.
  template <class R>
  Promise<ShareTheLoveData> SendAndKeep(const R& request);

  Ref<ShareTheLovePersistedData> _shareTheLoveData;
  std::string _shortUrlPrefix = "https://example.org/l";
  std::string _dynamicLinkUrl = "https://example.org/vexmo";
  std::string _androidAppId = "org.example.vexmo";
  std::string _iosAppId = "org.example.vexmo";
  std::string _iosAppStoreId;
  bool _becomeFriends = true;
  bool _installationInviteAttributed = false;
};

}  // namespace vexmo::backend
