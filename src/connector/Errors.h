#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "connector/Request.h"

namespace vexmo::connector {

// Why a request has no answer.
class Error : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

enum class ConnectorErrorReason {
  ConnectionLost,
  ConnectionNotFound,
  SerializationError,
  DeserializationError,
  InvalidHTTPStatusCode
};

class ConnectorError : public Error {
 public:
  ConnectorError(const std::string& message, ConnectorErrorReason reason) : Error(message), Reason(reason) {}

  const ConnectorErrorReason Reason;
};

struct ServerErrorResponse {
  OptionalText message;
  OptionalText description;
  OptionalText key;
  OptionalText detailedKey;

  static constexpr auto Fields() {
    return FieldTable(Field("message", &ServerErrorResponse::message),
                      Field("description", &ServerErrorResponse::description), Field("key", &ServerErrorResponse::key),
                      Field("detailedKey", &ServerErrorResponse::detailedKey));
  }
};

// The server understood the request and refused it.
class ServerError : public Error {
 public:
  static constexpr std::string_view WrongPassword = "wrong password";
  static constexpr std::string_view UnknownUsername = "unknown username";
  static constexpr std::string_view UserAlreadyExist = "user already exists";
  static constexpr std::string_view ForceUpgrade = "force upgrade";
  static constexpr std::string_view InternalError = "internal error";
  static constexpr std::string_view WrongUser = "wrong user";
  static constexpr std::string_view UserNotFound = "user_not_found";
  static constexpr std::string_view EntityNotFound = "entity not found";
  static constexpr std::string_view UserHasNoEmail = "user_has_no_email";
  static constexpr std::string_view SendingEmailFailed = "cannot_send_mail";
  static constexpr std::string_view InvalidTeamname = "invalid teamname";
  static constexpr std::string_view ExplicitContent = "explicit content";
  static constexpr std::string_view DeviceAlreadyLinked = "device already linked";
  static constexpr std::string_view EmailAlreadyRegistered = "email already registered";
  static constexpr std::string_view InvalidEmailFormat = "email has an invalid format";
  static constexpr std::string_view InvalidAccountToken = "invalid account token";

  explicit ServerError(const ServerErrorResponse& response);
  ServerError(std::string_view message, const std::string& description);

  const std::string ServerMessage;
  const std::string ServerDescription;
  const std::string ServerKey;
  const std::string ServerDetailedKey;
};

bool IsServerError(const std::exception& error, std::string_view message);

}  // namespace vexmo::connector
