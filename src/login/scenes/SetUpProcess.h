#pragma once

namespace vexmo::login {

// What has to be in place before the first screen, whoever is going to play.
void SetUpProcess();

}  // namespace vexmo::login
