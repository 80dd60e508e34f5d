/*
 * Declares a calendar day's button together with the states it can show. One state picks both the
 * markers and a pair of colours, and the spoken text follows from the markers.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "platform/ScreenReaderElement.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

// The values index _looks: FinishedLose is 3 and takes the fourth Look. A state added or moved
// here needs the same change in the looks.
enum class CalendarDayButtonState { Upcoming, Current, FinishedWin, FinishedLose, OldUnfinished, Inactive };

class CalendarDayButton : public Component, public platform::SpokenState {
 public:
  struct Look {
    Colour Ground, Text;

    static constexpr auto Fields() { return FieldTable(Field("ground", &Look::Ground), Field("text", &Look::Text)); }
  };

  void Init(std::string label, Action<> onClick);
  void SetState(CalendarDayButtonState state, bool isReplayEnabled);
  void Close();  // its month is over: it can no longer be played
  std::string State() const override;

  static constexpr auto Fields() {
    using B = CalendarDayButton;
    return FieldTable(Field("button", &B::_button), Field("background", &B::_background), Field("label", &B::_label),
                      Field("currentMarker", &B::_currentMarker), Field("replayMarker", &B::_replayMarker),
                      Field("winMarker", &B::_winMarker), Field("loseMarker", &B::_loseMarker),
                      Field("looks", &B::_looks));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<Image> _background;
  Ref<Text> _label;
  // A lost day with replay enabled has both the replay and the lose marker; State tells replay
  // from catching up by the latter.
  Ref<GameObject> _currentMarker, _replayMarker, _winMarker, _loseMarker;
  std::vector<Look> _looks;  // in the order of the states
};

}  // namespace vexmo::quizzes
