/*
 * Lets a clip swap the sprite of rigged parts while it plays. The method table offers the call by
 * name, and its arguments pick the parts and the sprite.
 */
#include "social/avatar/rig/AvatarRiggedPart.h"

namespace vexmo::social {

namespace {

// Lets the rig's clips change its expression: {"method": "SetAlternativeSprite", "value": ["Mouth", 2]}.
class AvatarAlternativeSprites : public Component {
 public:
  void SetAlternativeSprite(const std::string& partName, int index) {
    // The search goes on after a match, so parts that share a name change together; an unknown
    // name changes nothing.
    for (AvatarRiggedPart* part : _parts)
      if (part->Name() == partName) part->SetAlternativeSprite(index);
  }

  static constexpr auto Fields() { return FieldTable(Field("parts", &AvatarAlternativeSprites::_parts)); }
  static constexpr auto Methods() {
    return MethodTable(Method("SetAlternativeSprite", &AvatarAlternativeSprites::SetAlternativeSprite));
  }

 private:
  std::vector<Ref<AvatarRiggedPart>> _parts;
};

}  // namespace

const Register<AvatarAlternativeSprites> registered;

}  // namespace vexmo::social
