/*
 * Decides whether the player may be asked about tracking or pushes, and passes the question on.
 * Tracking is settled at once: either the prompt opens or the social network's flag is brought up
 * to date. Pushes are settled in two steps, first whether the popup is due and then, after the
 * delay, whether the screen is free. Init stores the first play date, from which the tracking
 * rules count their days.
 */
#include "shell/push/PermissionsMethods.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "engine/core/Numbers.h"
#include "engine/data/Preferences.h"
#include "platform/SocialNetwork.h"
#include "privacy/hub/ZephCenter.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"
#include "shell/popups/PushNotificationsPopup.h"
#include "shell/push/PushMessagingModule.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using services::Localisation;
using ui::UISystem;

namespace {

constexpr const char* FirstPlayDateKey = "permissions_first_play_date";

std::optional<DateTime> GetFirstPlayDate() {
  // Text that doesn't parse counts as no date, and Init then stores the current one.
  const auto packed = ParseInteger<int64_t>(Preferences::GetText(FirstPlayDateKey));
  return packed ? std::optional(DateTime::FromPacked(*packed)) : std::nullopt;
}

void SetSocialAdTrackingFlag(bool isAllowed) {
  auto& network = platform::SocialNetwork::Get();
  // Before the network is initialised the value is dropped, not kept for later.
  if (network.IsInitialised()) network.IsAdvertiserTrackingEnabled = isAllowed;
}

bool IsScreenFree() {
  const UISystem* const system = UISystem::Instance();
  const ui::UIViewController* const view = system ? system->GetFrontView() : nullptr;
  // No UI system, no front view and a popup in front all count as not free.
  return view && !view->IsPopup();
}

void ShowPushPopup(PushPermissionContext context, const std::string& opponentName, const Action<bool>& done) {
  // This runs when the delay is over, so the screen has to be looked at here and not when the
  // popup was scheduled.
  if (!IsScreenFree()) return done(false);
  const auto model = std::make_shared<PushNotificationsViewModel>();
  model->TitleText = Localisation::Text("push_permission_popup_title");
  model->BodyText = PermissionsMethods::GetPopupBodyForPushContext(context, opponentName);
  // Comes with the answer, not with the opening. Accept and Decline both report true, because
  // `done` tells that the player was asked, not what they chose.
  model->Callback = [done](PopupResult) { done(true); };
  UISystem::Instance()->ShowPopup<PushNotificationsPopup>(model, false);
}

}  // namespace

PermissionsMethods* PermissionsMethods::Instance() { return backend::FindModule<PermissionsMethods>(); }

void PermissionsMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  // Written only when there is no date yet; writing it on each start would set the day count back
  // to zero.
  if (!GetFirstPlayDate()) Preferences::SetText(FirstPlayDateKey, std::to_string(Clock::LocalNow().Packed()));
}

int PermissionsMethods::DaysSinceFirstPlayDate() {
  const auto first = GetFirstPlayDate();
  // Without a stored date the player counts as being on the first day.
  return first ? (Clock::LocalNow() - *first).Days() : 0;
}

bool PermissionsMethods::CanShowTrackingPermissionPopup(TrackingPermissionContext context,
                                                        const TrackingPermissionConfig& config, int roundIndex) {
  const int days = DaysSinceFirstPlayDate();
  switch (context) {
    case TrackingPermissionContext::HomeView:
      return config.HomeView.IsEnabled(days);
    case TrackingPermissionContext::ClassicDuel:
      // With a MinRoundIndex of 2, round index 2 passes and 1 doesn't. A caller that leaves out
      // roundIndex passes 0.
      return config.ClassicDuel.IsEnabled(days) && roundIndex >= config.ClassicDuel.MinRoundIndex;
    case TrackingPermissionContext::ArenaRV:
      return config.ArenaRV.IsEnabled(days);
  }
  return false;
}

void PermissionsMethods::TryAskForTrackingPermission(TrackingPermissionContext context, Action<bool> done,
                                                     int roundIndex) const {
  if (!privacy::ZephCenter::Exists()) return done(false);
  auto& prompt = privacy::ZephCenter::Tracking();
  const auto config = backend::ClientProperty<TrackingPermissionConfig>(TrackingPermissionConfig::Key);
  // The prompt is consulted last, after the context's rules and the screen. A refusal by any of
  // the three still updates the network's flag from what the prompt reports.
  if (!CanShowTrackingPermissionPopup(context, config, roundIndex) || !IsScreenFree() || !prompt.ShouldBePresented()) {
    SetSocialAdTrackingFlag(prompt.GetFanAdvertiserTrackingEnabledFlag());
    return done(false);
  }
  prompt.Open(services::CurrentCentreLanguage(), [done](platform::AuthorizationStatus status) {
    // Only an authorised status turns the flag on, while `done` gets true for a refusal as well.
    SetSocialAdTrackingFlag(status == platform::AuthorizationStatus::Authorized);
    done(true);
  });
}

bool PermissionsMethods::PushPermissionPopupViewedOrEnabled() const {
  const auto& settings = account::PrivateState().Settings();
  // Either one is enough, so a player who has pushes enabled without having seen the popup isn't
  // asked.
  return settings.pushNotificationsPopupViewed || settings.pushNotificationsEnabled;
}

bool PermissionsMethods::CanShowPushPermissionPopup(PushPermissionContext context) const {
  // Just the home view asks for a classic game first; the other contexts go straight to the check
  // below.
  if (context == PushPermissionContext::HomeView && !account::VexmoUserExtensions::UserHavePlayedClassicGame())
    return false;
  return !PushPermissionPopupViewedOrEnabled();
}

bool PermissionsMethods::TryAskForPushPermission(PushPermissionContext context, double delay, Action<bool> done,
                                                 const std::string& opponentName) const {
  UISystem* const scene = UISystem::Instance();  // owns the delays, so that a logout ends them
  if (!scene) return false;
  if (CanShowPushPermissionPopup(context)) {
    // The capture copies the string behind opponentName, which the caller may have let go of by
    // the time the delay ends.
    scene->CallAfter(delay, [=] { ShowPushPopup(context, opponentName, done); });
    return true;
  }
  // For a player who is past the popup, the home view goes to the device's permission instead. The
  // second test is needed because the home view is also turned down when no classic game was
  // played. `done` hears false at once, while the request itself waits for the delay.
  if (context == PushPermissionContext::HomeView && PushPermissionPopupViewedOrEnabled()) {
    scene->CallAfter(delay, [] { PushMessagingModule::AskForPushPermission(); });
    done(false);
  }
  return false;
}

std::string PermissionsMethods::GetPopupBodyForPushContext(PushPermissionContext context,
                                                           const std::string& opponentName) {
  switch (context) {
    case PushPermissionContext::Live:
      return Localisation::Text("push_permission_popup_body_post_vxlive");
    case PushPermissionContext::ClassicDuel:
      // Without a name the text must be one that has no place for it.
      if (opponentName.empty()) return Localisation::Text("push_permission_popup_body_new_user");
      // Escaped so that characters in the name show as they are and aren't read as markup.
      return FillIn(Localisation::Text("push_permission_popup_body_opponent_name"), {EscapeMarkup(opponentName)});
    case PushPermissionContext::HomeView:
      return Localisation::Text("push_permission_popup_body_old_user");
    case PushPermissionContext::Arena:
      break;
  }
  Log::Error("Missing body text for context Arena");
  return {};
}

const Register<PermissionsMethods> registered;

}  // namespace vexmo::shell
