/*
 * Fills the popup with one row per topic, each under its section's header text.
 */
#include "shell/push/PushSettingsPopup.h"

namespace vexmo::shell {

void PushSettingsPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<PushSettingsViewModel>(viewModel);
  if (!model) {
    // Closes the popup before throwing, so that it isn't left open without rows.
    Navigateback();
    throw std::invalid_argument("Wrong view model");
  }
  for (const auto& section : model->PushSections)
    for (const std::string& topic : section.Topics)
      Instantiate(*_rowTemplate, _rowContainer).Init(topic, section.Handler, section.LocalizationString);
}

const Register<PushSettingsPopup> registered;

}  // namespace vexmo::shell
