/*
 * Puts a TimerController behind the module interface: callers add a timeout callback, read the
 * share of time left and pass on state changes, while the controller does the counting.
 */
#pragma once

#include "questions/modular/QuestionModule.h"
#include "questions/timer/TimerController.h"

namespace vexmo::questions {

class TimerModule : public QuestionModule {
 public:
  void SetTimeoutCallback(Action<> callback) { _timerController->OnTimeIsUp.Add(std::move(callback)); }
  void RemoveTimeoutCallback(const Action<>& callback) { _timerController->OnTimeIsUp.Remove(callback); }
  float TimeLeftNormalized() const { return _timerController->GetCurrentNormValue(); }

  void Show() override;
  void Hide() override;
  void ResetModule() override { _timerController->ResetUI(); }
  void OnStateChange(const QuestionData& data) override;

  static constexpr auto Fields() { return FieldTable(Field("timer", &TimerModule::_timerController)); }

 private:
  // Filled through Fields; every method here reaches through it, so it has to be set first.
  Ref<TimerController> _timerController;
};

}  // namespace vexmo::questions
