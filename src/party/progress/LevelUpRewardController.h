#pragma once

#include "economy/flight/GiveRewardAnimator.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/input/PointerHandlers.h"
#include "engine/motion/Particles.h"
#include "engine/sound/AudioSource.h"
#include "platform/ScreenReaderElement.h"
#include "social/themes/ThemeRewardIcon.h"

namespace vexmo::party {

// The box beside an experience bar: the template "LevelUpBox". While party levels wait for their tickets it shakes,
// and the player holds it until it pops; for the screen reader a press will do.
class LevelUpRewardController : public Component,
                                public PointerDownHandler,
                                public PointerUpHandler,
                                public ClickHandler,
                                public platform::SpokenState {
 public:
  static void SaveLevelUp(int level);  // a level waits only once
  static bool HasRewardToCollect();
  static int GetTicketRewardForLevel(int level);
  static int GetLevelAllUpTicketReward();  // of all that wait

  void DoLevelUp();
  void UpdateUI();

  void OnEnable() override { UpdateUI(); }
  void Update() override;
  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;
  std::string State() const override;

  static constexpr auto Fields() {
    using L = LevelUpRewardController;
    return FieldTable(Field("box", &L::_levelUpBoxImage), Field("flare", &L::_flare), Field("hint", &L::_holdTutorial),
                      Field("growSound", &L::_growAudio), Field("disabledMaterial", &L::_materialDisabled),
                      Field("rewardAnimator", &L::_rewardAnimator), Field("themeIcon", &L::_themeIconTemplate),
                      Field("themeTarget", &L::_themeIconTarget), Field("burst", &L::_ps));
  }

 private:
  void ShakeEvery(double seconds);
  void StopShaking();
  void Grow(float frames);
  void PopAndGiveReward();
  void GiveRewards();
  void PayTickets();

  Ref<Image> _levelUpBoxImage;
  Ref<GameObject> _flare, _themeIconTarget;
  Ref<CanvasGroup> _holdTutorial;
  Ref<AudioSource> _growAudio;
  MaterialRef _materialDisabled;
  Ref<economy::GiveRewardAnimator> _rewardAnimator;
  Ref<social::ThemeRewardIcon> _themeIconTemplate;
  Ref<Particles> _ps;

  DelayedCall _shaking;
  bool _hasActiveReward = false;
  bool _isHolding = false;
  bool _isAnimatingReward = false;
  double _timeSinceLastVibration = 0;
};

}  // namespace vexmo::party
