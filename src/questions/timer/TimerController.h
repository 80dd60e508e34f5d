#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Event.h"
#include "engine/motion/Tween.h"
#include "questions/timer/TimerUI.h"

namespace vexmo::questions {

// Counts a question's time down. Time that the game spends in the background counts, unless the timer is paused.
class TimerController : public Component {
 public:
  Event<> OnTimeIsUp;
  Event<float> OnTimerUpdated;  // 1 is full

  void StartTimer(float seconds);
  void StopTimer();  // and its ticking
  void Pause(bool pause);
  void TimeIsUp();
  bool IsRunning() const { return _timerIsRunning; }
  float GetCurrentNormValue() const { return _currentNormalizedTime; }
  void UpdateTimer(float normalizedTime);

  void ResetUI() { _timerUI->ResetUI(); }  // shows it full, whatever its value
  void ResetAnimated();
  void SetActive(bool active, bool animated = false, float duration = 0.35f, float delay = 0);

  void Start() override { UpdateTimer(_currentNormalizedTime); }
  void OnPause(bool isPaused) override { isPaused ? OnGameLeft() : OnGameBack(); }
  void OnDestroy() override;  // the ticking is the game's, and would go on

  static constexpr auto Fields() {
    return FieldTable(Field("group", &TimerController::_canvasGroup), Field("ui", &TimerController::_timerUI));
  }

 private:
  void CountDownFrom(float normalizedTime);
  void StopTweens();
  void OnGameLeft();
  void OnGameBack();

  Ref<CanvasGroup> _canvasGroup;
  Ref<TimerUI> _timerUI;

  float _currentNormalizedTime = 1;
  float _timerDurationSeconds = 0;
  bool _timerIsRunning = false;
  bool _isPaused = false;
  std::optional<double> _leftAt;  // on the steady clock
  Tween _timerTween;
  Tween _resetTween;
};

}  // namespace vexmo::questions
