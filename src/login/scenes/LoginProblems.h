#pragma once

#include <exception>
#include <string>

namespace vexmo::login {

// What the player reads when a login fails, and where it goes on from there.
struct LoginProblem {
  enum class Next { LoginForm, StartScreen, StartScreenUnlessThereIsOne };

  std::string body;
  Next next = Next::LoginForm;
};

LoginProblem ProblemOfLogin(const std::exception& failure);
std::string ProblemOfRegistration(const std::exception& failure);

}  // namespace vexmo::login
