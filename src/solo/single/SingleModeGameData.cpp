/*
 * Runs the data of one attempt at a level. The constructor makes up the opponent's answers in
 * advance and remembers the chapter, GetQuestionsForChosenCategories fetches the questions, and
 * the player's answers are then stored one by one and compared with the opponent's. IsWonAlready
 * and IsOver hold the remembered numbers against the service's present state to tell whether the
 * attempt still counts.
 */
#include "solo/single/SingleModeGameData.h"

#include "backend/HubModules.h"
#include "engine/core/Random.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "solo/Lists.h"
#include "solo/single/SingleModeScoreHelper.h"
#include "solo/single/SingleModeService.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::solo {

using questions::QuestionList;

// Members are initialised in the order of their declaration, so LevelConfig is ready when
// LocalPlayerData takes its question count. The parameter level has been moved from by then and
// must not be read.
SingleModeGameData::SingleModeGameData(int eventId, SingleModeLevelConfig level, SingleModeChapterConfig chapter,
                                       int displayedLevelNumber)
    : DisplayedLevelNumber(displayedLevelNumber),
      EventId(eventId),
      ChapterConfig(std::move(chapter)),
      LevelConfig(std::move(level)),
      LocalPlayerData(LevelConfig.questionCount),
      _chapterNumber(SingleModeService::Instance().GetCurrentChapterNumber()) {
  const auto answers = SingleModeScoreHelper::CreateOpponentGameWithSkill(
      LevelConfig.questionCount, LevelConfig.bossCorrectRatio, LevelConfig.bossTimeRatio, GetTimerScore());
  // One opponent is added here; GetscoreString and DidPlayerWinAgainstBoss rely on it when they
  // read Opponents[0].
  Opponents.emplace_back(LevelConfig.questionCount).AnswerData.assign(answers.begin(), answers.end());
}

float SingleModeGameData::GetHandicap(int failStreak, int triesBeforeHandicap,
                                      const std::vector<float>& percentHandicap) {
  const int beyond = failStreak - triesBeforeHandicap;
  // With 2 tries and {0.75, 0.5}, a streak of 1 gives 1, 2 gives 0.75 and 3 gives 0.5, where
  // longer streaks stay.
  return beyond < 0 || percentHandicap.empty() ? 1 : AtOrLast(percentHandicap, beyond);
}

void SingleModeGameData::GetQuestionsForChosenCategories() {
  const std::vector<int> ids = CategoryIds();
  const auto config = backend::ClientProperty<SingleModeConfig>(SingleModeConfig::key);
  const float handicap = GetHandicap(SingleModeService::Instance().Progress().failStreak, config.triesBeforeHandicap,
                                     config.percentHandicap);
  // Questions has three states: unset while the fetch runs, filled after it, and an empty list
  // after a failure. Clearing it first keeps an earlier result from passing for the new one.
  Questions.reset();
  questions::GetQuestionsHelper::GetQuestions(LevelConfig, ids, handicap, config.minDifficultySpan)
      .Then(this,
            [this, ids](const QuestionList& fetched) {
              const bool alternates = LevelConfig.levelType == SingleModeLevelType::DoubleTrouble;
              Questions = alternates ? ShuffleForDoubleTrouble(fetched, ids.front(), ids.back()) : fetched;
              // Just Rainbow is mixed at random; Double Trouble keeps the alternating order made
              // above.
              if (LevelConfig.levelType == SingleModeLevelType::Rainbow) Random::Shuffle(*Questions);
            })
      .Catch(this, [this](const std::exception& error) {
        tracking::CrashReportModule::Log(std::string("GetQuestions failed with message: ") + error.what());
        Questions.emplace();
      });
}

QuestionList SingleModeGameData::ShuffleForDoubleTrouble(const QuestionList& questions, int firstId, int lastId) {
  QuestionList first, second, alternating;
  for (const auto& question : questions) {
    const int id = CategoryNumber(question.questionCategoryId);
    // Questions of any other category are dropped. If both ids are the same, all matches land in
    // the first list.
    if (id == firstId || id == lastId) (id == firstId ? first : second).push_back(question);
  }
  // Takes from each list in turn, and the longer one's rest follows: A1 A2 A3 and B1 become A1 B1
  // A2 A3.
  for (size_t place = 0; place < std::max(first.size(), second.size()); ++place)
    for (const QuestionList* list : {&first, &second})
      if (place < list->size()) alternating.push_back((*list)[place]);
  return alternating;
}

const SingleModeGamePlayerData* SingleModeGameData::TryGetPlayerData(int index) const {
  // A negative index becomes a huge size_t and so also gives null.
  return size_t(index) < Opponents.size() ? &Opponents[index] : nullptr;
}

void SingleModeGameData::SetLocalPlayerScoreForQuestion(int questionIndex, const SingleModeAnswerData& answer) {
  Log::Information("Set local player score! AnswerData:");
  Log::Information("I? {}, C? {}, S? {}, TNV? {},", answer.answerIndex, answer.correct, answer.score,
                   answer.timerNormVal);
  // Throws std::out_of_range for an index without a place; the lists don't grow.
  LocalPlayerData.AnswerData.at(questionIndex) = answer;
}

void SingleModeGameData::SetGameCompleted() const { Log::Information("GAME COMPLETED."); }

bool SingleModeGameData::IsWonAlready() const {
  const auto& service = SingleModeService::Instance();
  // The numbers move on when a level is won, so a difference in either means this one is no longer
  // the current level.
  return service.GetCurrentChapterNumber() != _chapterNumber ||
         service.GetDisplayedLevelNumber() != DisplayedLevelNumber;
}

bool SingleModeGameData::IsOver() const {
  return IsWonAlready() || !SingleModeService::Instance().IsEventActive(EventId);
}

int SingleModeGameData::GetPositionForLocalPlayerForQuestion(int questionIndex) const {
  const int own = LocalPlayerData.GetAccumulatedScoreAtQuestion(questionIndex);
  // Counts the opponents strictly ahead: at 30 to 30 the player is first, at 30 to 35 second.
  return 1 + int(std::ranges::count_if(Opponents, [&](const SingleModeGamePlayerData& opponent) {
           return opponent.GetAccumulatedScoreAtQuestion(questionIndex) > own;
         }));
}

std::string SingleModeGameData::GetscoreString() const {
  return fmt::format("{}   -   {}", LocalPlayerData.GetFinalScore(), Opponents[0].GetFinalScore());
}

}  // namespace vexmo::solo
