#pragma once

#include "engine/motion/Animator.h"
#include "ui/overlays/Cover.h"

namespace vexmo::ui {

enum class FullscreenTransitionType { Clouds };

// Clouds close over the screen, what lies behind them is exchanged, and they open again.
class FullscreenTransition : public Component {
 public:
  static constexpr const char* Close = "Close";          // the animator's state, and its clip
  static constexpr const char* Direction = "Direction";  // its speed

  static FullscreenTransition* Instance();

  void StartFullscreenTransition(FullscreenTransitionType type, Action<> onClosed);

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("clouds", &FullscreenTransition::_cloudsTransition),
                      Field("openSpeed", &FullscreenTransition::_openSpeedMultiplier));
  }

 private:
  void OpenAfter(int pictures, const Ref<Animator>& animator);
  void Open(Animator& animator);
  void Remove(GameObject& clouds);

  Ref<GameObject> _cloudsTransition;
  float _openSpeedMultiplier = 1.75f;
  int _running = 0;
  std::optional<Cover> _cover;
};

}  // namespace vexmo::ui
