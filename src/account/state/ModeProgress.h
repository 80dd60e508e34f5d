#pragma once

#include "connector/Request.h"

// How far the player is in each mode, as the private document keeps it. What the numbers mean is the modes' business.
namespace vexmo::account {

using connector::OptionalText;

struct DismissedIds {
  std::set<std::string> Dismissed;

  static constexpr auto Fields() { return FieldTable(Field("Dismissed", &DismissedIds::Dismissed)); }
};

struct ClassicState {
  DismissedIds DismissedRooms;

  static constexpr auto Fields() { return FieldTable(Field("DismissedRooms", &ClassicState::DismissedRooms)); }
};

struct ClassicSpecialState {
  DismissedIds DismissedQuizzes;

  static constexpr auto Fields() {
    return FieldTable(Field("DismissedQuizzes", &ClassicSpecialState::DismissedQuizzes));
  }
};

// Through the chapters of an event, each of some levels.
struct ChapterProgress {
  int eventId = 0;
  int completedChapters = 0;
  int completedLevels = 0;
  int seenCompletedLevels = 0;
  int seenCompletedChapters = 0;
  int freeTries = 0;
  int64_t nextFreeTryReplenish = 0;

  static constexpr auto Fields() {
    using P = ChapterProgress;
    return FieldTable(Field("eventId", &P::eventId), Field("completedChapters", &P::completedChapters),
                      Field("completedLevels", &P::completedLevels),
                      Field("seenCompletedLevels", &P::seenCompletedLevels),
                      Field("seenCompletedChapters", &P::seenCompletedChapters), Field("freeTries", &P::freeTries),
                      Field("nextFreeTryReplenish", &P::nextFreeTryReplenish));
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
  std::vector<BlasterModeLevelProgress> levelProgress;
  std::map<std::string, int> boostCount;

  static constexpr auto Fields() {
    using P = BlasterModeProgress;
    return ExtendFields<ChapterProgress>(Field("openedCurrentBlasterEvent", &P::openedCurrentBlasterEvent),
                                         Field("startedBlasterMode", &P::startedBlasterMode),
                                         Field("seenTutorial", &P::seenTutorial), Field("soundMuted", &P::soundMuted),
                                         Field("musicMuted", &P::musicMuted), Field("levelProgress", &P::levelProgress),
                                         Field("boostCount", &P::boostCount));
  }
};

// Whatever the block puzzle wants to keep.
struct BlasterGameModeData {
  std::map<std::string, int> IntMap;
  std::map<std::string, float> FloatMap;
  std::map<std::string, std::string> StringMap;

  static constexpr auto Fields() {
    using D = BlasterGameModeData;
    return FieldTable(Field("IntMap", &D::IntMap), Field("FloatMap", &D::FloatMap), Field("StringMap", &D::StringMap));
  }
};

struct DailyQuestionProgress {
  std::optional<std::vector<int>> questionStates;
  std::optional<std::vector<int>> claimedRewards;

  static constexpr auto Fields() {
    return FieldTable(Field("questionStates", &DailyQuestionProgress::questionStates),
                      Field("claimedRewards", &DailyQuestionProgress::claimedRewards));
  }
};

struct DailyQuizProgress {
  int freeTriesSpent = 0;
  int64_t nextFreeTryReplenish = 0;
  std::optional<std::vector<int>> currentCategories;
  bool isOnARun = false;
  bool wasOnboarded = false;
  std::optional<std::vector<std::string>> ongoingInstances;
  OptionalText ongoingInstance;
  int64_t lastFirstTry = 0;
  int64_t lastWin = 0;
  int tier = 0;
  int highestTierReached = 0;

  static constexpr auto Fields() {
    using P = DailyQuizProgress;
    return FieldTable(
        Field("freeTriesSpent", &P::freeTriesSpent), Field("nextFreeTryReplenish", &P::nextFreeTryReplenish),
        Field("currentCategories", &P::currentCategories), Field("isOnARun", &P::isOnARun),
        Field("wasOnboarded", &P::wasOnboarded), Field("ongoingInstances", &P::ongoingInstances),
        Field("ongoingInstance", &P::ongoingInstance), Field("lastFirstTry", &P::lastFirstTry),
        Field("lastWin", &P::lastWin), Field("tier", &P::tier), Field("highestTierReached", &P::highestTierReached));
  }
};

// A quiz that a level unlocked.
struct UnlockableQuizProgress {
  OptionalText quizId;
  int64_t availableUntil = 0;
  std::vector<int> answers;

  static constexpr auto Fields() {
    using P = UnlockableQuizProgress;
    return FieldTable(Field("quizId", &P::quizId), Field("availableUntil", &P::availableUntil),
                      Field("answers", &P::answers));
  }
};

}  // namespace vexmo::account
