/*
 * Drives tweens from one shared list. Step adds the time passed on each one's clock, MoveTo calls
 * the callbacks around Move, Move turns time into a round and a share, and Show eases, mixes and
 * hands the value to the setter. A group is a tween without a setter: Join takes its children off
 * the list, and from then on the group moves them by its own time. What has ended is only flagged,
 * and Step drops it from the list afterwards.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {

constexpr double Instant = 1e-6;  // what the adding of frame times may be off

// The sum is a fresh value that carries over the parts alone, not isLeftAlone, which is why Show
// asks givenTo for that. A factor of -1 subtracts.
TweenValue Sum(const TweenValue& a, const TweenValue& b, float factor = 1) {
  TweenValue sum;
  for (size_t i = 0; i < sum.parts.size(); ++i) sum.parts[i] = a.parts[i] + factor * b.parts[i];
  return sum;
}

}  // namespace

struct Tween::State {
  Motion motion;
  std::vector<std::shared_ptr<State>> children;
  bool isInOrder = false;
  bool isChild = false;  // stepped by its group

  double seconds = 0;
  double delay = 0;
  int times = 1;  // 0: for ever
  bool goesBack = false;
  std::optional<TweenValue> givenFrom;
  TweenValue givenTo;
  bool isRelative = false, isAdditive = false, isWhole = false;
  vexmo::Ease ease;
  std::optional<Curve> curve;
  TimeKind clock = TimeKind::Game;
  Action<> onStart, onUpdate, onComplete;

  double lastStep = 0;
  double time = 0;  // since it was made, the delay included
  double rounds = 0;
  TweenValue from, to, shown;
  bool knowsWay = false;  // from and to are settled
  bool isStarted = false, isPaused = false;
  bool isOver = false, isStopped = false, isCompleting = false;

  template <class Test>
  bool HasMotion(const Test& test) const {
    return (motion.set && test(motion.set)) ||
           std::any_of(children.begin(), children.end(), [&](const auto& each) { return each->HasMotion(test); });
  }
  // All that it moved is. One that only waits has nothing to lose.
  bool IsGone() const {
    return HasMotion([](const auto& set) { return set.IsGone(); }) &&
           !HasMotion([](const auto& set) { return !set.IsGone(); });
  }
  bool IsRunning() const { return !isOver && !IsGone(); }
  // The delay counts once, not for each round: 0.2 + 0.5 * 3 = 1.7. An endless tween is infinitely
  // long, so the tests for its end fail.
  double Length() const { return times == 0 ? HUGE_VAL : delay + seconds * times; }

  void SettleWay() {
    // Called with the first move, so the start value is read after the delay. Rewind leaves
    // knowsWay set: later rounds of a group go the same way again instead of reading a new start.
    if (std::exchange(knowsWay, true)) return;
    from = givenFrom ? *givenFrom : motion.get ? motion.get() : TweenValue();
    to = isRelative ? Sum(from, givenTo) : givenTo;
    shown = from;
  }

  void Show(float share) {
    const float eased = curve ? curve->At(share) : ease.At(share);
    TweenValue value = motion.way ? motion.way(from, to, eased) : Mix(from, to, eased);
    if (isWhole)
      for (float& part : value.parts) part = std::round(part);
    // Adds only what changed since the last call. If the last value was 10, the new one is 13 and
    // something else has meanwhile moved the property to 12, it becomes 15. SettleWay sets shown
    // to the start value, so the first step adds no more than its own difference.
    if (isAdditive) value = Sum(motion.get(), Sum(value, std::exchange(shown, value), -1));
    if (const auto& isKept = givenTo.isLeftAlone; isKept != decltype(givenTo.isLeftAlone)()) {
      const TweenValue current = motion.get();
      for (size_t i = 0; i < isKept.size(); ++i)
        if (isKept[i]) value.parts[i] = current.parts[i];
    }
    motion.set(value);
  }

  void Move(double passed) {
    const bool isAtEnd = time >= Length() - Instant;
    const double round = isAtEnd ? times - 1 : seconds > 0 ? std::floor(passed / seconds + Instant) : 0;
    // With 0.5 seconds, 3 times and 1.2 passed, the round is 2 and the share 0.4. Instant lets
    // 0.4999999 count as round 1 already, which makes the share slightly negative, hence the max.
    // At the end the share is exactly 1.
    const double share = isAtEnd || seconds <= 0 ? 1 : std::max(0.0, passed / seconds - round);
    if (children.empty()) {
      if (!motion.set) return;
      SettleWay();
      return Show(float(goesBack && std::fmod(round, 2) == 1 ? 1 - share : share));
    }
    // A new round first plays the old one to its end, so that its children reach their last values
    // and complete. One of their callbacks may stop the group, so isOver is asked before
    // rewinding. A frame that spans several rounds plays out just one of them.
    if (round > rounds) {
      MoveChildren(seconds);
      if (isOver) return;
      Rewind();
      rounds = round;
    }
    MoveChildren(isAtEnd ? seconds : round > 0 ? passed - round * seconds : passed);
  }

  void MoveChildren(double now) {
    for (const auto& child : std::vector(children)) {
      child->MoveTo(now);
      if (!isInOrder) continue;
      // Each child in order uses up its length and leaves the rest to the next: of 0.6 seconds, a
      // first child of 0.5 leaves 0.1. A child that was stopped still takes its time, so those
      // after it do not move up.
      if (child->times == 0 || now < child->Length() - Instant) break;
      now -= child->Length();
    }
  }

  // Back to the start, the last one first, so that what several of them changed is as it was.
  void Rewind() {
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
      State& each = **child;
      each.Rewind();
      if (each.knowsWay && !each.isStopped && !each.IsGone()) each.Show(0);
      each.time = each.rounds = 0;
      each.isStarted = false;
      // Completed children may run again in the next round, stopped ones stay out. This is why
      // isStopped is kept apart from isOver.
      each.isOver = each.isStopped;
    }
  }

  void MoveTo(double now) {
    time = now;
    if (!IsRunning() || time < delay - Instant) return;
    // Each call may stop the tween or destroy what it moves, so IsRunning is asked again before
    // the next one.
    if (!std::exchange(isStarted, true)) Guarded("tween", onStart);
    if (IsRunning()) Guarded("tween", [this] { Move(time - delay); });
    if (IsRunning()) Guarded("tween", onUpdate);
    if (IsRunning() && time >= Length() - Instant) End();
  }

  void End() {
    // Set before the callback, so that a Complete called from there finds nothing running and
    // returns.
    isOver = true;
    Guarded("tween", onComplete);
  }

  void Stop() {
    isOver = isStopped = true;
    for (const auto& child : children) child->Stop();
  }

  // Also those that have had their turn and would come again. A group that loses its last movement stops, too.
  template <class Test>
  bool StopWhere(const Test& isMeant) {
    if (isMeant(*this)) {
      const bool wasRunning = !isOver;
      Stop();
      return wasRunning;
    }
    bool hasStopped = false;
    for (const auto& child : children) hasStopped |= child->StopWhere(isMeant);
    if (hasStopped && !HasMotionLeft()) Stop();
    return hasStopped;
  }
  bool HasMotionLeft(bool comesAgain = false) const {
    // In a repeating group a child that is over still counts, because Rewind revives it, unless it
    // was stopped. Waits do not count: when the only movement before a Wait is stopped, the group
    // stops without completing.
    if (motion.set) return comesAgain ? !isStopped : !isOver;
    return std::any_of(children.begin(), children.end(),
                       [&](const auto& each) { return each->HasMotionLeft(comesAgain || times != 1); });
  }
};

namespace {

// A template because State is private to Tween and cannot be named out here. Tween's members pass
// it in.
template <class State>
std::vector<std::shared_ptr<State>>& Running() {
  struct Tweens {
    std::vector<std::shared_ptr<State>> all;
  };
  return ProcessWide<Tweens>().all;
}

}  // namespace

Tween Tween::Start(Motion motion, const TweenValue& to, double seconds, std::optional<TweenValue> from) {
  Tween tween;
  tween._state = Running<State>().emplace_back(std::make_shared<State>());
  tween._state->lastStep = TimeOf(CurrentFrame(), TimeKind::Game);
  return tween.Set([&](State& state) {
    state.motion = std::move(motion);
    state.givenTo = to;
    state.givenFrom = from;
    state.seconds = seconds;
  });
}

// One of no length is applied at once, and anew when it is told to move otherwise.
template <class Change>
Tween& Tween::Set(Change change) {
  State& state = *_state;
  // A way already settled is undone first, so that the change starts from the original value. At
  // 5, a tween of no length to 3 shows 3 at once; Relative then puts back 5 and shows 8. Join
  // relies on this to take back such a tween until its turn comes.
  if (std::exchange(state.knowsWay, false)) state.Show(0);
  change(state);
  if (state.motion.set && state.seconds <= 0 && state.delay <= 0 && !state.isChild) {
    state.SettleWay();
    state.Show(1);
  }
  return *this;
}

Tween Tween::Join(std::initializer_list<Tween> tweens, bool isInOrder) {
  Tween group = Start({}, 0, 0);
  State& state = *group._state;
  state.isInOrder = isInOrder;
  for (Tween tween : tweens) {
    if (!tween._state) continue;
    tween.Set([](State& child) { child.isChild = true; });
    // Measured here once, delay and repeats included, so a child has to be told these before it is
    // joined.
    const double length = tween._state->Length();
    state.seconds = isInOrder ? state.seconds + length : std::max(state.seconds, length);
    state.children.push_back(std::move(tween._state));
  }
  std::erase_if(Running<State>(), [](const auto& each) { return each->isChild; });
  return group;
}

Tween Tween::Wait(double seconds) { return Start({}, 0, seconds); }

Tween& Tween::Delay(double seconds) {
  return Set([&](State& state) { state.delay = seconds; });
}
Tween& Tween::From(const TweenValue& from) {
  return Set([&](State& state) {
    // Show works from `from`, which SettleWay would fill in only later. Both are set so that the
    // value appears at once and still holds when the way is settled.
    state.givenFrom = state.from = from;
    state.Show(0);
  });
}
Tween& Tween::Relative() {
  return Set([](State& state) { state.isRelative = true; });
}
Tween& Tween::Additive() {
  return Set([](State& state) { state.isRelative = state.isAdditive = true; });
}
Tween& Tween::InWholeUnits() {
  return Set([](State& state) { state.isWhole = true; });
}

Tween& Tween::Ease(const vexmo::Ease& ease) {
  _state->ease = ease;
  return *this;
}
Tween& Tween::Ease(Curve curve) {
  _state->curve = std::move(curve);
  return *this;
}
Tween& Tween::Unscaled() {
  _state->clock = TimeKind::Unscaled;
  // Read anew from the other clock, or the first step would take the difference between the two
  // clocks for time passed.
  _state->lastStep = TimeOf(CurrentFrame(), TimeKind::Unscaled);
  return *this;
}
Tween& Tween::Repeat(int times) {
  _state->times = times;
  return *this;
}
Tween& Tween::BackAndForth(int ways) {
  _state->goesBack = true;
  return Repeat(ways);
}
Tween& Tween::OnStart(Action<> call) {
  _state->onStart = std::move(call);
  return *this;
}
Tween& Tween::OnUpdate(Action<> call) {
  _state->onUpdate = std::move(call);
  return *this;
}
Tween& Tween::OnComplete(Action<> call) {
  _state->onComplete = std::move(call);
  return *this;
}

bool Tween::IsRunning() const { return _state && _state->IsRunning(); }
void Tween::Stop() {
  if (_state) _state->Stop();
}
void Tween::Pause() {
  if (_state) _state->isPaused = true;
}
void Tween::Resume() {
  if (_state) _state->isPaused = false;
}

void Tween::Complete() {
  if (!IsRunning() || std::exchange(_state->isCompleting, true)) return;  // its setter may ask for this, too
  // The copy keeps the state alive if a callback drops this tween. An endless one is cut to a
  // single round, which gives it an end to jump to.
  const auto state = _state;
  state->times = std::max(1, state->times);
  state->time = state->Length();
  Guarded("tween", [&] { state->Move(state->time - state->delay); });
  state->isCompleting = false;
  if (state->IsRunning()) state->End();
}

void Tween::StopAllOf(const Owner& target) {
  for (const auto& each : Running<State>())
    each->StopWhere([&](const State& state) { return state.motion.set.IsOf(&target); });
}

void Tween::StopAll() {
  for (const auto& each : Running<State>()) each->Stop();
}

void Tween::Step(const Frame& frame) {
  auto& running = Running<State>();
  // Runs over a copy, as callbacks may start or join tweens and so change the list. New ones move
  // from the next Step on, and isChild skips those joined meanwhile. lastStep advances during a
  // pause, too, so Resume goes on without a leap.
  for (const auto& tween : std::vector(running)) {
    const double now = TimeOf(frame, tween->clock), passed = now - std::exchange(tween->lastStep, now);
    if (!tween->isPaused && !tween->isChild) tween->MoveTo(tween->time + passed);
  }
  std::erase_if(running, [](const auto& tween) { return tween->isOver || tween->IsGone(); });
}

}  // namespace vexmo
