#pragma once

#include <stdexcept>
#include <string>

namespace vexmo::ads {

// The last two are refusals: there is nothing to show now; something is wrong with the module.
enum class CrossPromoResultStatus { Converted, Dismissed, Failed, Error };

struct CrossPromoResult {
  CrossPromoResultStatus ResultStatus = CrossPromoResultStatus::Dismissed;
  bool OpenedApp = false;  // it was installed
};

struct CrossPromoException : std::runtime_error {
  CrossPromoResultStatus Status;

  CrossPromoException(const std::string& message, CrossPromoResultStatus status)
      : std::runtime_error(message), Status(status) {}
};

}  // namespace vexmo::ads
