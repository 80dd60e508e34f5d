/*
 * Ties the view events of the base system to tracking, crash reports and safe areas, and asks
 * before the game quits. OnInit subscribes the handlers, and OnDestroy removes the same pairs
 * before the base class cleans up. OnQuit opens a popup whose answer comes back to OnQuitAnswered.
 */
#include "ui/system/VexmoUISystem.h"

#include "engine/screen/Screen.h"
#include "platform/CrashReporter.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/seams/RewardCanvas.h"
#include "ui/seams/ViewTracking.h"

namespace vexmo::ui {

void VexmoUISystem::OnInit() {
  _onViewWillShow.Add({this, &VexmoUISystem::OnViewWillShow});
  _onViewShown.Add({this, &VexmoUISystem::OnViewShown});
}

void VexmoUISystem::OnDestroy() {
  _onViewWillShow.Remove({this, &VexmoUISystem::OnViewWillShow});
  _onViewShown.Remove({this, &VexmoUISystem::OnViewShown});
  UISystem::OnDestroy();
}

void VexmoUISystem::OnViewShown(UIViewController* view) {
  RefreshSafeAreaComponents(false, true);
  // The tracking seam may be empty; the crash reporter below is told in either case.
  if (auto* tracking = services::Seam<ViewTracking>::Get())
    tracking->TrackGuiShown(view->GetTag(), view->GetTrackingValue());
  platform::CrashReporter::Get().Log("ShowView=" + view->GetTag());
  platform::CrashReporter::Get().SetKey("View", view->GetTag());
}

void VexmoUISystem::OnQuit() {
  // While the full-screen loading indicator shows, a request to quit is dropped, not kept for
  // later.
  if (LoadingIndicatorFullscreen::IsVisible()) return;
  const auto question = std::make_shared<GenericPopupData>();
  ShowPopup(question->SetChoiceOptional(Terms::GENERAL_EXIT(), Terms::GENERAL_QUIT_MESSAGE(),
                                        {this, &VexmoUISystem::OnQuitAnswered}, {}, Terms::GENERAL_EXIT(),
                                        Terms::GENERAL_CANCEL()));
}

bool VexmoUISystem::OnQuitAnswered(GenericPopupData::PopupResult result) {
  // Any answer but Accept leaves the game running.
  if (result != GenericPopupData::PopupResult::Accept) return true;
  Screen::Quit();
  return false;
}

void VexmoUISystem::ShowCurrencyAnimationTarget(Action<> onShown) {
  RewardCanvas()->GetComponent<ui::RewardCanvas>()->ShowCurrencyTarget(true, std::move(onShown));
}

const Register<VexmoUISystem> registered;

}  // namespace vexmo::ui
