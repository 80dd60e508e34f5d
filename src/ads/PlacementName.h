/*
 * Names the places for rewarded videos, interstitials and banners as string constants, so that
 * callers spell them alike.
 */
#pragma once

namespace vexmo::ads {

// Where an advertisement is shown: the key of its daily cap, and a word in tracking.
struct PlacementName {
  // The value is what counts outside the code, and it can differ from the constant's name: a cap
  // for this one has to say RVArenaEntry.
  static constexpr const char* RewardedVideoTickets = "RVArenaEntry";
  static constexpr const char* RewardedVideoStoreTicket = "RVShop";
  static constexpr const char* RewardedVideoSoloEntry = "RVSoloEntry";
  static constexpr const char* RewardedVideoSoloRerollCategory = "RVSoloRerollCategory";
  static constexpr const char* RewardedVideoSoloContinue = "RVSoloContinue";
  // These four are spelled like their values, unlike the constants around them.
  static constexpr const char* RVStreakEntry = "RVStreakEntry";
  static constexpr const char* RVStreakContinue = "RVStreakContinue";
  static constexpr const char* RVVuduredEntry = "RVVuduredEntry";
  static constexpr const char* RVVuduredContinue = "RVVuduredContinue";
  // The three daily quiz values speak of StarStreak, so look for the value and not for the
  // constant when matching a cap or a tracking entry.
  static constexpr const char* RewardedVideoDailyQuizRerollCategory = "RVStarStreakRerollCategory";
  static constexpr const char* RewardedVideoDailyQuizContinue = "RVStarStreakContinue";
  static constexpr const char* RewardedVideoDailyQuizEntry = "RVStarStreakEntry";
  static constexpr const char* RewardedVideoBlasterEntry = "RVBlasterEntry";
  static constexpr const char* RewardedVideoClassicRerollCategory = "RVClassicRerollCategory";
  static constexpr const char* RewardedVideoDailyQuestionPlay = "RVDailyQuestionPlay";
  static constexpr const char* RewardedVideoDailyQuestionReplay = "RVDailyQuestionReplay";
  // Easily mixed up with the next one: the value with FullRound belongs to the completed turn, the
  // shorter InterstitialClassic to the category selection.
  static constexpr const char* InterstitialClassicTurnCompleted = "InterstitialClassicFullRound";
  static constexpr const char* InterstitialClassicSelectCategory = "InterstitialClassic";
  static constexpr const char* InterstitialSpecialQuiz = "InterstitialSQ";
  static constexpr const char* InterstitialSolo = "InterstitialSolo";
  static constexpr const char* BannerClassic = "BannerClassic";
};

}  // namespace vexmo::ads
