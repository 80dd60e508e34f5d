#include "engine/canvas/Button.h"
#include "ui/views/UIViewController.h"

namespace vexmo::solo {

// The last node of the last chapter is reached.
class EndPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override {}

  void Awake() override {
    UIViewController::Awake();
    _backButton->OnClick.Add({this, [this] { Navigateback(); }});
  }

  static constexpr auto Fields() { return ExtendFields<UIViewController>(Field("backButton", &EndPopup::_backButton)); }

 private:
  Ref<Button> _backButton;
};

const Register<EndPopup> registered;

}  // namespace vexmo::solo
