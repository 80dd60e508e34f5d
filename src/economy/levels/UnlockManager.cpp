/*
 * Answers questions about unlocked features by filtering what ProgressionManager knows, and keeps
 * no state of its own. The lists start from the features of the player's locale and compare each
 * one's level with the player's, while the lookup by name covers any locale. Quizzes already
 * unlocked come from the private user state instead, and are filtered by server time.
 */
#include "economy/levels/UnlockManager.h"

#include "account/LocalPlayer.h"
#include "economy/levels/ProgressionManager.h"
#include "platform/ScreenReader.h"
#include "services/time/CommonHelper.h"

namespace vexmo::economy {

namespace {

ProgressionManager& Progression() { return ProgressionManager::Instance(); }

// The predicate says what to keep. The list is a copy, so erasing from it leaves the configuration
// as it was.
std::vector<UnlockableFeature> FeaturesWhere(const std::function<bool(const UnlockableFeature&, int level)>& isWanted) {
  auto features = Progression().GetAllUnlockableFeatures();
  std::erase_if(features, [&](const UnlockableFeature& feature) { return !isWanted(feature, Progression().Level()); });
  return features;
}

}  // namespace

bool UnlockManager::IsFeatureUnlocked(const std::string& featureName) {
  // With a screen reader on, chat is open at any level. The check stops there, so
  // ProgressionManager isn't asked and doesn't record an unlock.
  return (featureName == "chat" && platform::ScreenReader::Get().IsEnabled()) ||
         Progression().IsFeatureUnlocked(featureName);
}

bool UnlockManager::IsFeatureUnlocked(const std::string& featureName, const account::VexmoPublicUserState& userState) {
  return Progression().IsFeatureUnlocked(featureName, userState);
}

std::optional<UnlockableFeature> UnlockManager::GetUnlockableFeature(std::string_view featureName) {
  const UnlockableFeature* feature = Progression().GetUnlockableFeature(featureName);
  // Returned as a copy, because the pointer holds only until the next settings.
  return feature ? std::optional(*feature) : std::nullopt;
}

std::vector<account::UnlockableQuizProgress> UnlockManager::GetUnlockedQuizzes() {
  auto quizzes = account::PrivateState().UnlockableQuizProgresses();
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  // The end is exclusive: a quiz whose availableUntil equals the current time is already dropped.
  std::erase_if(quizzes, [now](const auto& quiz) { return now >= DateTime::FromPacked(quiz.availableUntil); });
  return quizzes;
}

std::optional<UnlockableFeature> UnlockManager::GetUpcomingQuiz() {
  const auto quizzes = FeaturesWhere([](const UnlockableFeature& feature, int level) {
    return feature.type == UnlockableFeature::Quiz && feature.unlocksAtLevel > level;
  });
  if (quizzes.empty()) return std::nullopt;
  // At level 5, quizzes that unlock at 5, 8 and 12 leave 8 and 12, and the one at 8 is returned.
  return *std::ranges::min_element(quizzes, {}, &UnlockableFeature::unlocksAtLevel);
}

std::vector<UnlockableFeature> UnlockManager::GetUnlockedFeatures(bool getAllUnlocked) {
  auto features = getAllUnlocked ? GetAllUnlockedFeatures() : GetUnlockedFeaturesForCurrentLevel();
  // Stable, so features of the same level keep their configured order.
  std::ranges::stable_sort(features, {}, &UnlockableFeature::unlocksAtLevel);
  return features;
}

std::vector<UnlockableFeature> UnlockManager::GetUnlockedFeaturesForCurrentLevel() {
  return FeaturesWhere([](const UnlockableFeature& feature, int level) { return feature.unlocksAtLevel == level; });
}

std::vector<UnlockableFeature> UnlockManager::GetAllUnlockedFeatures() {
  return FeaturesWhere([](const UnlockableFeature& feature, int level) { return feature.unlocksAtLevel <= level; });
}

}  // namespace vexmo::economy
