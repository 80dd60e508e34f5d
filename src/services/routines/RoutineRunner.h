#pragma once

#include "services/routines/RoutineHost.h"

namespace vexmo::services {

// Runs the routines of code that has no component of its own.
//   RoutineRunner::Run(HideLater(), "LoadingIndicator");
class RoutineRunner : public RoutineHost<RoutineRunner> {
 public:
  static constexpr std::string_view Tag = "RoutineRunner";
  static constexpr bool isNamedByTag = false;
  static void Note(const std::string&) {}
  static void Complain(const std::string&) {}
};

namespace core {

// The same for the downloads of adverts and promotions, with a log line for every step.
class RoutineRunner : public RoutineHost<RoutineRunner> {
 public:
  static constexpr std::string_view Tag = "Core-RoutineRunner";
  static constexpr bool isNamedByTag = true;
  static void Note(const std::string& text);
  static void Complain(const std::string& text);
};

}  // namespace core

}  // namespace vexmo::services
