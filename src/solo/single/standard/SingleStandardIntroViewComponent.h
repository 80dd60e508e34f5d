#pragma once

#include "party/SingleModeViewComponent.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

// Stands while a level's questions are fetched.
class SingleStandardIntroViewComponent : public party::SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, Action<bool> onComplete);  // false when none came

 private:
  static Routine WaitForQuestions(Ref<SingleModeGameData> gameData, Action<bool> onComplete);
};

}  // namespace vexmo::solo
