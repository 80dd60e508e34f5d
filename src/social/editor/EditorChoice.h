#pragma once

#include "social/avatar/CosmeticLock.h"
#include "social/avatar/catalogue/Cosmetic.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// An item, a colour or a theme in the editor's lists: it can be tapped, be the chosen one, and be locked.
class EditorChoice : public Component {
 public:
  void Offer(const Cosmetic& cosmetic, const std::string& name, bool isSelected, Action<> choose);
  void SetSelected(bool isSelected) { _selectedIndicator->SetActive(isSelected); }

  static constexpr auto Fields() {
    return FieldTable(Field("button", &EditorChoice::_button), Field("selected", &EditorChoice::_selectedIndicator),
                      Field("lock", &EditorChoice::_lock));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<GameObject> _selectedIndicator;
  Ref<CosmeticLock> _lock;
};

}  // namespace vexmo::social
