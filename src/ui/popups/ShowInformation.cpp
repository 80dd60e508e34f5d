/*
 * Builds the models for a popup and for a notice and hands them to the UISystem. ShowNoticeInGame
 * goes through a routine that waits, frame by frame, until there is a system and no loading
 * indicator, then calls ShowNotice.
 */
#include "ui/popups/ShowInformation.h"

#include "services/routines/RoutineRunner.h"
#include "ui/notifications/INotificationView.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

namespace {

// Takes the text by value: the routine outlives its caller, so a reference could dangle after the
// first wait.
Routine TellInGame(std::string text) {
  while (!UISystem::Instance() || LoadingIndicatorFullscreen::IsVisible()) co_await NextFrame();
  ShowNotice(text);
}

}  // namespace

void ShowInformation(const std::string& header, const std::string& body, const std::string& picture) {
  if (auto* system = UISystem::Instance())
    system->ShowPopup(std::make_shared<GenericPopupData>()->SetInformation(header, body)->SetPicture(picture));
}

void ShowNotice(const std::string& text, bool isOneLine) {
  const auto notice = std::make_shared<NotificationViewModel>();
  notice->text = text;
  notice->oneliner = isOneLine;
  if (auto* system = UISystem::Instance()) system->ShowNotification(notice);
}

void ShowNoticeInGame(std::string text) { services::RoutineRunner::Run(TellInGame(std::move(text))); }

}  // namespace vexmo::ui
