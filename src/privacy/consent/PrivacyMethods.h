#pragma once

#include "connector/QueueExecutor.h"
#include "connector/records/Privacy.h"

namespace vexmo::privacy {

// The server's answer, or why there is none.
class PrivacyResponseModel {
 public:
  explicit PrivacyResponseModel(connector::PrivacyResponse response) : _privacyResponse(std::move(response)) {}
  explicit PrivacyResponseModel(std::string errorMessage) : _errorMessage(std::move(errorMessage)) {}

  bool Success() const { return !_errorMessage; }
  const std::optional<std::string>& ErrorMessage() const { return _errorMessage; }
  bool HasDataDumpStatus() const { return _privacyResponse.HasDataDumpStatus(); }
  bool HasDataRemovalStatus() const { return _privacyResponse.HasDataRemovalStatus(); }
  const auto& DataDumpStatus() const { return _privacyResponse.dataRequestStatus; }
  const auto& DataRemovalStatus() const { return _privacyResponse.dataRemovalStatus; }

 private:
  connector::PrivacyResponse _privacyResponse;
  std::optional<std::string> _errorMessage;
};

// What a player can ask of the server about the own data.
class PrivacyMethods {
 public:
  using Receiver = Action<const PrivacyResponseModel&>;

  explicit PrivacyMethods(connector::QueueExecutor& queueExecutor) : _queueExecutor(queueExecutor) {}

  void RequestDataDump(const std::string& email, Receiver receiver) const;
  void RequestDataRemoval(const std::string& email, Receiver receiver) const;
  void CancelDataRemoval(Receiver receiver) const;
  void GetPrivacyRequestStatus(Receiver receiver) const;
  void AcceptTermsOfService(Receiver receiver) const;

 private:
  template <connector::IsRequest R>
  void Send(R request, Receiver receiver) const;

  connector::QueueExecutor& _queueExecutor;
};

}  // namespace vexmo::privacy
