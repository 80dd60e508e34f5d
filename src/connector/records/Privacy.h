/*
 * Holds the requests for a player's data copy, for removal of the data and for accepting terms,
 * with the status records that answer them. All five requests answer with PrivacyResponse, which
 * has an optional status for the copy and one for the removal. Test for a status with the Has
 * methods first, then turn its state text into a DataRequestState with GetState.
 */
#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// None also stands for a state text that GetState doesn't know, so it does not prove that there
// was no request.
enum class DataRequestState { None, Pending, Ready, Expired, Processed };

// A copy of all that is stored of the player.
struct DataDumpRequestStatus : Response {
  int64_t userId = 0;
  std::string email;
  // Kept as the text that was received, so ToString still shows a state that GetState can only
  // report as None.
  std::string state;
  OptionalText password;  // opens the copy

  // An absent password and an empty one both count as none.
  bool HasPassword() const { return !password.value_or("").empty(); }
  DataRequestState GetState() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = DataDumpRequestStatus;
    return ExtendFields<Response>(Field("userId", &R::userId), Field("email", &R::email), Field("state", &R::state),
                                  Field("password", &R::password));
  }
};

struct DataRemovalRequestStatus : Response {
  int64_t userId = 0;
  std::string state;
  std::string email;
  int64_t timeCreated = 0;

  // Shares the mapping of DataDumpRequestStatus except for Processed, so a switch over the result
  // needs no case for it.
  DataRequestState GetState() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = DataRemovalRequestStatus;
    return ExtendFields<Response>(Field("userId", &R::userId), Field("state", &R::state), Field("email", &R::email),
                                  Field("timeCreated", &R::timeCreated));
  }
};

struct PrivacyResponse : Response {
  // The two are independent: either, both or neither may be set, and reading an unset one is an
  // error.
  std::optional<DataDumpRequestStatus> dataRequestStatus;
  std::optional<DataRemovalRequestStatus> dataRemovalStatus;

  bool HasDataDumpStatus() const { return dataRequestStatus.has_value(); }
  bool HasDataRemovalStatus() const { return dataRemovalStatus.has_value(); }

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("dataRequestStatus", &PrivacyResponse::dataRequestStatus),
                                  Field("dataRemovalStatus", &PrivacyResponse::dataRemovalStatus));
  }
};

struct RequestDataDumpRequest : Request<PrivacyResponse> {
  std::string email;  // where the copy is sent

  static constexpr APIAttribute Attribute{
      .uri = "privacy/requestDataDump", .description = "Request a data dump", .persisted = true};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("email", &RequestDataDumpRequest::email)); }
};

struct RequestDataRemovalRequest : Request<PrivacyResponse> {
  // The same wire name as in RequestDataDumpRequest, though the two requests share no base that
  // declares it.
  std::string email;

  static constexpr APIAttribute Attribute{
      .uri = "privacy/requestDataRemoval", .description = "Request to be forgotten", .persisted = true};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("email", &RequestDataRemovalRequest::email)); }
};

// Has no fields of its own and names no particular removal, in line with PrivacyResponse, which
// has room for just one.
struct CancelDataRemovalRequest : Request<PrivacyResponse> {
  static constexpr APIAttribute Attribute{
      .uri = "privacy/cancelDataRemoval", .description = "Cancel a request to be forgotten", .persisted = true};
};

// Changes nothing by its description, and is the one request here that doesn't set persisted. It
// sets allowDuplicate to false instead.
struct GetPrivacyRequestStatusRequest : Request<PrivacyResponse> {
  static constexpr APIAttribute Attribute{.uri = "privacy/getPrivacyRequestStatus",
                                          .description = "Check the status of the request for data or to be forgotten",
                                          .allowDuplicate = false};
};

// Carries no version of the terms, so the body doesn't say which ones were accepted.
struct AcceptTermsRequest : Request<PrivacyResponse> {
  static constexpr APIAttribute Attribute{.uri = "privacy/acceptTermsOfService",
                                          .description = "Accept a new terms of service and privacy policy",
                                          .persisted = true};
};

}  // namespace vexmo::connector
