/*
 * Chooses a popup for a player who arrives at home and keeps a pause between popups. TryInit
 * checks that the settings are there, that the player was onboarded and that the pause is over;
 * then EvaluateAndShowPopup asks the candidates in a fixed order until one returns true. The time
 * of the last popup is kept in this object, whereas the last seen news version is saved in the
 * user state.
 */
#include "shell/startup/StartupPopupManager.h"

#include "account/LocalPlayer.h"
#include "ads/crosspromo/CrosspromoHelper.h"
#include "backend/HubModules.h"
#include "economy/levels/ProgressionManager.h"
#include "economy/levels/UnlockFeaturePopup.h"
#include "economy/levels/UnlockManager.h"
#include "engine/core/Version.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"
#include "services/time/SerializableDateTime.h"
#include "shell/announcements/EventPopupService.h"
#include "shell/news/NewsPopup.h"
#include "shell/startup/OfferDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using services::CommonHelper;

bool IsRunning(const NewsMessage& message) {
  const DateTime now = CommonHelper::GetCurrentServerTime();
  const auto start = services::SerializableDateTime::StringToDate(message.StartDate);
  const auto end = services::SerializableDateTime::StringToDate(message.EndDate);
  // A missing date leaves its side open; the start itself is excluded, the end included.
  return (!start || now > *start) && (!end || now <= *end);
}

bool ShowMessageOnLocale(const NewsMessage& message) {
  return std::count(message.Locales.begin(), message.Locales.end(), services::VXLanguageHelper::GetCurrentLocale()) > 0;
}

bool IsWorn(const std::string& itemId) {
  const auto& avatar = account::PublicState().CosmeticsPublicData().AvatarData;
  return avatar && std::ranges::count(avatar->Components, itemId, &services::CosmeticComponentPublicData::iID) > 0;
}

// For players who reached their level before levels unlocked anything, or closed the game before they were told.
bool TryShowFeatureUnlockedPopup() {
  using economy::UnlockableFeature;
  economy::ProgressionManager& progression = economy::ProgressionManager::Instance();
  const bool isFirstCheck = !progression.HasCheckedFramesUnlocked();
  const auto features = economy::UnlockManager::GetUnlockedFeatures(isFirstCheck);
  // Searched from the back, so the last Product in the list wins and other types are passed over.
  const auto latest = std::find_if(features.rbegin(), features.rend(), [](const UnlockableFeature& feature) {
    return feature.type == UnlockableFeature::Product;
  });
  // On the first check an unlock that is already known still gets its popup, unless the player
  // wears it.
  if (latest == features.rend() || IsWorn(latest->name) ||
      (!isFirstCheck && progression.IsKnownToBeUnlocked(latest->name))) {
    progression.SetHasCheckedFramesUnlocked();
    return false;
  }
  ui::UISystem::Instance()->ShowPopup<economy::UnlockFeaturePopup>(
      std::make_shared<economy::UnlockFeaturePopupData>(*latest), false);
  return true;
}

}  // namespace

void StartupPopupManager::TryInit() {
  if (!_commonMethods->SettingsData().IsSet() || !_userState->UserDataState().wasOnboarded || ShownPopup()) return;
  // Taken once, at the first pass that gets here: later config changes reach neither this copy nor
  // the OfferDisplayer built from it.
  if (!_config) {
    _config = economy::GameBalanceConfig::Get();
    _offerDisplayer = std::make_unique<OfferDisplayer>(*_userState, *_config);
  }
  if (EvaluateAndShowPopup())
    ui::UISystem::Instance()->GetCurrentView()->WhenInFront(
        {this, [this] { _shownPopupDate = CommonHelper::GetCurrentServerTime(); }});
}

bool StartupPopupManager::ShownPopup() const {
  // Before the first pass there is no config, hence no pause. With a minimum of 10, 9.5 minutes
  // still block and 10 do not.
  return _config &&
         (CommonHelper::GetCurrentServerTime() - _shownPopupDate).TotalMinutes() < _config->MinMinutesBetweenPopups;
}

bool StartupPopupManager::EvaluateAndShowPopup() {
  if (platform::ScreenReader::Get().IsEnabled()) return false;
  // The order is the priority: those after the first that returns true are not even asked.
  return TryShowNewsPopup() || TryShowFeatureUnlockedPopup() ||
         EventPopupService::Instance().TryShowStartupEventPopup() || TryShowOfferPopup() ||
         ads::CrosspromoHelper::TryShowCrossPromoBySessionCount();
}

bool StartupPopupManager::TryShowNewsPopup() {
  const auto config = backend::ClientProperty<NewsPopupConfig>(NewsPopupConfig::key);
  const NewsMessage* message = GetActiveNewsMessage(config);
  if (!message) return false;
  auto* popup = ui::UISystem::Instance()->ShowPopup<NewsPopup>(std::make_shared<NewsPopupData>(*message), false);
  // Noted once the popup is in front, not when it is asked for. The version is captured by value
  // because message points into the local config.
  popup->WhenInFront({this, [this, version = message->Version] {
                        _userState->UserDataState().SetLastSeenNewsVersion(version);
                        _userState->Save(true);
                      }});
  return true;
}

// Returns the first match in the config's order, as a pointer into config, which must outlive its
// use.
const NewsMessage* StartupPopupManager::GetActiveNewsMessage(const NewsPopupConfig& config) const {
  const auto lastSeen = Version::Parse(_userState->UserDataState().LastSeenNewsVersion.value_or(""));
  const auto appVersion = Version::Parse(platform::Device::Get().AppVersion());
  for (const NewsMessage& message : config.NewsMessages) {
    const auto version = Version::Parse(message.Version);
    if (!version)  // it could never be noted as seen
      Log::Warning("The news of version \"{}\" is passed over: that is no version", message.Version);
    else if (lastSeen < version && version->ToThreeParts() <= appVersion && IsRunning(message) &&
             ShowMessageOnLocale(message))
      return &message;
  }
  return nullptr;
}

bool StartupPopupManager::TryShowOfferPopup() {
  if (!_offerDisplayer->CanShow()) return false;
  _offerDisplayer->Show();
  return true;
}

const Register<StartupPopupManager> registered;

}  // namespace vexmo::shell
