#pragma once

#include "duel/turn/ClassicRoundState.h"
#include "engine/canvas/Image.h"

namespace vexmo::duel {

// Continues a header's ground under a phone's notch, except while an opponent is looked for.
class ClassicHeaderSafeArea : public Component {
 public:
  void SetViewState(RoundViewState state);
  void ResetSafeArea();

  void Awake() override;

  static constexpr auto Fields() {
    using S = ClassicHeaderSafeArea;
    return FieldTable(Field("strip", &S::_strip), Field("glow", &S::_glow));
  }

 private:
  Ref<Graphic> _strip, _glow;
  Colour _stripColour, _glowColour;  // as the view file has them
};

}  // namespace vexmo::duel
