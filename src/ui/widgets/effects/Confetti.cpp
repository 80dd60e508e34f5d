/*
 * Keeps one process-wide confetti component, which switches its object off on waking. Each burst
 * switches it on again, clones the template beneath it and leaves a delayed call to clear up.
 */
#include "ui/widgets/effects/Confetti.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/Template.h"

namespace vexmo::ui {

namespace {

constexpr double BurstLength = 10;

struct Shared {
  Ref<Confetti> instance;
  Ref<GameObject> lastInstantiated;
};

}  // namespace

Confetti* Confetti::Instance() { return ProcessWide<Shared>().instance; }

void Confetti::Awake() {
  ProcessWide<Shared>().instance = this;
  Object().SetActive(false);
}

void Confetti::ShowConfetti() {
  Object().SetActive(true);
  GameObject& burst = Instantiate(*_confettiTemplate, &Object(), true);
  ProcessWide<Shared>().lastInstantiated = burst;
  // A canvas 1000 units wide gives a scale of 1, one 2000 wide gives 2.
  const float scale = CanvasSize().x * 0.001f;
  burst.Transform.Scale = {scale, scale, scale};
  CallAfter(BurstLength, [this, burst = Ref(burst)] {
    auto& last = ProcessWide<Shared>().lastInstantiated;
    // Only the newest burst may switch the object off: with bursts begun at 0 and 4, the call at
    // 10 removes just the first, and the one at 14 hides the object too.
    if (burst && last == burst) {
      last = nullptr;
      Object().SetActive(false);
    }
    if (burst) burst->Destroy();
  });
}

const Register<Confetti> registered;

}  // namespace vexmo::ui
