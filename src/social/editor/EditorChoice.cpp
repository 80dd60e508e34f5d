#include "social/editor/EditorChoice.h"

namespace vexmo::social {

void EditorChoice::Offer(const Cosmetic& cosmetic, const std::string& name, bool isSelected, Action<> choose) {
  Object().Name = name;
  Object().SetActive(true);
  SetSelected(isSelected);
  _lock->UpdateLock(cosmetic.Requirements());
  _button->OnClick.Clear();
  _button->OnClick.Add(std::move(choose));
}

}  // namespace vexmo::social
