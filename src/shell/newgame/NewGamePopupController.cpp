/*
 * Starts the popup's view when a model is set and passes itself along, so that the view can
 * navigate back; the model is not read.
 */
#include "shell/newgame/NewGamePopupView.h"

namespace vexmo::shell {

namespace {

class NewGamePopupController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override { _view->Init(*this); }

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("view", &NewGamePopupController::_view));
  }

 private:
  Ref<NewGamePopupView> _view;
};

}  // namespace

const Register<NewGamePopupController> registered;

}  // namespace vexmo::shell
