#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ListView.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::shell {

namespace {

// Comes between the header and a list as soon as the rows begin to pass below it.
class HeaderBackdrop : public Component {
 public:
  void LateUpdate() override {
    const float passed = _list->ScrollPosition() - _list->Padding().top;  // the loader's room holds no row
    _group->Alpha = std::clamp(passed / _distance, 0.f, 1.f);
    _group->TakesTouches = _group->Alpha == 1;
  }

  static constexpr auto Fields() {
    using B = HeaderBackdrop;
    return FieldTable(Field("list", &B::_list), Field("group", &B::_group), Field("distance", &B::_distance));
  }

 private:
  Ref<ListView> _list;
  Ref<CanvasGroup> _group;
  float _distance = 50;  // scrolled when it is all there
};

}  // namespace

const Register<HeaderBackdrop> registered;

}  // namespace vexmo::shell
