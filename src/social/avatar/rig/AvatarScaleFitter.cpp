#include "engine/objects/ComponentClass.h"

namespace vexmo::social {

namespace {

// Scales what was drawn up for one width to the width of its parent.
class AvatarScaleFitter : public Component {
 public:
  void Start() override { OnRectChange(); }
  void OnRectChange() override {
    const float scale = _originalScale * Transform().ParentRect().width / _originalSize;
    Transform().Scale = {scale, scale, scale};
  }

  static constexpr auto Fields() {
    using F = AvatarScaleFitter;
    return FieldTable(Field("originalScale", &F::_originalScale), Field("originalSize", &F::_originalSize));
  }

 private:
  float _originalScale = 1;
  float _originalSize = 200;
};

}  // namespace

const Register<AvatarScaleFitter> registered;

}  // namespace vexmo::social
