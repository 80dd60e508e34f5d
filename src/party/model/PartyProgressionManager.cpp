/*
 * Turns experience into party levels and counts medals by category. ProgressMainProgression raises
 * the level and saves, while ProgressEvent only changes the document and relies on a later save.
 * After a login, CatchUp works the level out again from the total experience whenever the user
 * state is updated.
 */
#include "party/model/PartyProgressionManager.h"

#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "backend/settings/SettingsPersistedData.h"
#include "party/model/ArenaConfigCommon.h"
#include "party/progress/LevelUpRewardController.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

using account::PartyProgressionData;

namespace {

// Stands in when the settings aren't there, the key is empty or the config gives less than 1.
// ProgressMain needs a positive number, or its loop wouldn't end.
constexpr int FallbackRequirement = 1000;
}  // namespace

PartyProgressionManager& PartyProgressionManager::Instance() {
  return Assets::Named<PartyProgressionManager>("PartyProgressionManager");
}

PartyProgressionData* PartyProgressionManager::GetProgressionData(const std::string& key) {
  if (key.empty()) {
    Log::Error("PartyProgressionManager: Tried to fetch progression with null or empty key. Returning null.");
    return nullptr;
  }
  auto& categories = GetCategoryProgressions();
  const auto known = std::ranges::find(categories, key, &PartyProgressionData::Key);
  return known != categories.end() ? &*known : nullptr;
}

void PartyProgressionManager::ProgressEvent(const std::string& key, const std::string& title, int position) {
  if (key.empty()) return;
  PartyProgressionData* category = GetProgressionData(key);
  // Adding an entry may move the others, so pointers from an earlier GetProgressionData are no
  // longer good after this.
  if (!category) category = &GetCategoryProgressions().emplace_back(PartyProgressionData{.Key = key});
  category->Title = title;
  // Any other place still creates the entry and renews its title, but wins nothing.
  if (position >= 0 && position < std::ssize(category->Medals)) ++category->Medals[position];
}

PartyXPChangeData PartyProgressionManager::ProgressMainProgression(int xp, bool writeToServer,
                                                                   const std::string& source) {
  const PartyXPChangeData change = ProgressMain(GetMainProgressionData(), xp);
  // Saved after the change, so that the new level is in it. Several levels gained at once are
  // tracked as one step.
  Save(writeToServer, source);
  if (change.newLevel > change.oldLevel)
    tracking::Tracking::TrackPartyLevelUp(KEY_MAIN_PROGRESS, change.oldLevel, change.newLevel);
  return change;
}

// Changes what it is given and saves nothing, which lets CatchUp try it on a fresh progression. If
// level 0 takes 100 and each further level 50 more, a half-full bar with 120 new points has 170:
// 100 complete level 0, and 70 of 150 remain in level 1.
PartyXPChangeData PartyProgressionManager::ProgressMain(account::PartyProgressionDataMain& progression, int xp) {
  const account::PartyProgressionDataMain old = progression;
  const std::string key = progression.Key.value_or("");
  int required = GetTotalRequiredXpForLevel(key, progression.Level);
  int earned = ToInt(progression.LevelProgress * float(required)) + xp;
  // A bar that is exactly full stays at 1, and the level rises with the next point.
  while (earned > required) {
    earned -= required;
    required = GetTotalRequiredXpForLevel(key, ++progression.Level);
  }
  progression.Title = "Arena";
  progression.LevelProgress = float(earned) / float(required);
  progression.XP += xp;
  return {old.Level, old.LevelProgress, old.XP, progression.Level, progression.LevelProgress, progression.XP};
}

void PartyProgressionManager::OnLogin(const backend::LoginResult&) {
  auto& documentsMerged = backend::FindModule<account::VexmoUserStateMethods>()->UserStateUpdate;
  // Removed first, so that a repeated login doesn't leave CatchUp subscribed twice.
  documentsMerged.Remove({this, &PartyProgressionManager::CatchUp});
  documentsMerged.Add({this, &PartyProgressionManager::CatchUp});
}

// Two devices have each added to the bar that they knew, and may reach a level together that neither has seen.
void PartyProgressionManager::CatchUp() {
  account::PartyProgressionDataMain& main = GetMainProgressionData();
  // Without settings each level would take the fallback, and the replay would reach a wrong level.
  if (main.XP == 0 || !Assets::Named<backend::SettingsPersistedData>("SettingsData").IsSet()) return;
  // Replays all experience from the start, since the total holds what both devices added.
  auto reached = account::PartyProgressionDataMain::MakeMain();
  ProgressMain(reached, main.XP);
  constexpr float rounding = 0.01f;
  // The level is compared first, then the bar. The bar is a rounded fraction, so 0.505 against a
  // stored 0.5 changes nothing, but 0.52 does. The level is never lowered here.
  if (std::pair(reached.Level, reached.LevelProgress) <= std::pair(main.Level, main.LevelProgress + rounding)) return;
  // Every level passed gets its reward: from 3 to 5 these are 4 and 5. It must run before
  // main.Level is overwritten.
  for (int level = main.Level + 1; level <= reached.Level; ++level) LevelUpRewardController::SaveLevelUp(level);
  main.Level = reached.Level;
  main.LevelProgress = reached.LevelProgress;
  Save(true);
}

void PartyProgressionManager::LogProgression(const std::string& key) const {
  if (const auto& main = GetMainProgressionData(); main.Key == key)
    Log::Information("{}: level {}, progress {}, XP {}", key, main.Level, main.LevelProgress, main.XP);
  for (const PartyProgressionData& category : GetCategoryProgressions())
    if (category.Key == key) Log::Information("{}: medals {}", key, JsonText(ToJson(category.Medals)));
}

int PartyProgressionManager::GetTotalRequiredXpForLevel(std::string_view key, int level) {
  if (key.empty() || !Assets::Named<backend::SettingsPersistedData>("SettingsData").IsSet()) {
    Log::Error("Failed to get xp level requirement from config. Key: '{}'", key);
    return FallbackRequirement;
  }
  const auto config = ArenaConfigCommon::Read();
  // Levels count from 0: with 100 for the first and 50 more for each, level 2 takes 200. Any key
  // but the main one uses the category values.
  const int required = key == KEY_MAIN_PROGRESS
                           ? config.MainFirstLevelXp + level * config.MainAdditionalXpRequirementPerLevel
                           : config.CategoryFirstLevelXp + level * config.CategoryAdditionalXpRequirementPerLevel;
  return required < 1 ? FallbackRequirement : required;
}

const Register<PartyProgressionManager> registered;

}  // namespace vexmo::party
