#pragma once

#include "economy/levels/ProgressionConfig.h"

namespace vexmo::account {
struct UnlockableQuizProgress;
struct VexmoPublicUserState;
}  // namespace vexmo::account

namespace vexmo::economy {

// What the player's level has unlocked. While progression is off there are no features.
class UnlockManager {
 public:
  static bool IsFeatureUnlocked(const std::string& featureName);
  static bool IsFeatureUnlocked(const std::string& featureName, const account::VexmoPublicUserState& userState);
  static std::optional<UnlockableFeature> GetUnlockableFeature(std::string_view featureName);

  static std::vector<account::UnlockableQuizProgress> GetUnlockedQuizzes();  // that can still be played
  static std::optional<UnlockableFeature> GetUpcomingQuiz();

  static std::vector<UnlockableFeature> GetUnlockedFeatures(bool getAllUnlocked);  // the lowest level first
  static std::vector<UnlockableFeature> GetUnlockedFeaturesForCurrentLevel();
  static std::vector<UnlockableFeature> GetAllUnlockedFeatures();
};

}  // namespace vexmo::economy
