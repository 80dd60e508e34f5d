/*
 * Passes calls and events between the map and the puzzle's scene, and keeps nothing itself but the
 * listeners. A game runs from OpenCore, which loads the scene, through GameOpened, which announces
 * it, and LoadLevel, which gives it a level, to CloseCore. Results, energy, settings and boosts go
 * to BlasterModeService and its progress, purchases and videos to the economy and ads services.
 */
#include "solo/blaster/BlockPuzzleBridge.h"

#include "account/LocalPlayer.h"
#include "ads/AdsService.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/Scenes.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/map/MapMusic.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using ui::UISystem;

namespace {

// One set for the process, so the map and the scene reach the same events without knowing each
// other.
struct Listeners {
  Event<> onOpen, gameViewOpen, onClose;
  Event<account::VexmoPersistedUserState&> userStateUpdated;
};

BlasterModeService& Service() { return BlasterModeService::Instance(); }

}  // namespace

Event<>& BlockPuzzleBridge::OnOpen() { return ProcessWide<Listeners>().onOpen; }
Event<account::VexmoPersistedUserState&>& BlockPuzzleBridge::UserStateUpdated() {
  return ProcessWide<Listeners>().userStateUpdated;
}
Event<>& BlockPuzzleBridge::GameViewOpen() { return ProcessWide<Listeners>().gameViewOpen; }
Event<>& BlockPuzzleBridge::OnClose() { return ProcessWide<Listeners>().onClose; }

void BlockPuzzleBridge::OpenCore() {
  // The camera stays on: it draws the scene as well, and the game's popups blur what it sees.
  UISystem::Instance()->LoadSceneAdditive(SceneName, true);
  OnOpen()();
  UISystem::Instance()->SetAndroidBackEnabled(false);
  // The puzzle starts with the music as it was on the map; nothing is saved here.
  Service().Progress().musicMuted = MapMusic::IsOff();
}

void BlockPuzzleBridge::GameOpened() {
  UISystem::Instance()->GetPopupDisplayer()->Object().SetActive(true);  // the shop and the refill open over the scene
  GameViewOpen()();
}

void BlockPuzzleBridge::LoadLevel(int level) {
  // Otherwise the tracking callback could report the moves left over from the level before.
  Service().LastFinishedLevelMovesLeft = BlasterModeService::None;
  // Set before the level loads, so that GetLoadedLevel already answers with it. The LevelManager
  // isn't checked for null, so the scene must have started.
  Service().LoadedLevel = level;
  LevelManager::Instance()->LoadLevel(level);
}

void BlockPuzzleBridge::RestartLevel() {
  // LoadedLevel stays as it is, so the level to load again can still be read.
  Scenes::Unload(SceneName);
  Scenes::LoadAdditively(SceneName);
}

void BlockPuzzleBridge::CloseCore() {
  economy::EntryFee::Refund();
  UISystem::Instance()->SetAndroidBackEnabled(true);
  OnClose()();
  // Cleared after OnClose, whose listeners can still read the level. Until the next LoadLevel,
  // RegisterVictory refuses to record a win.
  Service().LoadedLevel = Service().LastFinishedLevelMovesLeft = BlasterModeService::None;
}

void BlockPuzzleBridge::CheatWin() {
  if (LevelManager* level = LevelManager::Instance()) level->CheatWinLevel();
}

void BlockPuzzleBridge::LevelWon(int stars, int score) { Service().RegisterVictory(stars, score); }

void BlockPuzzleBridge::SpendLife() {
  // The check for energy keeps RegisterFreeTryUse from taking the extra tries below zero.
  if (Service().PlayedUsingEnergy && Service().GetCurrentFreeRetries() > 0)
    Service().FreeTriesController().RegisterFreeTryUse();
}

int BlockPuzzleBridge::GetLoadedLevel() { return Service().LoadedLevel; }
int64_t BlockPuzzleBridge::GetUserId() { return account::UserData().GetUserId(); }

bool BlockPuzzleBridge::SoundMuted() { return Service().Progress().soundMuted; }
bool BlockPuzzleBridge::MusicMuted() { return Service().Progress().musicMuted; }

void BlockPuzzleBridge::MuteSound(bool muted) {
  Service().Progress().soundMuted = muted;
  Service().Save();
}

void BlockPuzzleBridge::MuteMusic(bool muted) {
  Service().Progress().musicMuted = muted;
  Service().Save();
}

bool BlockPuzzleBridge::HasSeenTutorial() { return Service().Progress().seenTutorial; }

void BlockPuzzleBridge::SetSeenGameMode(bool seen) {
  // This flag also changes what SetBoostAmount does, so the boosts a player begins with must be
  // set before it.
  Service().Progress().startedBlasterMode = seen;
  Service().Save(false);
}

int BlockPuzzleBridge::GetBoostAmount(std::string_view boost) {
  const auto& counts = Service().Progress().boostCount;
  // A find, not the index operator, so that asking about an unknown boost adds no entry.
  const auto found = counts.find(std::string(boost));
  return found == counts.end() ? 0 : std::max(found->second, 0);  // two devices may have used the same one
}

void BlockPuzzleBridge::SetBoostAmount(std::string_view boost, int amount) {
  auto& progress = Service().Progress();
  // A boost not yet listed starts at 0. Before the flag is set, 2 in stock and an amount of 3 make
  // 5; after it, 3 makes 3 and -1 makes 0.
  int& count = progress.boostCount[std::string(boost)];
  // What everybody begins with comes once, beside what another device has bought or used.
  count = progress.startedBlasterMode ? std::max(amount, 0) : count + amount;
  account::PrivateState().Save(false, progress.startedBlasterMode ? "" : "start");
}

bool BlockPuzzleBridge::CanPlayerAfford(services::CurrencyType currencyType, int cost) {
  return economy::CurrencyManager::Instance()->CanAfford(currencyType, cost);
}

void BlockPuzzleBridge::ShowShopPopup() { economy::ShopHelper::OpenShopPopup(services::CurrencyType::Coins, true); }

void BlockPuzzleBridge::ShowEnergyPopup(Action<> onPurchase, Action<> onClose) {
  Service().ShowEnergyPopup(std::move(onPurchase), std::move(onClose));
}

bool BlockPuzzleBridge::PurchaseByGlints(economy::Offer offer) {
  // Names the view for each purchase made through here, over whatever the caller set.
  offer.View = "Blaster";
  return economy::Buy(std::move(offer));
}

bool BlockPuzzleBridge::IsRewardedVideoReady(const std::string& placement) {
  return ads::AdsService::Instance().RewardedVideo.IsReady(placement);
}

void BlockPuzzleBridge::ShowRewardedVideo(const std::string& placement, Action<> onRewarded) {
  // With no video ready onRewarded isn't called, so a caller must not wait for it.
  if (!IsRewardedVideoReady(placement)) return;
  ads::AdsService::Instance().RewardedVideo.TryShowWithCallback(placement,
                                                                [onRewarded](const std::string&) { onRewarded(); });
}

}  // namespace vexmo::solo
