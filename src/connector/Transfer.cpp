#include "connector/Transfer.h"

#include <array>

#include "connector/Encryption.h"
#include "connector/Errors.h"
#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
// The log hides sessions and passwords by itself. But a device's id logs its player in too.
constexpr std::array<std::string_view, 5> Identifiers = {"deviceId", "advertisingId", "clientGeneratedId",
                                                         "attributionProviderId", "facebookTokenForBusiness"};

Outcome::Kind KindOf(const std::string& refusal) {
  if (refusal == ServerError::ForceUpgrade) return Outcome::Kind::UpgradeForced;
  if (refusal == ServerError::WrongUser) return Outcome::Kind::SessionEnded;
  return refusal == ServerError::InternalError ? Outcome::Kind::ServerFailed : Outcome::Kind::Refused;
}

std::string WithoutIdentifiers(std::string json) {
  for (const std::string_view name : Identifiers) {
    const std::string opening = fmt::format(R"("{}":")", name);
    for (size_t start = 0; (start = json.find(opening, start)) != json.npos;) {
      start += opening.size();
      json.replace(start, json.find('"', start) - start, "***");
    }
  }
  return json;
}
}  // namespace

std::exception_ptr ReportUnreadableAnswer(std::string_view uri, const std::exception& cause) {
  CoreLogger::LogError(fmt::format("An error occurred when deserializing a response body ({}): {}", uri, cause.what()));
  return std::make_exception_ptr(
      ConnectorError("Failed to deserialize response body.", ConnectorErrorReason::DeserializationError));
}

Transfer::Transfer(HttpExecutor& executor, const RawRequest& request, std::string url, const std::string& userAgent,
                   std::string key, bool logsBodies)
    : _queueId(request.queueId),
      _uri(request.uri),
      _url(std::move(url)),
      _key(std::move(key)),
      _vector(Random::SecureBytes(16)),
      _logsBodies(logsBodies) {
  const std::string& json = request.data.Text();
  if (_logsBodies) CoreLogger::Log(fmt::format("Request{}:{}", Name(), WithoutIdentifiers(json)));
  _response = executor.Request(_url, Encryption::CompressEncrypt(json, _key, _vector),
                               {{"Content-Type", "application/json"},
                                {"User-Agent", userAgent},
                                {"payload-session", UpperCase(ToHex(_vector))},
                                {"X-Corvel-GZIP-Compression", "True"}});
}

Outcome Transfer::Result() const {
  if (_response->Error()) return {Outcome::Kind::ConnectionFailed};
  const int status = _response->Status();
  if (status == 200) return Answer();
  if (status == 500) return Refusal();
  CoreLogger::LogWarning(fmt::format("server returned an invalid status code ({})", status));
  return {Outcome::Kind::InvalidStatus, "",
          std::make_exception_ptr(ConnectorError("invalid status code (" + std::to_string(status),
                                                 ConnectorErrorReason::InvalidHTTPStatusCode))};
}

Outcome Transfer::Answer() const {
  try {
    return {Outcome::Kind::Answered, Decode(LogLevel::Information)};
  } catch (const std::exception& error) {
    return {Outcome::Kind::Answered, "", ReportUnreadableAnswer(_uri, error)};
  }
}

Outcome Transfer::Refusal() const {
  ServerErrorResponse refusal;
  try {
    refusal = FromText<std::optional<ServerErrorResponse>>(Decode(LogLevel::Warning)).value();
  } catch (const std::exception&) {
    refusal.message = ServerError::InternalError;
    refusal.description = _logsBodies ? "The response body could not be deserialized. Interpreted as an UTF8 string, "
                                        "the response body was: " +
                                            _response->Body()
                                      : "Unknown server error; could not deserialize response body.";
  }
  const ServerError error(refusal);
  return {KindOf(error.ServerMessage), "", std::make_exception_ptr(error)};
}

std::string Transfer::Decode(LogLevel level) const {
  const std::string& body = _response->Body();
  try {
    std::string json = body.empty() ? "" : Encryption::DecryptDecompress(body, _key, _vector);
    if (_logsBodies) {
      const std::string line = fmt::format("Received Response{}: {}", Name(), WithoutIdentifiers(json));
      level == LogLevel::Warning ? CoreLogger::LogWarning(line) : CoreLogger::Log(line);
    }
    return json;
  } catch (const std::exception&) {
    if (_logsBodies) CoreLogger::LogError(fmt::format("Received Response{}: invalid error body={}", Name(), body));
    throw;
  }
}

}  // namespace vexmo::connector
