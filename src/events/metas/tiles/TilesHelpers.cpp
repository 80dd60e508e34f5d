/*
 * Works out the config of a tiles board and the scores at which its categories open.
 * ApplyOverridesAndGetConfig merges the overrides that fit the locale, league and slot into a base
 * config, builds the categories from the result and copies energy and continue values into the
 * event. The score methods share Step, so the needed total and the progress bar follow the same
 * list.
 */
#include "events/metas/tiles/TilesHelpers.h"

#include "backend/HubModules.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/model/EventData.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

namespace {

// The clamp lets -1, which stands for nothing unlocked yet, use the first step, and an index past
// the end repeat the last.
int Step(const TilesConfig& config, int index) {
  const std::vector<int>& steps = config.ScoresToUnlock;
  return steps.empty() ? 0 : steps[Clamp(index, 0, int(steps.size()) - 1)];
}

TilesCategory TilesCategoryFromMinimal(const CategoryMinimal& entry, const TilesConfig& config) {
  TilesCategory category{
      .Type = entry.Special ? TilesCategory::Special : "Classic", .Id = entry.Id, .Name = entry.DisplayName};
  category.LevelConfig.SpecialCategory = entry.Special;
  FetchQuestionParams& questions = category.LevelConfig.QuestionParams;
  questions.QuestionIds = std::vector{entry.Id};
  if (entry.Special) questions.TaggedCategoryNames = std::vector{entry.DisplayName};
  questions.MaxQuestions = std::vector{config.MaxScore};
  if (config.QuestionsToFetch >= 1) questions.QuestionsToFetch = std::vector{config.QuestionsToFetch};
  questions.MinDifficulties = std::vector{config.MinDifficulties};
  questions.MaxDifficulties = std::vector{config.MaxDifficulties};
  return category;
}

void UpdateEventData(EventData& event, const TilesConfig& config) {
  MetaConfig& meta = event.CustomData().MetaConfig;
  meta.EnergyCap = config.EnergyCap;
  meta.IncreaseEnergyMinutes = config.IncreaseEnergyMinutes;
  meta.PurchaseOneEnergyCost = config.PurchaseOneEnergyCost;
  GlobalGameModeConfig& game = event.CustomData().GlobalGameModeConfig;
  game.ChanceToGetContinuePopup = config.ChanceToGetContinuePopup;
  game.ContinuePopupViewCap = config.ContinuePopupViewCap;
  game.ContinueCost = config.ContinueCost;
}

}  // namespace

TilesConfig TilesHelpers::ApplyOverridesAndGetConfig(EventData& event) {
  const EventCustomJsonData& customData = event.CustomData();
  auto settings = backend::ClientProperty<TilesAppSettings>(customData.ClientGameSettingsKey);
  // Appended behind the overrides already in the settings, so these win where both set the same
  // member.
  if (const std::string& key = customData.ClientGameSettingsOverridesKey; !key.empty())
    std::ranges::move(backend::ClientProperty<TilesAppSettings>(key).GameConfigOverrides,
                      std::back_inserter(settings.GameConfigOverrides));

  const int slot = SlottedLeagueHelpers::GetSlot(settings, event);
  const auto league = SlottedLeagueHelpers::GetRoomLeagueOrDefault(settings, event);
  std::string configId = SlottedLeagueHelpers::GetConfigId(league, slot);
  TilesConfig config = std::move(settings.BaseGameConfig);
  for (const auto& filter : settings.GameConfigOverrides) {
    if (!filter.Match(services::VXLanguageHelper::GetCurrentLocale(), league, slot)) continue;
    Merge(config, filter.Config);
    configId += "/" + filter.TrackingId;
  }
  const std::string key = fmt::format("{}-{}-GameConfigId", customData.TrackingName, event.StartTimeUtc().ToString());
  Log::Information("{}: {}", key, configId);
  tracking::CrashReportModule::SetKey(key, configId);

  // Built after the merge, since the categories copy MaxScore and the difficulties from the
  // config; Categories given directly are dropped.
  config.Categories.clear();
  for (const CategoryMinimal& entry : config.CategoriesMinimal)
    config.Categories.push_back(TilesCategoryFromMinimal(entry, config));
  UpdateEventData(event, config);
  return config;
}

void TilesHelpers::Merge(TilesConfig& config, const TilesConfigOverride& override) {
  if (!override.is_object()) return;
  // Nulls are left out before reading: {"MaxScore": null, "EnergyCap": 5} changes EnergyCap alone.
  Json given = Json::object();
  for (const auto& [name, value] : override.items())
    if (!value.is_null()) given[name] = value;
  try {
    // Read into a copy, so an override that fails halfway leaves the config as it was.
    TilesConfig merged = config;
    FromJson(given, merged);
    config = std::move(merged);
  } catch (const JsonError& error) {
    Log::Warning("An override of the tiles is left out: {}", error.what());
  }
}

int TilesHelpers::GetNeededScoreForXCategories(const TilesConfig& config, int count) {
  // With steps {5, 10} and a count of 3 this is 5 + 10 + 10 = 25; the wider type leaves room for
  // sums beyond an int.
  int64_t needed = 0;
  for (int index = 0; index < count; ++index) needed += Step(config, index);
  return ToInt(double(needed));
}

float TilesHelpers::GetPercentageToNextUnlock(const TilesConfig& config, const TilesCustomPlayerState& state,
                                              int score) {
  // With steps {5, 10} and two categories unlocked, the present step starts at 5 and is 10 long,
  // so a score of 12 gives (12 - 5) / 10 = 0.7.
  const int latest = state.UnlockedCount() - 1;
  const int step = Step(config, latest);
  // Without this a free unlock would divide by zero; it counts as due instead.
  if (step <= 0) return 1;
  return std::max(0.f, (float(score) - float(GetNeededScoreForXCategories(config, latest))) / float(step));
}

}  // namespace vexmo::events
