#include "ui/mainlayer/MainLayerViewController.h"

namespace vexmo::ui {

const RegisterComponent<MainLayerViewController> mainLayerViewController("MainLayerViewController");

void MainLayerViewController::Awake() {
  SimpleViewController::Awake();
  OnWillShow.Add({this, &MainLayerViewController::WillShow});
}

void MainLayerViewController::WillShow() {
  if (_currencyCounter) _currencyCounter->TryUpdateCounter(false, 0, false);
}

}  // namespace vexmo::ui
