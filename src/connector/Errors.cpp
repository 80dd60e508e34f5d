#include "connector/Errors.h"

namespace vexmo::connector {

ServerError::ServerError(const ServerErrorResponse& response)
    : Error("Server returned an error \"" + response.message.value_or("") + "\" with description \"" +
            response.description.value_or("") + "\""),
      ServerMessage(response.message.value_or("")),
      ServerDescription(response.description.value_or("")),
      ServerKey(response.key.value_or("")),
      ServerDetailedKey(response.detailedKey.value_or("")) {}

ServerError::ServerError(std::string_view message, const std::string& description)
    : ServerError(ServerErrorResponse{.message = std::string(message), .description = description}) {}

bool IsServerError(const std::exception& error, std::string_view message) {
  const auto* refusal = dynamic_cast<const ServerError*>(&error);
  return refusal && refusal->ServerMessage == message;
}

}  // namespace vexmo::connector
