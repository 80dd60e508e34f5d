/*
 * Queues one request per call and turns either outcome into a PrivacyResponseModel for the
 * receiver. The public methods only fill in the request, and Send holds the handling they share. A
 * failure from the connector reaches the receiver as a model with an error message, not as an
 * exception.
 */
#include "privacy/consent/PrivacyMethods.h"

namespace vexmo::privacy {

template <connector::IsRequest R>
void PrivacyMethods::Send(R request, Receiver receiver) const {
  _queueExecutor.QueueRequest(std::move(request))
      .Then([receiver](const connector::PrivacyResponse& response) { receiver(PrivacyResponseModel(response)); })
      .Catch([receiver](const std::exception& error) {
        // Catch also sees what the receiver threw inside Then, and calling the receiver for that
        // would answer it twice. The bare throw needs the exception to be still in handling when
        // this runs.
        if (!dynamic_cast<const connector::Error*>(&error)) throw;  // the receiver's own
        receiver(PrivacyResponseModel(std::string(error.what())));
      });
}

void PrivacyMethods::RequestDataDump(const std::string& email, Receiver receiver) const {
  connector::RequestDataDumpRequest request;
  request.email = email;
  Send(request, std::move(receiver));
}

void PrivacyMethods::RequestDataRemoval(const std::string& email, Receiver receiver) const {
  connector::RequestDataRemovalRequest request;
  request.email = email;
  Send(request, std::move(receiver));
}

void PrivacyMethods::CancelDataRemoval(Receiver receiver) const {
  Send(connector::CancelDataRemovalRequest(), std::move(receiver));
}

void PrivacyMethods::GetPrivacyRequestStatus(Receiver receiver) const {
  Send(connector::GetPrivacyRequestStatusRequest(), std::move(receiver));
}

void PrivacyMethods::AcceptTermsOfService(Receiver receiver) const {
  Send(connector::AcceptTermsRequest(), std::move(receiver));
}

}  // namespace vexmo::privacy
