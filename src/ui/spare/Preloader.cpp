#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Lets a view file switch some content on and off.
class Preloader : public Component {
 public:
  void Show() { _content->SetActive(true); }
  void Hide() { _content->SetActive(false); }

  static constexpr auto Fields() { return FieldTable(Field("content", &Preloader::_content)); }
  static constexpr auto Methods() {
    return MethodTable(Method("Show", &Preloader::Show), Method("Hide", &Preloader::Hide));
  }

 private:
  Ref<GameObject> _content;
};

const Register<Preloader> registered;

}  // namespace vexmo::ui
