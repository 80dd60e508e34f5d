#pragma once

#include "party/round/TimedQuestionContainer.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

// What the questions of both kinds of level share.
class LevelQuestionContainer : public party::TimedQuestionContainer {
 protected:
  static constexpr float UsualSeconds = 20;

  void InitLevel(SingleModeGameData& gameData);  // with as many of the fetched questions as the level asks
  void DownloadPictures();                       // anew, for the questions as they are now
  void ShowCategoryOf(const questions::QuestionDataModel& question);

  float GetTimerDuration() const override { return UsualSeconds; }

  Ref<SingleModeGameData> _gameData;
};

}  // namespace vexmo::solo
