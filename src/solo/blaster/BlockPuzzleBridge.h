#pragma once

#include <string>

#include "economy/currency/Buy.h"
#include "engine/core/Event.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::solo {

// The way between the game and the scene of the block puzzle, which takes the place of its pages and screens.
class BlockPuzzleBridge {
 public:
  static constexpr const char* SceneName = "BlasterGameScene";

  static Event<>& OnOpen();
  static Event<account::VexmoPersistedUserState&>&
  UserStateUpdated();              // the puzzle keeps nothing of it, so it is never raised
  static Event<>& GameViewOpen();  // the scene has started, and waits for LoadLevel
  static Event<>& OnClose();       // the listener takes the scene away

  // For the map.
  static void OpenCore();
  static void LoadLevel(int level);  // by its running number
  static void CheatWin();

  // For the scene.
  static void GameOpened();
  static void RestartLevel();  // in a new scene, which asks the map for its level again
  static void CloseCore();
  static void LevelWon(int stars, int score);
  static void SpendLife();  // unless a video paid for the entry
  static int GetLoadedLevel();
  static int64_t GetUserId();

  static bool SoundMuted();
  static bool MusicMuted();
  static void MuteSound(bool muted);
  static void MuteMusic(bool muted);
  static bool HasSeenTutorial();
  static void SetSeenGameMode(bool seen);
  static int GetBoostAmount(std::string_view boost);
  static void SetBoostAmount(std::string_view boost, int amount);

  static bool CanPlayerAfford(services::CurrencyType currencyType, int cost);
  static void ShowShopPopup();
  static void ShowEnergyPopup(Action<> onPurchase, Action<> onClose = {});
  static bool PurchaseByGlints(economy::Offer offer);
  static bool IsRewardedVideoReady(const std::string& placement);
  static void ShowRewardedVideo(const std::string& placement, Action<> onRewarded);
};

}  // namespace vexmo::solo
