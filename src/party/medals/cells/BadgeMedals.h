/*
 * Lays out the three medal colours of one category, with side padding that depends on how many are
 * shown.
 */
#pragma once

#include "engine/canvas/LineLayoutGroup.h"
#include "party/medals/cells/BadgeMedal.h"

namespace vexmo::party {

// A category's medals side by side. A pair stands further from the edges.
class BadgeMedals : public Component {
 public:
  void Init(int gold, int silver, int bronze);

  static constexpr auto Fields() {
    using M = BadgeMedals;
    // Only the layout may be absent; Init tests it before setting the padding.
    return FieldTable(Field("gold", &M::_goldMedal), Field("silver", &M::_silverMedal),
                      Field("bronze", &M::_bronzeMedal), Optional("layout", &M::_layoutGroup),
                      Field("paddingTwoMedals", &M::_paddingTwoMedals),
                      Field("regularPadding", &M::_regularPaddingMedals));
  }

 private:
  Ref<BadgeMedal> _goldMedal, _silverMedal, _bronzeMedal;
  Ref<HorizontalLayoutGroup> _layoutGroup;
  // The same inset goes left and right: 95 for two colours, 70 for one or three.
  float _paddingTwoMedals = 95, _regularPaddingMedals = 70;
};

}  // namespace vexmo::party
