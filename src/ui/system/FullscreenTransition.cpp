/*
 * Hides an exchange of screen content behind an animated cover. A start creates the clouds and
 * plays their closing clip; a delayed call then runs the caller's exchange, waits a few rounds and
 * plays the same clip with negative direction. Remove finally destroys the clouds. Input stays
 * covered through _cover and the object stays active until the last running transition is gone.
 */
#include "ui/system/FullscreenTransition.h"

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/Template.h"

namespace vexmo::ui {

namespace {
struct Registered {
  Ref<FullscreenTransition> instance;
};
constexpr double AfterClosing = 0.1;
constexpr int PicturesBeforeOpening = 3;
}  // namespace

FullscreenTransition* FullscreenTransition::Instance() { return ProcessWide<Registered>().instance; }

void FullscreenTransition::Awake() {
  // Registered before switching off, so Instance finds the object while it is inactive.
  ProcessWide<Registered>().instance = this;
  Object().SetActive(false);
}

void FullscreenTransition::StartFullscreenTransition(FullscreenTransitionType, Action<> onClosed) {
  GameObject& clouds = Instantiate(*_cloudsTransition, &Object());
  auto* const animator = clouds.GetComponent<Animator>();
  if (!animator) return onClosed();

  // Counts overlapping transitions, because each has its own clouds but all share one cover and
  // one object.
  ++_running;
  _cover.emplace();
  Object().SetActive(true);
  const Action<> open(this, [this, animator = Ref(*animator), onClosed = std::move(onClosed)] {
    Guarded([this] { return Origin("covered"); }, onClosed);  // whatever fails, the clouds mustn't stay
    OpenAfter(PicturesBeforeOpening, animator);
  });
  const ClipRef clip = animator->FindClip(Close);
  if (!clip) return open();
  // A clip of length 0.5 leads to the exchange after 0.6. Without a clip the exchange runs at
  // once.
  DelayedCall::After(clip->length + AfterClosing, open);
  animator->SetFloat(Direction, 1);
  animator->Play(Close);
}

// What was exchanged takes long to make and to draw first; the clouds would have opened in the meantime.
void FullscreenTransition::OpenAfter(int pictures, const Ref<Animator>& animator) {
  if (!animator) return;
  if (pictures == 0) return Open(*animator);
  // From 3 this makes three zero-delay calls, with 2, 1 and 0 left, before Open runs.
  DelayedCall::After(0, {this, [this, pictures, animator] { OpenAfter(pictures - 1, animator); }});
}

void FullscreenTransition::Open(Animator& animator) {
  GameObject& clouds = animator.Object();
  const ClipRef clip = animator.FindClip(Close);
  if (!clip) return Remove(clouds);
  animator.SetFloat(Direction, -_openSpeedMultiplier);
  animator.Play(Close);
  DelayedCall::After(clip->length, {this, [this, clouds = Ref(clouds)] {
                                      if (clouds) Remove(*clouds);
                                    }});
}

void FullscreenTransition::Remove(GameObject& clouds) {
  clouds.Destroy();
  // With two running, the first removal leaves 1 and returns; the second reaches 0 and uncovers
  // the screen.
  if (--_running > 0) return;
  Object().SetActive(false);
  _cover.reset();
}

const Register<FullscreenTransition> registered;

}  // namespace vexmo::ui
