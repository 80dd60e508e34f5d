#pragma once

#include "social/avatar/catalogue/AvatarComponentType.h"
#include "social/avatar/rig/AvatarRiggedPart.h"

namespace vexmo::social {

// The slots of the rig that show one type of item, and the slots of other types that take its colour.
class AvatarRiggedComponentType {
 public:
  AvatarComponentType* ComponentType() const { return _componentType; }
  const AvatarComponentModel& Model() const { return _model; }  // without an item while nothing is worn

  void Apply(const AvatarComponentModel& model);
  void Clear();
  void PassColorOn() const;
  void PassEditorColorOn() const;

  static constexpr auto Fields() {
    using T = AvatarRiggedComponentType;
    return FieldTable(Field("type", &T::_componentType), Field("parts", &T::_parts),
                      Field("inheritsMyColour", &T::_inheritsMyColor),
                      Field("inheritsMyColourIfMissing", &T::_inheritsMyColorIfColorIsMissing),
                      Field("inheritsMyColourInEditor", &T::_inheritsMyColorEditor));
  }

 private:
  using Parts = std::vector<Ref<AvatarRiggedPart>>;

  Ref<AvatarComponentType> _componentType;
  Parts _parts;  // in the order of the items' slots
  Parts _inheritsMyColor, _inheritsMyColorIfColorIsMissing, _inheritsMyColorEditor;
  AvatarComponentModel _model;
};

}  // namespace vexmo::social
