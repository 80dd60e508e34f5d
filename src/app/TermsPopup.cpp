/*
 * Shows the terms of service and carries out their acceptance. Open hides the loading indicator
 * and shows the popup; its callback notes the acceptance on the device, queues the request for the
 * server, brings the indicator back and then calls onAccepted.
 */
#include "app/TermsPopup.h"

#include "account/scenes/LoginMain.h"
#include "backend/Vantor.h"
#include "connector/records/Privacy.h"
#include "engine/data/Preferences.h"
#include "engine/objects/Template.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/AccessibilityTermsOfServicePopup.h"
#include "ui/popups/PopupDisplayerHelper.h"

namespace vexmo::app {

void TermsPopup::Open(services::ZephCenterLanguage, Action<bool> onAccepted) {
  ui::LoadingIndicatorFullscreen::Hide();
  const auto model = std::make_shared<ui::AccessibilityTermsOfServicePopupModel>();
  model->AcceptedCallback = {this, [onAccepted = std::move(onAccepted)] {
                               Preferences::SetInt(account::LoginMain::HasAcceptedTermsSettingsKey, 1);
                               // The request's outcome isn't looked at here, so onAccepted(true)
                               // doesn't depend on it.
                               backend::Vantor::Instance()->QueueExecutor().QueueRequest(connector::AcceptTermsRequest());
                               ui::LoadingIndicatorFullscreen::Show(false);
                               onAccepted(true);
                             }};
  const auto& popup = *Templates::Named("AccessibilityTermsPopup").GetComponent<ui::UIViewController>();
  Assets::Named<ui::PopupDisplayerHelper>("PopupDisplayerHelper").Show(&popup, model);
}

}  // namespace vexmo::app
