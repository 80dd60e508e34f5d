#include "engine/canvas/Image.h"
#include "social/avatar/catalogue/AvatarColor.h"

namespace vexmo::social {

namespace {

// Tints a decoration inside an object that an item brings along.
class AvatarRiggedObjectColor : public Component {
 public:
  void Start() override {
    if (auto* image = GetComponent<Image>()) image->SetMaterial(_color->GetMaterial(image->Material()));
  }

  static constexpr auto Fields() { return FieldTable(Field("colour", &AvatarRiggedObjectColor::_color)); }

 private:
  Ref<AvatarColor> _color;
};

}  // namespace

const Register<AvatarRiggedObjectColor> registered;

}  // namespace vexmo::social
