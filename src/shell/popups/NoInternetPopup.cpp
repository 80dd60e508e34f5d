#include "shell/popups/TextPopup.h"
#include "ui/popups/NoInternetViewModel.h"

namespace vexmo::shell {

namespace {

// The view system opens it by the name of its view.
class NoInternetPopup : public TextPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override { Present<ui::NoInternetViewModel>(viewModel); }
};

}  // namespace

const Register<NoInternetPopup> registered;

}  // namespace vexmo::shell
