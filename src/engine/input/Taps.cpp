#include "engine/input/Taps.h"

#include <deque>

#include "engine/canvas/Text.h"
#include "engine/core/Frame.h"
#include "engine/core/ProcessWide.h"
#include "engine/input/Input.h"

namespace vexmo {

namespace {

// In reaction times. Whoever taps twice does it within `Twice`, whoever drums within `Drumming`. What comes so long
// after a touch that nobody has asked for it surprises.
constexpr double Twice = 2, Drumming = 3.2, Asked = 8, Surprise = 2;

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

struct LastTap {
  Vector2 point;
  Hit hit;
  double time = Never;   // also of a tap that didn't count
  double other = Never;  // when the finger last tapped something else in this place
  double spent = Never;  // when it last bought something here
  double drumming = 0;   // one of quick taps that went on over a purchase or a change: how long a pause ends them
};

struct TapState {
  double reactionTime = 0.25;
  std::deque<Frame> frames;  // from the last one that a surprised player has had time to react to
  double touched = Never;
  long asked = 0;  // the last frame in which something could come because of a touch
  LastTap last;
};

TapState& TapsNow() { return ProcessWide<TapState>(); }

bool HasPassedSince(double time, double reactions) {
  return CurrentFrame().unscaledTime - time >= reactions * TapsNow().reactionTime;
}

GameObject* TakerOfClick(Vector2 point) { return pointer::TakerOf<ClickHandler>(Input::HitAt(point)); }

bool HasBeenSeen(const GameObject& taker) {
  const TapState& now = TapsNow();
  const double needed = taker.StandsSince() <= now.asked ? 1 : Surprise;
  return std::any_of(now.frames.begin(), now.frames.end(), [&](const Frame& frame) {
    return taker.StandsSince() < frame.number && HasPassedSince(frame.unscaledTime, needed);
  });
}

// A tap there now, beside the last one.
LastTap TapAt(Vector2 point) {
  constexpr float finger = 160;  // units
  const LastTap& last = TapsNow().last;
  LastTap tap{.point = point, .hit = Hit(TakerOfClick(point)), .time = CurrentFrame().unscaledTime};
  if ((point - last.point).Length() > finger) return tap;
  const bool hasChanged = !(Hit(TakerOfClick(last.point)) == last.hit);
  tap.other = hasChanged ? last.time : last.other;
  tap.spent = last.spent;
  const double drumming = hasChanged                ? Drumming
                          : last.spent >= last.time ? std::max(last.drumming, Twice)
                                                    : last.drumming;
  tap.drumming = HasPassedSince(last.time, drumming) ? 0 : drumming;
  return tap;
}

bool Counts(const LastTap& tap) { return HasPassedSince(tap.other, Twice) && HasPassedSince(tap.spent, Twice); }

}  // namespace

GameObject* Taps::Begin(Vector2 point) {
  TapState& now = TapsNow();
  now.last = TapAt(point);
  now.touched = now.last.time;
  GameObject* const taker = now.last.hit.taker.Get();
  return taker && HasBeenSeen(*taker) && Counts(now.last) ? taker : nullptr;
}

void Taps::End() { TapsNow().touched = TapsNow().last.time = CurrentFrame().unscaledTime; }
void Taps::Forget() { TapsNow().last = {}; }
void Taps::Spend() { TapsNow().last.spent = CurrentFrame().unscaledTime; }

bool Taps::AreMeantFor(double reactions) {
  const LastTap& last = TapsNow().last;
  return HasPassedSince(last.time, Twice) ||  // pressed by ear or with a key
         (last.drumming == 0 && HasPassedSince(last.other, reactions));
}

bool Taps::WouldCount(Vector2 point) {
  const LastTap tap = TapAt(point);
  return Counts(tap) && (!tap.hit.taker || HasBeenSeen(*tap.hit.taker));
}

void Taps::SetReactionTime(double seconds) { TapsNow().reactionTime = seconds; }

void Taps::Step() {
  TapState& now = TapsNow();
  now.frames.push_back(CurrentFrame());
  while (now.frames.size() > 1 && HasPassedSince(now.frames[1].unscaledTime, Surprise)) now.frames.pop_front();
  if (!HasPassedSince(now.touched, Asked)) now.asked = CurrentFrame().number;
}

}  // namespace vexmo
