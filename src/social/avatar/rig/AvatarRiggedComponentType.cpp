/*
 * Spreads one model over the rigged parts of a component type, slot 0 to the first part and so on,
 * and hands its colour to the parts that inherit it. The stored model stays the source for later
 * colour passes.
 */
#include "social/avatar/rig/AvatarRiggedComponentType.h"

#include "engine/core/Log.h"

namespace vexmo::social {

void AvatarRiggedComponentType::Apply(const AvatarComponentModel& model) {
  // Stored before the loop, because the parts are given the address of this copy and not of the
  // caller's model.
  _model = model;
  for (size_t i = 0; i < _parts.size(); ++i) {
    if (!model.Component)
      _parts[i]->Apply(nullptr, nullptr);
    else if (const auto& slots = model.Component->SubComponents(); i < slots.size())
      _parts[i]->Apply(&slots[i], &_model);
    else
      Log::Error("AvatarComponent {0} contains only {1} sprites but RiggedPart needs {2}", model.Component->Name(),
                 slots.size(), _parts.size());
  }
}

// A model with a type but no item makes Apply pass null to each part.
void AvatarRiggedComponentType::Clear() { Apply({_componentType}); }

void AvatarRiggedComponentType::PassColorOn() const {
  for (AvatarRiggedPart* part : _inheritsMyColorIfColorIsMissing) part->SetInheritedColorIfColorIsMissing(_model.Color);
  for (AvatarRiggedPart* part : _inheritsMyColor) part->SetInheritedColor(_model.Color);
}

void AvatarRiggedComponentType::PassEditorColorOn() const {
  for (AvatarRiggedPart* part : _inheritsMyColorEditor) part->SetInheritedColor(_model.Color);
}

}  // namespace vexmo::social
