/*
 * Fills the popup's header with a name, an icon and an optional wreath, showing the icon at hand
 * while the one from the URL is fetched.
 */
#include "economy/claim/ClaimRewardPopupHeader.h"

#include "services/images/CloudImageCache.h"

namespace vexmo::economy {

void ClaimRewardPopupHeader::Init(const ClaimRewardPopupHeaderData& data) {
  _eventName->Content = data.EventName;
  OnIconLoaded(data.Icon);
  services::CloudImageCache::Instance().Get(data.IconURL, {this, &ClaimRewardPopupHeader::OnIconLoaded}, true);
  _wreath->SetActive(!data.HideWreath);
}

void ClaimRewardPopupHeader::OnIconLoaded(const SpriteRef& sprite) {
  // An empty sprite leaves the present picture alone.
  if (sprite) _eventIcon->SetSprite(sprite);
}

const Register<ClaimRewardPopupHeader> registered;

}  // namespace vexmo::economy
