/*
 * Sets up what the editor's choices have in common: the tap, the mark, the lock and the spoken
 * text.
 */
#include "social/editor/EditorChoice.h"

#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"

namespace vexmo::social {

std::string SpokenNameOfPart(const std::string& typeName) {
  // A type and its tab share a text: "Hair" and "HairTab" both give "avatar_part_Hair".
  return services::Localisation::Text("avatar_part_" + Replace(typeName, "Tab", ""));
}

void EditorChoice::Offer(const Cosmetic& cosmetic, const std::string& name, bool isSelected, Action<> choose) {
  Object().Name = name;
  Object().SetActive(true);
  _selectedIndicator->SetActive(isSelected);
  // Remembered for Describe, which speaks of the lock.
  _isLocked = !Requirement::MeetRequirements(cosmetic.Requirements());
  _lock->UpdateLock(cosmetic.Requirements());
  // Cells are filled again and again; without this, a tap would also run the choices of earlier
  // fillings.
  _button->OnClick.Clear();
  _button->OnClick.Add(std::move(choose));
}

void EditorChoice::Describe(const std::string& kind, size_t index) {
  _spoken->SpokenText = fmt::format("{} {}", kind, index + 1);
  if (_selectedIndicator->IsActive()) _spoken->SpokenText += ", " + services::Localisation::Text("avatar_chosen");
  if (_isLocked) _spoken->SpokenText += ", " + services::Localisation::Text("avatar_locked");
}

}  // namespace vexmo::social
