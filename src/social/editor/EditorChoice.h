#pragma once

#include "platform/ScreenReaderElement.h"
#include "social/avatar/CosmeticLock.h"
#include "social/avatar/catalogue/Cosmetic.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

std::string SpokenNameOfPart(const std::string& typeName);  // of a type of item, or of a tab

// An item, a colour or a theme in the editor's lists: it can be tapped, be the chosen one, and be locked.
class EditorChoice : public Component {
 public:
  void Offer(const Cosmetic& cosmetic, const std::string& name, bool isSelected, Action<> choose);
  // After Offer. The screen reader says its kind and its place among those, "Hair 5", and how it stands.
  void Describe(const std::string& kind, size_t index);

  static constexpr auto Fields() {
    return FieldTable(Field("button", &EditorChoice::_button), Field("selected", &EditorChoice::_selectedIndicator),
                      Field("lock", &EditorChoice::_lock), Field("spoken", &EditorChoice::_spoken));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<GameObject> _selectedIndicator;
  Ref<CosmeticLock> _lock;
  Ref<platform::ScreenReaderElement> _spoken;
  bool _isLocked = false;
};

}  // namespace vexmo::social
