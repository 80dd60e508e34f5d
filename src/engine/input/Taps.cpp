#include "engine/input/Taps.h"

#include <algorithm>
#include <deque>
#include <vector>

#include "engine/canvas/Text.h"
#include "engine/core/Frame.h"
#include "engine/core/ProcessWide.h"
#include "engine/input/Input.h"

namespace vexmo {

namespace {

// In seconds. Whoever taps twice does it within `Twice`, whoever drums within `Drumming`. What comes is noticed after a
// `Reaction`; so long after a touch that nobody has asked for it, it's a `Surprise`.
constexpr double Twice = 0.5, Drumming = 0.8, Reaction = 0.25, Asked = 2, Surprise = 0.5;

constexpr double Never = -1000;

// What a tap there would click. The same button can come to mean something else.
struct Hit {
  Hit() = default;
  explicit Hit(GameObject* taker) : taker(taker) {
    if (taker) since = taker->StandsSince(), words = Text::WordsOn(*taker);
  }
  bool operator==(const Hit&) const = default;

  Ref<GameObject> taker;
  long since = 0;
  std::string words;
};

// The last one in its place.
struct Tap {
  Vector2 point;
  Hit hit;
  double time = Never;   // also if it didn't count
  double other = Never;  // when something else was last tapped here
  double spent = Never;  // when something was last bought here
  double drumming = 0;   // one of quick taps that went on over a purchase or a change: how long a pause ends them
};

struct TapState {
  bool countAtOnce = false;
  std::deque<Frame> frames;  // from the last one that a surprised player has had time to react to
  double touched = Never;
  long asked = 0;         // the last frame in which something could come because of a touch
  std::vector<Tap> taps;  // the newest at the end
};

TapState& Taken() { return ProcessWide<TapState>(); }

bool HasPassedSince(double time, double seconds) {
  return Taken().countAtOnce || CurrentFrame().unscaledTime - time >= seconds;
}

GameObject* TakerOfClick(Vector2 point) { return pointer::TakerOf<ClickHandler>(Input::HitAt(point)); }

bool HasBeenSeen(const GameObject& taker) {
  const TapState& now = Taken();
  const double needed = taker.StandsSince() <= now.asked ? Reaction : Surprise;
  return std::any_of(now.frames.begin(), now.frames.end(), [&](const Frame& frame) {
    return taker.StandsSince() < frame.number && HasPassedSince(frame.unscaledTime, needed);
  });
}

bool IsInPlaceOf(const Tap& tap, Vector2 point) {
  constexpr float finger = 128;  // units, as high as a button: the next one lies further off
  return (point - tap.point).Length() <= finger;
}

// A tap there now, beside the last one in this place.
Tap TapAt(Vector2 point) {
  const std::vector<Tap>& taps = Taken().taps;
  Tap tap{.point = point, .hit = Hit(TakerOfClick(point)), .time = CurrentFrame().unscaledTime};
  const auto found =
      std::find_if(taps.rbegin(), taps.rend(), [&](const Tap& each) { return IsInPlaceOf(each, point); });
  // Whoever comes back from elsewhere means it, but for two fingers that drum in turn.
  if (found == taps.rend() || (found != taps.rbegin() && HasPassedSince(found->time, Drumming))) return tap;
  const Tap& last = *found;
  const bool hasChanged = !(Hit(TakerOfClick(last.point)) == last.hit);
  tap.other = hasChanged ? last.time : last.other;
  tap.spent = last.spent;
  const double drumming = hasChanged                ? Drumming
                          : last.spent >= last.time ? std::max(last.drumming, Twice)
                                                    : last.drumming;
  tap.drumming = HasPassedSince(last.time, drumming) ? 0 : drumming;
  return tap;
}

bool Counts(const Tap& tap) { return HasPassedSince(tap.other, Twice) && HasPassedSince(tap.spent, Twice); }

}  // namespace

GameObject* Taps::Begin(Vector2 point) {
  TapState& now = Taken();
  const Tap tap = TapAt(point);
  std::erase_if(now.taps, [&](const Tap& each) { return IsInPlaceOf(each, point); });
  now.taps.push_back(tap);
  now.touched = tap.time;
  GameObject* const taker = tap.hit.taker.Get();
  return taker && HasBeenSeen(*taker) && Counts(tap) ? taker : nullptr;
}

// With two fingers it needn't be the one that came last.
void Taps::End(Vector2 point) {
  TapState& now = Taken();
  now.touched = CurrentFrame().unscaledTime;
  const auto tap = std::find_if(now.taps.begin(), now.taps.end(), [&](const Tap& each) { return each.point == point; });
  if (tap == now.taps.end()) return;
  tap->time = now.touched;
  std::rotate(tap, tap + 1, now.taps.end());
}

void Taps::Forget() { Taken().taps.clear(); }

void Taps::Spend() {
  if (auto& taps = Taken().taps; !taps.empty()) taps.back().spent = CurrentFrame().unscaledTime;
}

bool Taps::AreMeantFor(double seconds) {
  const std::vector<Tap>& taps = Taken().taps;
  if (taps.empty() || HasPassedSince(taps.back().time, Twice)) return true;  // it isn't a tap that asks
  return taps.back().drumming == 0 && HasPassedSince(taps.back().other, seconds);
}

bool Taps::WouldCount(Vector2 point) {
  const Tap tap = TapAt(point);
  return Counts(tap) && (!tap.hit.taker || HasBeenSeen(*tap.hit.taker));
}

void Taps::CountAtOnce() { Taken().countAtOnce = true; }

void Taps::Step() {
  TapState& now = Taken();
  now.frames.push_back(CurrentFrame());
  while (now.frames.size() > 1 && HasPassedSince(now.frames[1].unscaledTime, Surprise)) now.frames.pop_front();
  if (!HasPassedSince(now.touched, Asked)) now.asked = CurrentFrame().number;
}

}  // namespace vexmo
