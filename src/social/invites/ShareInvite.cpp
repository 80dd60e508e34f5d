/*
 * Puts together an invitation text and a link around a newly made id, and hands both to the
 * device's share helper. The same id goes into the link and into the tracking event, so an opened
 * link can be matched with the share it came from. The callback tracks the outcome first, then
 * shows a notice if the text was copied, and tells the caller last.
 */
#include "social/invites/ShareInvite.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Strings.h"
#include "services/device/SharingHelper.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"
#include "social/invites/StoreLinks.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::social {

void ShareInvite(Action<> onReported) {
  const std::string id = tracking::TrackingApiHelper::ShortGuid();
  const std::string text = FillIn(services::ConvertToCSharpFormat(Terms::SHARE_MAIL_MESS()),
                                  {account::VexmoUserExtensions::GetLocalUser().username.value_or(""), ""});
  // Holds its own copies of the id and the caller's action, so it doesn't depend on this
  // function's locals.
  const auto report = [id, onReported](bool isShared, const std::string& target) {
    tracking::TrackingApi::Tracksocial(id, isShared, "friend_invite_sent", target);
    if (target == "Clipboard") ui::ShowNotice(services::Localisation::Text("NOTIFICATION_TEXT_COPIED"), true);
    onReported();
  };
  Assets::Named<services::SharingHelper>("SharingHelper")
      .ShareText(Terms::SHARE_INVITE_FRIENDS(), text, StoreLinks::DuelInviteURL(id), report);
}

}  // namespace vexmo::social
