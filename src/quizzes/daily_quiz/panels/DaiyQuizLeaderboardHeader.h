#pragma once

#include "engine/canvas/Text.h"
#include "events/model/EventData.h"
#include "ui/texts/CountdownTimerText.h"

namespace vexmo::quizzes {

// The day of the event, and how long it still runs.
class DaiyQuizLeaderboardHeader : public Component {
 public:
  void UpdateUI(const events::EventData& event);

  static constexpr auto Fields() {
    return FieldTable(Field("day", &DaiyQuizLeaderboardHeader::_dayText),
                      Field("countdown", &DaiyQuizLeaderboardHeader::_countdown));
  }

 private:
  Ref<Text> _dayText;
  Ref<ui::CountdownTimerText> _countdown;
};

}  // namespace vexmo::quizzes
