/*
 * Turns a press into one answer to the caller, followed by a step back.
 */
#include "shell/popups/TextPopup.h"

namespace vexmo::shell {

void TextPopup::Awake() { _confirmButton->OnClick.Add({this, &TextPopup::Confirm}); }

void TextPopup::Answer(PopupResult result) {
  // Emptied before the call, so the same callback can't run twice.
  std::exchange(_callback, {})(result);
  Navigateback();
}

void TextPopup::Refuse(const std::string& modelName) {
  // Navigates first, since nothing after the throw would run.
  Navigateback();
  throw std::invalid_argument(fmt::format("The {} accepts only a model of type {}", Class().name, modelName));
}

}  // namespace vexmo::shell
