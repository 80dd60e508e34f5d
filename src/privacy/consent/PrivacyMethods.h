/*
 * Declares the privacy requests, each answered through a receiver that gets a PrivacyResponseModel
 * for success and connector failure alike.
 */
#pragma once

#include "connector/QueueExecutor.h"
#include "privacy/consent/PrivacyResponseModel.h"

namespace vexmo::privacy {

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

  // Held by reference, so the executor must outlive this object; PrivacyManager makes a new one at
  // each Init.
  connector::QueueExecutor& _queueExecutor;
};

}  // namespace vexmo::privacy
