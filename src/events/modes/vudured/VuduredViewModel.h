#pragma once

#include "events/framework/EventGameViewModel.h"

namespace vexmo::events {

class VuduredViewModel : public EventGameViewModel {
 public:
  TimeBasedScoreConfig TimeBasedConfig;  // a MaxScore below 0 is no target: the whole run must be judged
  Action<int, int> OnCompleteStreak;     // the score and the target
  Action<int> OnDeclinedContinue;        // the run ended without a win
};

}  // namespace vexmo::events
