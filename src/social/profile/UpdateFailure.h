#pragma once

#include <exception>
#include <string>

namespace vexmo::social {

// Tells the player why the account wasn't changed to this name and address.
void ShowUpdateFailure(const std::exception& failure, const std::string& username, const std::string& email = {});

}  // namespace vexmo::social
