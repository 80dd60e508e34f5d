#pragma once

#include "engine/core/DateTime.h"

namespace vexmo {

// Where Clock reads the time: this one asks the device.
class ClockSource {
 public:
  ClockSource() = default;
  ClockSource(const ClockSource&) = delete;
  ClockSource& operator=(const ClockSource&) = delete;
  virtual ~ClockSource();  // one in use hands back to the device

  virtual DateTime UtcNow() const;
  virtual double SinceStart() const;
};

// A clock moved by hand, for tests and recorded games.
class ManualClock : public ClockSource {
 public:
  explicit ManualClock(DateTime utcNow = DateTime(2024, 1, 15, 12)) : _utcNow(utcNow.WithKind(DateTimeKind::Utc)) {}

  DateTime UtcNow() const override { return _utcNow; }
  double SinceStart() const override { return _sinceStart; }

  void Advance(double seconds) {
    _sinceStart += seconds;
    _utcNow = _utcNow.AddSeconds(seconds);
  }
  // As when the player sets the device's clock: the steady time goes on.
  void Set(DateTime utcNow) { _utcNow = utcNow.WithKind(DateTimeKind::Utc); }

 private:
  DateTime _utcNow;
  double _sinceStart = 0;
};

class Clock {
 public:
  static DateTime UtcNow();
  static DateTime LocalNow();
  // Real seconds since the start of the process. Steady, and counting on while the game is suspended: for intervals.
  static double SinceStart();

  // The same for the length of a frame, in seconds.
  static double GameTime();
  static double DeltaTime();
  static double UnscaledTime();
  static double UnscaledDeltaTime();
  // Only frames that follow each other count: it stands still while the game sleeps. For how long to wait for
  // something.
  static double WatchedTime();

  static double TimeScale();
  static void SetTimeScale(double scale);

  static void Advance();                 // the engine, once a frame
  static void Use(ClockSource* source);  // none for the device's own
};

}  // namespace vexmo
