#include "services/singletons/Singleton.h"
#include "ui/blur/FullScreenAnimatedBlur.h"

namespace vexmo::ui {

// A blur for the whole scene, for whoever has no popup layer.
class FullscreenBlurHelper : public services::Singleton<FullscreenBlurHelper> {
 public:
  void EnableBlur() { _blur->Enable(); }
  void DisableBlurAnimated() { _blur->DisableAnimated(); }
  void DisableBlurInstantly() { _blur->DisableInstantly(); }
  FullScreenAnimatedBlur* GetBlur() const { return _blur; }

  void Start() override { _blur->Object().SetActive(false); }

  static constexpr auto Fields() { return FieldTable(Field("blur", &FullscreenBlurHelper::_blur)); }

 private:
  Ref<FullScreenAnimatedBlur> _blur;
};

const Register<FullscreenBlurHelper> registered;

}  // namespace vexmo::ui
