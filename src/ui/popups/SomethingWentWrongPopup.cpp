#include "ui/popups/SomethingWentWrongPopup.h"

namespace vexmo::ui {

void SomethingWentWrongPopup::SetModel(const ViewModelRef& viewModel) {
  _data = ModelAs<SomethingWentWrongPopupData>(viewModel);
  _tryAgainButton->Object().SetActive(_data && _data->OnTryAgain);
  _closeButton->OnClick.Add({this, &SomethingWentWrongPopup::OnCloseButtonClicked});
  _tryAgainButton->OnClick.Add({this, &SomethingWentWrongPopup::OnTryAgainClicked});
}

// The screen behind it has nothing to show, so the back key must lead where the close button does.
void SomethingWentWrongPopup::Navigateback(bool triggeredByAndroidBack) {
  if (triggeredByAndroidBack && _data && _data->OnClose) return OnCloseButtonClicked();
  UIViewController::Navigateback(triggeredByAndroidBack);
}

void SomethingWentWrongPopup::OnCloseButtonClicked() {
  if (_data) _data->OnClose();
}

void SomethingWentWrongPopup::OnTryAgainClicked() {
  if (_data) _data->OnTryAgain();
}

const Register<SomethingWentWrongPopup> registered;

}  // namespace vexmo::ui
