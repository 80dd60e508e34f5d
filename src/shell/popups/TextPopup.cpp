#include "shell/popups/TextPopup.h"

#include "ui/popups/NoInternetViewModel.h"

namespace vexmo::shell {

namespace {

// The view system opens it by the name of its view.
class NoInternetPopup : public TextPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override { Present<ui::NoInternetViewModel>(viewModel); }
};
const RegisterComponent<NoInternetPopup> noInternetPopup("NoInternetPopup");

}  // namespace

void TextPopup::Awake() { _confirmButton->OnClick.Add({this, &TextPopup::Confirm}); }

void TextPopup::Answer(PopupResult result) {
  std::exchange(_callback, {})(result);
  Navigateback();
}

void TextPopup::Refuse(const std::string& modelName) {
  Navigateback();
  throw std::invalid_argument(fmt::format("The {} accepts only a model of type {}", Class().name, modelName));
}

}  // namespace vexmo::shell
