/*
 * The first page of the claim popup: Init fills it in and shows it, and Hide takes it away.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Tells the player the final place.
class ClaimEventPopupStartView : public Component {
 public:
  void Init(int place, bool earnsReward, Action<> onButton);  // from 1
  // Input stops at once and only the fade takes this long. The object itself stays active, at
  // alpha 0.
  void Hide(float duration);

  static constexpr auto Fields() {
    using V = ClaimEventPopupStartView;
    return FieldTable(Field("title", &V::_title), Field("secondTitle", &V::_secondTitle), Field("body", &V::_body),
                      Field("position", &V::_positionText), Field("button", &V::_button), Field("group", &V::_group));
  }

 private:
  Ref<Text> _title, _secondTitle, _body, _positionText;
  Ref<ui::VXButton> _button;
  Ref<CanvasGroup> _group;
};

}  // namespace vexmo::events
