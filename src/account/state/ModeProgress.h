/*
 * Holds the progress in each mode and says, member by member, how the copies of two devices are
 * put together. VexmoUserState contains these records, and RuleOf reads their tables down to the
 * single values. Sum adds up what each source gained or used. Further takes a member from the copy
 * whose record ranks higher, so members with the same rank come from the same copy; when the ranks
 * are equal, each follows its own last change.
 */
#pragma once

#include "connector/Request.h"
#include "engine/data/MergedFields.h"

// How far the player is in each mode, as the private document keeps it. What the numbers mean is the modes' business.
namespace vexmo::account {

using connector::OptionalText;

struct DismissedIds {
  // A merge keeps the ids of both copies. One that was removed stays out while its removal is
  // remembered, unless it was added again later.
  std::set<std::string> Dismissed;

  static constexpr auto Fields() { return FieldTable(merge::Each("Dismissed", &DismissedIds::Dismissed)); }
};

struct ClassicState {
  DismissedIds DismissedRooms;

  // Changes.cpp looks for the path "classicMode.DismissedRooms." to forget removals here sooner,
  // so this name can't change alone.
  static constexpr auto Fields() { return FieldTable(merge::Each("DismissedRooms", &ClassicState::DismissedRooms)); }
};

struct ClassicSpecialState {
  DismissedIds DismissedQuizzes;

  static constexpr auto Fields() {
    return FieldTable(merge::Each("DismissedQuizzes", &ClassicSpecialState::DismissedQuizzes));
  }
};

// Through the chapters of an event, each of some levels.
struct ChapterProgress {
  int eventId = 0;
  int completedChapters = 0;
  int completedLevels = 0;
  int seenCompletedLevels = 0;
  int seenCompletedChapters = 0;
  int freeTries = 0;  // of those that grow back
  int64_t nextFreeTryReplenish = 0;
  // If both copies began with 3, and one then gained 2 while the other used 1, the merge adds 2 -
  // 1 to the common 3 and gives 4.
  int extraTries = 0;         // bought or given back
  bool hasBegunAnew = false;  // levels of an earlier event are gone, which the map still has to tell

  // Compared in this order: in the same event, 2 chapters beat 1 chapter and 9 levels, and a
  // higher eventId beats both. What was seen goes by the same rank, so it fits what was completed.
  static constexpr auto Reached = merge::By<"eventId", "completedChapters", "completedLevels">;

  static constexpr auto Fields() {
    using P = ChapterProgress;
    return FieldTable(merge::Further("eventId", &P::eventId, P::Reached),
                      merge::Further("completedChapters", &P::completedChapters, P::Reached),
                      merge::Further("completedLevels", &P::completedLevels, P::Reached),
                      merge::Further("seenCompletedLevels", &P::seenCompletedLevels, P::Reached),
                      merge::Further("seenCompletedChapters", &P::seenCompletedChapters, P::Reached),
                      Field("freeTries", &P::freeTries), Field("nextFreeTryReplenish", &P::nextFreeTryReplenish),
                      merge::Sum("extraTries", &P::extraTries),
                      merge::Further("hasBegunAnew", &P::hasBegunAnew, P::Reached));
  }
};

struct SingleModeProgress : ChapterProgress {
  bool startedSingleMode = false;
  std::optional<std::vector<int>> currentCategories;
  int failStreak = 0;

  static constexpr auto Fields() {
    using P = SingleModeProgress;
    return ExtendFields<ChapterProgress>(Field("startedSingleMode", &P::startedSingleMode),
                                         Field("currentCategories", &P::currentCategories),
                                         Field("failStreak", &P::failStreak));
  }
};

struct BlasterModeLevelProgress {
  int Stars = 0;
  int Score = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("Stars", &BlasterModeLevelProgress::Stars),
                      Field("Score", &BlasterModeLevelProgress::Score));
  }
};

struct BlasterModeProgress : ChapterProgress {
  bool openedCurrentBlasterEvent = false;
  bool startedBlasterMode = false;
  bool seenTutorial = false;
  bool soundMuted = false;
  bool musicMuted = false;
  // Further doesn't go down into a list. It comes whole from the copy that got further, and the
  // Stars and Score of single levels aren't compared.
  std::vector<BlasterModeLevelProgress> levelProgress;
  // The rule of Sum passes on to the entries, so each boost adds up on its own.
  std::map<std::string, int> boostCount;

  static constexpr auto Fields() {
    using P = BlasterModeProgress;
    return ExtendFields<ChapterProgress>(
        Field("openedCurrentBlasterEvent", &P::openedCurrentBlasterEvent),
        Field("startedBlasterMode", &P::startedBlasterMode), Field("seenTutorial", &P::seenTutorial),
        Field("soundMuted", &P::soundMuted), Field("musicMuted", &P::musicMuted),
        merge::Further("levelProgress", &P::levelProgress, P::Reached), merge::Sum("boostCount", &P::boostCount));
  }
};

// Whatever the block puzzle wants to keep.
struct BlasterGameModeData {
  // VexmoUserState has this record as a plain Field, so the three maps stay together and come from
  // the copy that changed them later.
  std::map<std::string, int> IntMap;
  std::map<std::string, float> FloatMap;
  std::map<std::string, std::string> StringMap;

  static constexpr auto Fields() {
    using D = BlasterGameModeData;
    return FieldTable(Field("IntMap", &D::IntMap), Field("FloatMap", &D::FloatMap), Field("StringMap", &D::StringMap));
  }
};

struct DailyQuestionProgress {
  // Merged place by place: [1, 0] and [2, 2] give [1, 2], because RankOf puts 1 above 2.
  std::optional<std::vector<int>> questionStates;
  // Known by their values, so a reward that was claimed on both devices stands here once.
  std::optional<std::vector<int>> claimedRewards;

  static Json RankOf(const Json& state);  // an answer stays an answer, and a right one stays right

  static constexpr auto Fields() {
    using P = DailyQuestionProgress;
    return FieldTable(merge::Higher("questionStates", &P::questionStates, &P::RankOf),
                      merge::Each("claimedRewards", &P::claimedRewards));
  }
};

struct DailyQuizProgress {
  int freeTriesSpent = 0;  // whatever its name says, those that are left
  int64_t nextFreeTryReplenish = 0;
  int extraTries = 0;
  std::optional<std::vector<int>> currentCategories;
  bool isOnARun = false;
  bool wasOnboarded = false;
  std::optional<std::vector<std::string>> ongoingInstances;
  OptionalText ongoingInstance;
  int64_t lastFirstTry = 0;
  int64_t lastWin = 0;
  int tier = 0;
  // Goes with the higher lastFirstTry and not with the higher tier: a 2 from the later run
  // replaces a 5 from an earlier one.
  int highestTierReached = 0;
  std::map<std::string, int> tiersWon;  // by instance, whichever days and devices

  // Ranks by the day of lastWin, then by tier. On the same day tier 3 beats tier 2, and tier 1
  // with a win one day later beats both.
  static Json Won(const Json& quiz);  // a tier that was won stays won for its day

  static constexpr auto Fields() {
    using P = DailyQuizProgress;
    return FieldTable(Field("freeTriesSpent", &P::freeTriesSpent),
                      Field("nextFreeTryReplenish", &P::nextFreeTryReplenish), merge::Sum("extraTries", &P::extraTries),
                      Field("currentCategories", &P::currentCategories), Field("isOnARun", &P::isOnARun),
                      Field("wasOnboarded", &P::wasOnboarded), merge::Each("ongoingInstances", &P::ongoingInstances),
                      merge::Further("ongoingInstance", &P::ongoingInstance, merge::By<"lastFirstTry">),
                      merge::Further("lastFirstTry", &P::lastFirstTry, merge::By<"lastFirstTry">),
                      merge::Further("lastWin", &P::lastWin, &P::Won), merge::Further("tier", &P::tier, &P::Won),
                      merge::Further("highestTierReached", &P::highestTierReached, merge::By<"lastFirstTry">),
                      merge::Sum("tiersWon", &P::tiersWon));
  }
};

// A quiz that a level unlocked.
struct UnlockableQuizProgress {
  // Has to stay the first member, because KeyOf matches the entries of a list by it.
  OptionalText quizId;
  int64_t availableUntil = 0;
  // The longer list wins as a whole; with equally many answers, the one that was changed later.
  std::vector<int> answers;

  static Json AnswerCount(const Json& quiz);

  static constexpr auto Fields() {
    using P = UnlockableQuizProgress;
    return FieldTable(Field("quizId", &P::quizId), Field("availableUntil", &P::availableUntil),
                      merge::Further("answers", &P::answers, &P::AnswerCount));
  }
};

}  // namespace vexmo::account
