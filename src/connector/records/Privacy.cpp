/*
 * Maps the state texts of data requests to DataRequestState and writes both statuses as log text.
 */
#include "connector/records/Privacy.h"

namespace vexmo::connector {

DataRequestState DataDumpRequestStatus::GetState() const {
  // The match is exact, so "pending" in lower case, an empty text or an unknown state all give
  // None.
  if (state == "PENDING") return DataRequestState::Pending;
  if (state == "READY") return DataRequestState::Ready;
  if (state == "EXPIRED") return DataRequestState::Expired;
  if (state == "PROCESSED") return DataRequestState::Processed;
  return DataRequestState::None;
}

std::string DataDumpRequestStatus::ToString() const {
  return fmt::format("[DataDumpRequestStatus] userId: {}, email: {}, state: {}", userId, email, state);
}

// A removal is never processed: the account is gone by then.
DataRequestState DataRemovalRequestStatus::GetState() const {
  // A temporary dump status lends its mapping, so a new state is added in one place: "READY" stays
  // Ready, "PROCESSED" becomes None.
  const auto known = DataDumpRequestStatus{.state = state}.GetState();
  return known == DataRequestState::Processed ? DataRequestState::None : known;
}

std::string DataRemovalRequestStatus::ToString() const {
  return fmt::format("[DataRemovalRequestStatus] userId: {}, email: {}, state: {}", userId, email, state);
}

}  // namespace vexmo::connector
