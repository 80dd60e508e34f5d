#pragma once

#include "engine/canvas/Image.h"
#include "solo/blaster/puzzle/Boost.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

// A booster with the player's stock of it. A tap chooses it or takes that back; without any it opens the shop.
class BoostButton : public Component {
 public:
  Event<BoostButton&> OnChosen;  // or no longer

  puzzle::Boost Type() const { return _type; }
  bool IsChosen() const { return _ring->IsActive(); }
  void Choose(bool isChosen) { _ring->SetActive(isChosen); }
  void Spend();

  void Awake() override;
  void OnEnable() override { Refresh(); }

  static constexpr auto Fields() {
    using B = BoostButton;
    return FieldTable(Field("type", &B::_type), Field("button", &B::_button), Field("icon", &B::_icon),
                      Field("count", &B::_count), Field("ring", &B::_ring), Field("lock", &B::_lock),
                      Field("lockLevel", &B::_lockLevel), Field("spoken", &B::_spoken), Field("shop", &B::_shop));
  }

 private:
  void Refresh();
  void OnTap();

  puzzle::Boost _type = puzzle::Boost::None;
  Ref<ui::VXButton> _button;
  Ref<Image> _icon;
  Ref<Text> _count, _lockLevel, _spoken;
  Ref<GameObject> _ring, _lock;
  Ref<GameObject> _shop;  // a template
};

}  // namespace vexmo::solo
