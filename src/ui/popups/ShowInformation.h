#pragma once

#include <string>

namespace vexmo::ui {

// A popup with one button, whose answer nobody waits for. Nothing happens while there is no view system.
void ShowInformation(const std::string& header, const std::string& body, const std::string& picture = {});

}  // namespace vexmo::ui
