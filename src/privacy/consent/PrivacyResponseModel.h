/*
 * Carries either a server response or an error message, depending on the constructor, so that one
 * receiver can handle both outcomes.
 */
#pragma once

#include "connector/records/Privacy.h"

namespace vexmo::privacy {

// The server's answer, or why there is none.
class PrivacyResponseModel {
 public:
  explicit PrivacyResponseModel(connector::PrivacyResponse response) : _privacyResponse(std::move(response)) {}
  explicit PrivacyResponseModel(std::string errorMessage) : _errorMessage(std::move(errorMessage)) {}

  // Depends on whether a message is present, not on its text: an empty one still means failure.
  bool Success() const { return !_errorMessage; }
  const std::optional<std::string>& ErrorMessage() const { return _errorMessage; }
  bool HasDataDumpStatus() const { return _privacyResponse.HasDataDumpStatus(); }
  bool HasDataRemovalStatus() const { return _privacyResponse.HasDataRemovalStatus(); }
  const auto& DataDumpStatus() const { return _privacyResponse.dataRequestStatus; }
  const auto& DataRemovalStatus() const { return _privacyResponse.dataRemovalStatus; }

 private:
  // Default-constructed after a failure, so its statuses tell something only when Success is true.
  connector::PrivacyResponse _privacyResponse;
  std::optional<std::string> _errorMessage;
};

}  // namespace vexmo::privacy
