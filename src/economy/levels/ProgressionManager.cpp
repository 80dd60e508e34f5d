/*
 * Turns stars into levels and hands out what the levels bring. Stars arrive through GrantStars or
 * from the wallet's converted currency, and a level can be taken once those available cover the
 * next level's deltaXP. DoClaimPopup offers one level and DoSilentClaim takes several at once;
 * both lead to RedeemUpTo, which books the stars as spent, raises the level, adds quizzes and
 * saves. The level queries read _config, so it has to be loaded before they are used.
 */
#include "economy/levels/ProgressionManager.h"

#include "backend/HubModules.h"
#include "backend/commerce/CommerceMethods.h"
#include "economy/claim/ClaimRewardPopup.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/levels/UnlockFeaturePopup.h"
#include "economy/levels/UnlockManager.h"
#include "economy/rewards/RewardPayer.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

namespace {

constexpr const char* ConversionReason = "ConvertToProgress";

// A level has the same id whether it is claimed alone or as part of a silent claim, such as
// "level:5".
std::string ClaimId(int level) { return fmt::format("level:{}", level); }

// Both fields must change together, or the stars of a level would be spent twice or not at all.
void StepUp(account::Progress& progress, int stars) {
  progress.starsSpentOnLevelUp += stars;
  ++progress.level;
}

void TrackQuizUnlocked(int level, const std::string& quizId) {
  const auto quiz = backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()->TryGetQuizFromCache(quizId);
  // Points into the quiz, which stays held until the end. A quiz that isn't cached is tracked with
  // all three flags false.
  const auto* played = quiz && quiz->answers ? &*quiz->answers : nullptr;
  tracking::Tracking::TrackProgressionQuizUnlocked(level, quizId, quiz != nullptr, played && !played->answers.empty(),
                                                   played && played->HasCompleted());
}

}  // namespace

ProgressionManager& ProgressionManager::Instance() { return Assets::Named<ProgressionManager>("ProgressionManager"); }

Routine ProgressionManager::Initialize() {
  _commonMethods->OnSettingsUpdated.Add({this, &ProgressionManager::OnSettingsUpdated});
  ReadConfig();
  // Its answer comes later; the start doesn't wait for it.
  CreditConvertedStars();
  Resolve();
  co_return;
}

void ProgressionManager::Dispose() {
  _commonMethods->OnSettingsUpdated.Remove({this, &ProgressionManager::OnSettingsUpdated});
  // A save still pending is dropped, and the flag is cleared so that a conversion cut off here
  // doesn't block the next one.
  _savingUnlocks.Cancel();
  _isConverting = false;
}

void ProgressionManager::ReadConfig() {
  // The default config has maxLevel 0, which leaves no next level. Pointers into the former
  // config, such as those from GetLevelAfter, must not be kept across this.
  _config = _commonMethods->SettingsData().GetClientProperty(ProgressionConfig::key, ProgressionConfig());
}

// With maxLevel 50, level 49 looks for the entry of level 50, and level 50 has no next one. A gap
// in the list is logged and otherwise treated like the top level.
const LevelConfig* ProgressionManager::GetLevelAfter(int level) const {
  if (level >= _config.maxLevel) return nullptr;
  const auto found = std::ranges::find(_config.levels, level + 1, &LevelConfig::level);
  if (found != _config.levels.end()) return &*found;
  tracking::CrashReportModule::LogError(fmt::format("Missing config for level {}", level + 1));
  return nullptr;
}

int ProgressionManager::GetStarsRequiredForNextLevel() const {
  const LevelConfig* next = GetNextLevelConfig();
  return next ? next->deltaXP : NoNextLevel;
}

bool ProgressionManager::CanLevelUp() const {
  const LevelConfig* next = GetNextLevelConfig();
  return next && GetStarsAvailable() >= next->deltaXP;
}

bool ProgressionManager::IsFirstTimeConversion() const {
  // levels[1] is the second entry by position, not by its number, so this relies on the list being
  // in order from level 1. The level comes from the backup, the stars from the current progress.
  return _config.levels.size() > 1 && _backup->Progress().level == 1 && Progress().stars >= _config.levels[1].deltaXP;
}

std::vector<UnlockableFeature> ProgressionManager::GetAllUnlockableFeatures() const {
  if (!IsEnabled()) return {};
  // A copy, as the features of other locales are removed from it; those without a locale stay.
  auto features = _config.features;
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  std::erase_if(features, [&](const UnlockableFeature& feature) {
    return feature.locale && !EqualsIgnoringCase(*feature.locale, locale);
  });
  return features;
}

// Unlike the list above, this doesn't look at the locale. The pointer is into _config.
const UnlockableFeature* ProgressionManager::GetUnlockableFeature(std::string_view featureName) const {
  const auto found = std::ranges::find(_config.features, featureName, &UnlockableFeature::name);
  return IsEnabled() && found != _config.features.end() ? &*found : nullptr;
}

bool ProgressionManager::IsKnownToBeUnlocked(const std::string& featureName) const {
  const auto& unlocked = Progress().unlockedFeatures;
  return unlocked && std::ranges::count(*unlocked, featureName) > 0;
}

// Reaching the level is enough the first time, and the name is then kept in the list. A feature
// unlocked at level 5 so stays open even if the config later asks for level 8.
bool ProgressionManager::IsFeatureUnlocked(const std::string& featureName) {
  auto& unlocked = Progress().unlockedFeatures;
  if (!unlocked) return false;
  if (IsKnownToBeUnlocked(featureName)) return true;
  const UnlockableFeature* feature = GetUnlockableFeature(featureName);
  if (!feature || Level() < feature->unlocksAtLevel) return false;
  unlocked->push_back(featureName);
  // A list asks for each of its items: one save serves them all.
  if (!_savingUnlocks.IsPending()) _savingUnlocks = DelayedCall::After(0, {this, [this] { Save(); }});
  return true;
}

bool ProgressionManager::IsFeatureUnlocked(const std::string& featureName,
                                           const account::VexmoPublicUserState& userState) const {
  // The state must have its progress set. Nothing is written here, and a user without a list
  // counts as having the feature, while the overload above answers false.
  const account::Progress& progress = *userState.Progress;
  if (!progress.unlockedFeatures || std::ranges::count(*progress.unlockedFeatures, featureName) > 0) return true;
  const UnlockableFeature* feature = GetUnlockableFeature(featureName);
  return feature && progress.level >= feature->unlocksAtLevel;
}

void ProgressionManager::SetHasCheckedFramesUnlocked() {
  // The exchange gives the former value, so only the change from false to true is saved.
  if (!std::exchange(Progress().hasCheckedFramesUnlocked, true)) Save();
}

void ProgressionManager::Save(const std::string& source) {
  // The public state is saved before the backup copies its progress, and listeners hear of the
  // change last.
  _publicState->Save(true, source);
  _backup->BackupProgress(_publicState->Document().Progress);
  OnProgressChanged();
}

void ProgressionManager::GrantStars(int newStars, const std::string& source) {
  _publicState->GrantStars(newStars);
  Save(source);
  tracking::VXStatsService::Instance().TrackCurrencyCollected("Stars", newStars);
}

void ProgressionManager::ConvertStarCurrency() {
  CurrencyMethods& currencies = CurrencyMethods::Instance();
  // An unknown balance counts as zero. The flag keeps a second call from spending the same stars
  // while the first is under way.
  if (_isConverting || !currencies.GetCommerceMethods().CommerceData().HasProducts() ||
      CurrencyManager::Instance()->GetBalance(CurrencyType::Stars).value_or(0) < 1)
    return;
  _isConverting = true;
  CurrencyManager::Instance()->SpendStars(CurrentViewTag(), ConversionReason,
                                          {this, [this](bool isSpent) {
                                             // Cleared on success and failure alike, so a refused
                                             // spend can be tried again.
                                             _isConverting = false;
                                             if (isSpent) return CreditConvertedStars();
                                             CurrencyMethods::Instance()
                                                 .GetCommerceMethods()
                                                 .RequestGetBalance(backend::CurrencyId::Star)
                                                 .OnSettled([](const std::exception_ptr&) {});
                                           }});
}

// The server counts them, so none is lost with an answer, and none counted on two devices.
void ProgressionManager::CreditConvertedStars() {
  backend::Vantor::Instance()
      ->QueueExecutor()
      .QueueRequest(connector::RequestPurchaseHistory())
      .Then(this,
            [this](const connector::PurchaseHistory& history) {
              // The count is the total of converted stars so far, not what the last conversion
              // added.
              for (const auto& [product, count] : history.HistoricPurchases.Items())
                if (product == CurrencyMethods::UsedStar) StartRoutine(CountStarsFromCurrency(count));
            })
      .OnSettled([](const std::exception_ptr&) {});
}

// A device that hasn't read the document yet would add those that are in it.
Routine ProgressionManager::CountStarsFromCurrency(int count) {
  Until isMerged([this] { return _publicState->IsMergedAndValidated(); });
  co_await isMerged;
  // With 120 in the history and 90 credited before, 30 are granted. The difference is taken after
  // the wait, so of two waiting routines the second finds nothing missing.
  const int missing = count - Progress().starsFromCurrency;
  if (missing < 1) co_return;
  _publicState->GrantStars(missing);
  // Set before the save, so that the stars and the record of their origin are written together.
  Progress().starsFromCurrency = count;
  Save("wallet");
}

void ProgressionManager::RedeemLevel() {
  if (CanLevelUp()) RedeemUpTo(Level() + 1);
}

// The levels are saved last and at once: a crash leaves them all to be claimed again, or none.
void ProgressionManager::RedeemUpTo(int level) {
  // Stops early when the stars run out. If the level was reached already, nothing is spent and
  // only the save remains.
  while (Level() < level && CanLevelUp()) {
    // The price is read before StepUp raises the level; afterwards it would be that of the level
    // beyond.
    StepUp(Progress(), GetStarsRequiredForNextLevel());
    // Done at each step because it looks at the current level, and a jump would miss the quizzes
    // in between.
    TryAddQuizData();
  }
  Save();
}

void ProgressionManager::TryAddQuizData() {
  auto quizzes = UnlockManager::GetUnlockedFeaturesForCurrentLevel();
  std::erase_if(quizzes, [](const UnlockableFeature& feature) { return feature.type != UnlockableFeature::Quiz; });
  if (quizzes.empty()) return;
  // One expiry for the quizzes of this level, 48 hours from the server's time by default.
  const DateTime until = services::CommonHelper::GetCurrentServerTime().AddHours(_config.quizAvailabilityTimeHours);
  for (const UnlockableFeature& quiz : quizzes) {
    auto& known = _userState->UnlockableQuizProgresses();
    // A quiz already known keeps its former expiry and isn't tracked again.
    if (std::ranges::any_of(known, [&](const auto& each) { return each.quizId == quiz.name; })) continue;
    known.push_back({quiz.name, until.WithKind(DateTimeKind::Utc).Packed()});
    TrackQuizUnlocked(Level(), quiz.name);
  }
  _userState->Save(true);
}

// Builds what both kinds of claim share, without touching the level. The callers add how it is
// recorded, and the flag decides which unlocked features are looked at once the popup completes.
std::shared_ptr<ClaimRewardPopupData> ProgressionManager::MakeClaim(int level, const std::vector<LevelReward>& rewards,
                                                                    bool shouldCheckAllUnlocked) {
  const auto claim = std::make_shared<ClaimRewardPopupData>();
  claim->ClaimId = ClaimId(level);
  claim->PopupHeaderData = {.EventName = FillIn(Terms::level_n_reward_header(), {std::to_string(level)}),
                            .Icon = Sprite::Named(_rewardPopupIcon),
                            .HideWreath = true};
  for (const LevelReward& reward : rewards) claim->Items.push_back(reward.ToPartyRewardItem());
  claim->OnComplete = {this, [this, shouldCheckAllUnlocked] { TryShowUnlockedFeaturePopup(shouldCheckAllUnlocked); }};
  return claim;
}

void ProgressionManager::DoClaimPopup() {
  if (!CanLevelUp()) return Log::Error("Don't call OnClaimPopup without checking level up is available first!");
  // Fixed now and captured by value, since the progress may change while the popup waits. The
  // claim is due as long as this level hasn't been reached.
  const int level = Level() + 1;
  const auto claim = MakeClaim(level, GetNextLevelConfig()->rewards, false);
  claim->IsDue = {this, [this, level] { return Level() < level; }};
  claim->OnSaveClaim = {this, [this, level] {
                          if (Level() >= level) return;  // another device was sooner
                          RedeemLevel();
                          tracking::Tracking::TrackLevelUp(Level());
                        }};
  ui::UISystem::Instance()->ShowPopup<ClaimRewardPopup>(claim);
}

// Each level pays under its own name, as if it were claimed alone: another device may have done that.
void ProgressionManager::DoSilentClaim() {
  // Works on local copies, so nothing is taken while the levels are counted. With level 3, 250
  // stars and prices of 100, 120 and 150, it reaches level 5 and leaves 30.
  int level = Level(), stars = GetStarsAvailable();
  std::map<PartyRewardItemType, int> limits, earned;
  for (const LevelReward& most : _config.conversionRewards) limits[most.Type] = most.Amount;
  std::vector<RewardClaim> parts;
  for (const LevelConfig* next; (next = GetLevelAfter(level)) && stars >= next->deltaXP; ++level) {
    stars -= next->deltaXP;
    RewardClaim& part = parts.emplace_back(
        RewardClaim{.Id = ClaimId(level + 1), .Reason = ChangeCurrencyBalanceData::ReasonProgressionReward});
    for (LevelReward reward : next->rewards) {
      // With a limit of 500 and two levels of 300 each, the first pays 300 and the second 200. A
      // type without a conversion reward has the limit 0.
      reward.Amount = std::min(reward.Amount, limits[reward.Type] - earned[reward.Type]);
      earned[reward.Type] += reward.Amount;
      part.Items.push_back(reward.ToPartyRewardItem());
    }
  }
  const Action<> redeemAll(this, [this, level] { RedeemUpTo(level); });
  // Without rewards there is nothing to show, so the levels are taken without a popup.
  if (earned.empty()) return redeemAll();

  std::vector<LevelReward> rewards = _config.conversionRewards;
  // The popup lists the conversion rewards with the sums really earned, while the parts keep the
  // share of each level.
  for (LevelReward& reward : rewards) reward.Amount = earned[reward.Type];
  const auto model = MakeClaim(level, rewards, true);
  model->TrackingReason = ChangeCurrencyBalanceData::ReasonProgressionReward;
  model->ClaimParts = parts;
  // The levels are taken now, so their rewards are owed now, whether or not the player collects them.
  const Action<> record(this, [redeemAll, level] {
    redeemAll();
    tracking::Tracking::TrackLevelUp(level);
  });
  RewardClaim claim{.Id = model->ClaimId, .Items = model->Items, .Record = record, .Parts = parts};
  // The payer needs the popup, so without one no claim is made here and the level stays as it was.
  if (auto* popup = ui::UISystem::Instance()->ShowPopup<ClaimRewardPopup>(model))
    RewardPayer::Instance().Claim(claim, *popup);
}

void ProgressionManager::TryShowUnlockedFeaturePopup(bool shouldCheckAllUnlocked) {
  auto features = UnlockManager::GetUnlockedFeatures(shouldCheckAllUnlocked);
  std::erase_if(features, [](const UnlockableFeature& feature) {
    // Plain switches are left out, as the popup is shown for products and quizzes.
    return feature.type != UnlockableFeature::Product && feature.type != UnlockableFeature::Quiz;
  });
  if (features.empty()) return;
  ui::UISystem& views = *ui::UISystem::Instance();
  // Of several features, just the last in the list is shown.
  views.ShowPopup<UnlockFeaturePopup>(std::make_shared<UnlockFeaturePopupData>(features.back()), false);
}

const Register<ProgressionManager> registered;

}  // namespace vexmo::economy
