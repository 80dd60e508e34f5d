#pragma once

#include "engine/canvas/Text.h"
#include "ui/seams/TimedEvent.h"

namespace vexmo::ui {

// How much of the time left is told: "1d 3h", "1d", "1d 3h 5m", "1d 3h 5m 9s".
enum class CountdownTimeFormat { Normal, Short, Long, ExtraLong };

// Counts down to a date of the server's clock, once a second.
//   _timer->Init(offer.EndDate, Terms::GENERAL_ENDS_IN());
//   _timer->StartCountdown({this, &OfferCell::Hide});
class CountdownTimerText : public Component {
 public:
  // Ends a countdown that runs; the text stays as it is until the next one starts.
  void Init(DateTime endDateTime, std::string prefix = {}, std::string postfix = {},
            CountdownTimeFormat timeFormat = CountdownTimeFormat::Normal);
  // From now on it also goes on by itself whenever its object is switched on again.
  void StartCountdown(Action<> dateDidPass = {});
  void StopCountdown();

  TimeSpan GetRemaining() const { return _endDateTime - GetTimeNow(); }
  DateTime GetTimeNow() const;
  std::string GetFormat(TimeSpan time) const;

  const std::string& GetText() const { return _text->Content; }
  void SetText(const std::string& text) { _text->Content = text; }

  void OnEnable() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() { return FieldTable(Field("text", &CountdownTimerText::_text)); }

 protected:
  void InitAsEnded();  // starting it then does nothing

 private:
  void Restart();
  Routine Countdown();

  Ref<Text> _text;
  DateTime _endDateTime;
  std::string _prefix, _postfix;
  bool _inited = false;
  bool _pendingStartCountdownOnEnable = false;
  bool _didPass = false;
  Action<> _dateDidPass;
  CountdownTimeFormat _timeFormat = CountdownTimeFormat::Normal;
};

// Counts down to the start of an event, or to its end once it runs.
class PartyEventCountdownTimerText : public CountdownTimerText {
 public:
  using CountdownTimerText::Init;
  void Init(const TimedEvent& event);
};

}  // namespace vexmo::ui
