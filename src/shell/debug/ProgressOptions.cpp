/*
 * Changes the player's saved progress from the debug panel, for the two solo modes, the daily
 * reward, and stars and level. The number fields hold chapters and levels counted from 1, while
 * the saved progress holds how many are completed, so values shift by one on the way in and out. A
 * command first edits the account state in memory and then calls SaveOverServer, without which the
 * edit would not be saved here. Set announces each changed field so that its row shows the new
 * number.
 */
#include "shell/debug/ProgressOptions.h"

#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::shell {

using solo::BlasterModeService;
using solo::SingleModeService;

namespace {

// Takes counts of completed chapters and levels, not the numbers the fields show.
void Place(account::ChapterProgress& progress, int chapters, int levels, int seenChapters, int seenLevels) {
  progress.completedChapters = chapters;
  progress.completedLevels = levels;
  progress.seenCompletedChapters = seenChapters;
  progress.seenCompletedLevels = seenLevels;
}

// Limits a number to 1..count: with a count of 5, 9 becomes 5 and 0 becomes 1. The lower limit
// wins, so a count of 0 still gives 1, and subtracting 1 from the result never gives a negative
// index.
int Within(int number, int count) { return std::max(1, std::min(number, count)); }

// A merge with the server's copy would bring back what is taken away here.
void SaveOverServer() {
  auto& states = *backend::FindModule<account::VexmoUserStateMethods>();
  account::PrivateState().Save(false);
  account::PublicState().Save(false);
  // The progress is also held in a second document, which gets the same values before the batched
  // write is requested.
  states.PublicClientReadWriteTypeData2().Document().Progress = account::PublicState().Document().Progress;
  states.PublicClientReadWriteTypeData2().Save(false);
  // The result is ignored, so a failed write goes unreported here.
  states.RequestWriteAllPlayerUserStatesBatched().OnSettled([](const std::exception_ptr&) {});
}

void ChangeProgress(const std::function<void(account::Progress&)>& change) {
  change(account::PublicState().Progress());
  SaveOverServer();
}

// Adds to both counters, so the stars that came from this tool can be told apart from the total.
// Adding 10 three times raises each by 30.
DebugOption AddStars(const char* name, int stars) {
  return {name, [stars] {
            ChangeProgress([stars](account::Progress& progress) {
              progress.stars += stars;
              progress.starsFromDevTool += stars;
            });
          }};
}

void ClearQuizProgresses() {
  account::PrivateState().UnlockableQuizProgresses().clear();
  SaveOverServer();
}

void ResetProgression() {
  ChangeProgress([](account::Progress& progress) {
    // The level starts at 1, while the star counts start at 0.
    progress.level = 1;
    progress.stars = progress.starsSpentOnLevelUp = progress.starsFromDevTool = 0;
  });
  ClearQuizProgresses();
}

void ResetDailyReward() {
  account::PrivateState().UserDataState().dailyRewardNextRewardDay = 0;
  account::PrivateState().UserDataState().dailyRewardDays.clear();
  account::PrivateState().UserDataState().dailyRewardLastClaimedDate.reset();
  SaveOverServer();
}

// Sets the last claim to this time of day, the given number of days back. With 1 the claim was
// yesterday, so the streak can go on; with 2, a claim on the 8th when today is the 10th, the 9th
// was missed. The next reward day stays as it is, unlike in ResetDailyReward.
void ClaimedDaysAgo(int days) {
  account::PrivateState().UserDataState().dailyRewardDays.clear();
  account::PrivateState().UserDataState().dailyRewardStreakEnds = 0;
  account::PrivateState().UserDataState().dailyRewardLastClaimedDate.emplace(Clock::UtcNow().AddDays(-days));
  SaveOverServer();
}

}  // namespace

DebugCategory ProgressOptions::BlasterMode() {
  return {"BlasterMode",
          {Input("BlasterChapter", _blasterChapter),
           Input("BlasterLevel", _blasterLevel),
           {"ResetBlasterMode", [this] { ResetBlasterMode(); }},
           {"SetBlasterProgress", [this] { SetBlasterProgress(); }}},
          true};
}

DebugCategory ProgressOptions::SingleMode() {
  return {"SingleMode",
          {{"LoadSingleMode", [this] { LoadSingleMode(); }},
           {"ResetSingleMode", [this] { SaveSingleMode(0, 0, 0, 0); }},
           {"AdvanceToBossLevel", [this] { AdvanceToBossLevel(); }},
           {"AdvanceToChapterAndLevel", [this] { AdvanceToChapterAndLevel(); }},
           Input("Chapter", _chapter),
           Input("Level", _level),
           Input("SeenChapter", _seenChapter),
           Input("SeenLevel", _seenLevel)},
          true};
}

DebugCategory ProgressOptions::DailyReward() {
  return {"Daily Reward",
          {{"ResetDailyReward", ResetDailyReward},
           {"NextDailyReward", [] { ClaimedDaysAgo(1); }},
           {"BreakDailyReward", [] { ClaimedDaysAgo(2); }}},
          true};
}

DebugCategory ProgressOptions::Progression() {
  return {"Progression",
          {{"ResetProgression", ResetProgression},
           AddStars("AddOneStar", 1),
           AddStars("AddStars10", 10),
           AddStars("AddStars100", 100),
           AddStars("AddStars1000", 1000),
           {"ClearQuizProgresses", ClearQuizProgresses}},
          true};
}

// The option keeps a reference to the input and a bare pointer to the name, so both must outlive
// it. The callers pass members and string literals.
DebugOption ProgressOptions::Input(const char* name, int& input) {
  return {name, DebugOption::Value<int>{[&input] { return input; },
                                        [=, this, &input](int value) { Set(name, input, value); }}};
}

// Stores the value before announcing it, because the listeners read it back through the getter.
// Negative values become 0; upper limits are applied by the commands that use the fields.
void ProgressOptions::Set(const char* name, int& input, int value) {
  input = std::max(value, 0);
  _propertyChanged(name);
}

void ProgressOptions::ResetBlasterMode() {
  Place(account::PrivateState().BlasterModeProgress(), 0, 0, 0, 0);
  account::PrivateState().BlasterModeProgress().levelProgress.clear();
  SaveOverServer();
  // Nothing completed means that the player is at chapter 1, level 1.
  Set("BlasterChapter", _blasterChapter, 1);
  Set("BlasterLevel", _blasterLevel, 1);
}

// Makes the player stand at the start of the chosen level, with everything before it completed and
// seen. Chapter 3, level 4 is saved as 2 completed chapters and 3 completed levels.
void ProgressOptions::SetBlasterProgress() {
  auto& blaster = BlasterModeService::Instance();
  if (!blaster.EventConfig()) return;
  // The chapter must be limited first, since it decides how many levels there are to choose from.
  Set("BlasterChapter", _blasterChapter, Within(_blasterChapter, blaster.GetNumChapters()));
  Set("BlasterLevel", _blasterLevel, Within(_blasterLevel, blaster.GetNumLevels(_blasterChapter - 1)));
  const int chapters = _blasterChapter - 1, levels = _blasterLevel - 1;
  const int puzzlesBefore = blaster.GetAggregatedLevelForChapterLevel(chapters, levels);
  Place(blaster.Progress(), chapters, levels, chapters, levels);
  // Leaves one entry for each puzzle before the chosen level. If that is 12 and 8 are stored, four
  // entries with one star are added and the old eight keep their results; if 20 are stored, the
  // last eight are dropped.
  blaster.Progress().levelProgress.resize(size_t(std::max(puzzlesBefore, 0)), {.Stars = 1, .Score = 1});
  SaveOverServer();
}

// Fills the fields from the saved progress, one higher than the counts: 2 completed chapters show
// as chapter 3.
void ProgressOptions::LoadSingleMode() {
  const account::ChapterProgress progress = account::PrivateState().SingleModeProgress();
  Set("Chapter", _chapter, progress.completedChapters + 1);
  Set("Level", _level, progress.completedLevels + 1);
  Set("SeenChapter", _seenChapter, progress.seenCompletedChapters + 1);
  Set("SeenLevel", _seenLevel, progress.seenCompletedLevels + 1);
}

void ProgressOptions::SaveSingleMode(int chapters, int levels, int seenChapters, int seenLevels) {
  Place(account::PrivateState().SingleModeProgress(), chapters, levels, seenChapters, seenLevels);
  SaveOverServer();
  // Reads the fields back from what was just saved, so they can't differ from it.
  LoadSingleMode();
}

void ProgressOptions::AdvanceToBossLevel() {
  auto& single = SingleModeService::Instance();
  if (!single.EventConfig()) return;
  const auto levels = single.GetCurrentChapter().levels;
  const int chapter = single.GetCurrentChapterNumber();
  // Searches from the end, so the last boss level of the chapter is taken. Its index equals the
  // number of levels before it: index 9 means nine completed levels, with the boss next. A chapter
  // without a boss saves nothing.
  for (int level = int(levels.size()) - 1; level >= 0; --level)
    if (levels[size_t(level)].levelType == solo::SingleModeLevelType::Boss)
      return SaveSingleMode(chapter, level, chapter, level);
}

void ProgressOptions::AdvanceToChapterAndLevel() {
  auto& single = SingleModeService::Instance();
  if (!single.EventConfig()) return;
  // The seen chapter is limited by the chosen one, not by the number of chapters. With chapter 3
  // and seen chapter 4 typed, and at least three chapters, both end up as index 2.
  const int chapter = Within(_chapter, single.GetNumChapters()) - 1,
            seenChapter = Within(_seenChapter, chapter + 1) - 1;
  // Each level is limited by the level count of its own chapter, as the two chapters may differ.
  SaveSingleMode(chapter, Within(_level, single.GetNumLevels(chapter)) - 1, seenChapter,
                 Within(_seenLevel, single.GetNumLevels(seenChapter)) - 1);
}

}  // namespace vexmo::shell
