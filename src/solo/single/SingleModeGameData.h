#pragma once

#include "solo/QuestionRunData.h"
#include "solo/single/SingleModeConfig.h"
#include "solo/single/SingleModeGamePlayerData.h"

namespace vexmo::solo {

// One attempt at a level. Every level has an opponent, though only a boss is shown.
class SingleModeGameData : public QuestionRunData {
 public:
  SingleModeGameData(int eventId, SingleModeLevelConfig level, SingleModeChapterConfig chapter,
                     int displayedLevelNumber);

  const int DisplayedLevelNumber;
  const int EventId;
  const SingleModeChapterConfig ChapterConfig;
  const SingleModeLevelConfig LevelConfig;
  std::vector<SingleModeGamePlayerData> Opponents;
  SingleModeGamePlayerData LocalPlayerData;

  void GetQuestionsForChosenCategories();  // easier ones after repeated losses
  static float GetHandicap(int failStreak, int triesBeforeHandicap, const std::vector<float>& percentHandicap);

  static int GetMaxScore() { return 20; }
  static int GetTimerScore() { return 20; }
  const SingleModeGamePlayerData* TryGetPlayerData(int index) const;
  void SetLocalPlayerScoreForQuestion(int questionIndex, const SingleModeAnswerData& answer);
  void SetGameCompleted() const;
  bool IsWonAlready() const;  // on another device
  bool IsOver() const;        // it can't be won any more, so nothing is sold for it

  // A tie goes to the player.
  int GetPositionForLocalPlayerForQuestion(int questionIndex) const;
  bool DidPlayerWinAgainstBoss() const { return LocalPlayerData.GetFinalScore() >= Opponents[0].GetFinalScore(); }
  std::string GetscoreString() const;

 private:
  static questions::QuestionList ShuffleForDoubleTrouble(const questions::QuestionList& questions, int firstId,
                                                         int lastId);

  const int _chapterNumber;
};

}  // namespace vexmo::solo
