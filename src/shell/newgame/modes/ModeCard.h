#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {
class UIViewController;
}

namespace vexmo::shell {

// What the cells of the menu of new games share: they pop up one after the other, and a tap starts their mode.
class ModeCard : public Component {
 public:
  Event<> OnPlay;  // not while the menu is leaving

  void PlayIntro() { PlayIntroAfter(_startDelay); }
  void PlayIntroAboveSolo();  // sooner where there is no solo banner to wait for
  void CloseMenu() const;

  void Awake() override;

  static constexpr auto Fields() {
    using C = ModeCard;
    return FieldTable(Field("group", &C::_group), Field("buttons", &C::_buttons), Field("startDelay", &C::_startDelay),
                      Field("duration", &C::_duration));
  }

 private:
  ui::UIViewController& Menu() const;
  void PlayIntroAfter(double delay);
  void OnClick();

  Ref<CanvasGroup> _group;
  std::vector<Ref<Button>> _buttons;
  double _startDelay = 0.25, _duration = 0.3;
  Tween _fade, _growth;
};

}  // namespace vexmo::shell
