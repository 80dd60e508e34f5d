#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
constexpr double LongestFrame = 1;  // what takes longer was sleep

double SinceBoot() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);  // unlike the monotonic clock it goes on while the machine sleeps
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

ClockSource* Device() {
  static auto* device = new ClockSource;
  return device;
}

struct ClockState {
  ClockSource* source = Device();
  double lastFrame = source->SinceStart();
  double timeScale = 1;
  double gameTime = 0;
  double deltaTime = 0;
  double unscaledTime = 0;
  double unscaledDeltaTime = 0;
  double watchedTime = 0;
};

ClockState& Now() { return ProcessWide<ClockState>(); }
}  // namespace

ClockSource::~ClockSource() {
  if (Now().source == this) Clock::Use(nullptr);
}

DateTime ClockSource::UtcNow() const {
  using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return DateTime::FromEpochMilliseconds(0) + TimeSpan(std::chrono::duration_cast<Ticks>(sinceEpoch).count());
}

double ClockSource::SinceStart() const {
  static const double start = SinceBoot();
  return SinceBoot() - start;
}

DateTime Clock::UtcNow() { return Now().source->UtcNow(); }
DateTime Clock::LocalNow() { return UtcNow().ToLocal(); }
double Clock::SinceStart() { return Now().source->SinceStart(); }

double Clock::GameTime() { return Now().gameTime; }
double Clock::DeltaTime() { return Now().deltaTime; }
double Clock::UnscaledTime() { return Now().unscaledTime; }
double Clock::UnscaledDeltaTime() { return Now().unscaledDeltaTime; }
double Clock::WatchedTime() { return Now().watchedTime; }

double Clock::TimeScale() { return Now().timeScale; }
void Clock::SetTimeScale(double scale) { Now().timeScale = std::max(0.0, scale); }

void Clock::Advance() {
  ClockState& now = Now();
  const double frame = now.source->SinceStart();
  now.unscaledDeltaTime = frame - now.lastFrame;
  now.deltaTime = now.unscaledDeltaTime * now.timeScale;
  now.unscaledTime += now.unscaledDeltaTime;
  now.gameTime += now.deltaTime;
  now.watchedTime += std::min(now.unscaledDeltaTime, LongestFrame);
  now.lastFrame = frame;
}

void Clock::Use(ClockSource* source) {
  Now().source = source ? source : Device();
  Now().lastFrame = Now().source->SinceStart();
}

}  // namespace vexmo
