#include "connector/Transfer.h"

#include "connector/Encryption.h"
#include "connector/Errors.h"
#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

Transfer::Transfer(HttpExecutor& executor, std::string url, const std::string& userAgent, std::string_view json,
                   std::string key)
    : _url(std::move(url)), _key(std::move(key)), _vector(Random::SecureBytes(16)) {
  _response = executor.Request(_url, Encryption::CompressEncrypt(json, _key, _vector),
                               {{"Content-Type", "application/json"},
                                {"User-Agent", userAgent},
                                {"payload-session", UpperCase(ToHex(_vector))},
                                {"X-Corvel-GZIP-Compression", "True"}});
}

Outcome Transfer::Result(const std::string& name, bool logsBody) const {
  using enum Outcome::Kind;
  if (_response->Error()) return {ConnectionFailed};
  const int status = _response->Status();
  if (status != 200 && status != 500) {
    CoreLogger::LogWarning(fmt::format("server returned an invalid status code ({})", status));
    return {InvalidStatus, "",
            std::make_exception_ptr(ConnectorError("invalid status code (" + std::to_string(status),
                                                   ConnectorErrorReason::InvalidHTTPStatusCode))};
  }

  std::string json;
  bool isReadable = true;
  try {
    if (!_response->Body().empty()) json = Encryption::DecryptDecompress(_response->Body(), _key, _vector);
    if (logsBody) CoreLogger::Log(fmt::format("Received Response({}): {}", name, json));
  } catch (const std::exception& error) {
    isReadable = false;
    CoreLogger::LogError(fmt::format("Received Response({}): {}", name, error.what()));
  }

  if (status == 200) {
    if (isReadable) return {Answered, std::move(json)};
    return {Answered, "",
            std::make_exception_ptr(
                ConnectorError("Failed to deserialize response body.", ConnectorErrorReason::DeserializationError))};
  }
  ServerErrorResponse refusal;
  try {
    if (!isReadable || json.empty()) throw JsonError("no error record");
    refusal = FromText<ServerErrorResponse>(json);
  } catch (const std::exception&) {
    refusal.message = ServerError::InternalError;
    refusal.description = logsBody ? "The response body could not be deserialized. Interpreted as an UTF8 string, the "
                                     "response body was: " +
                                         _response->Body()
                                   : "Unknown server error; could not deserialize response body.";
  }
  return {refusal.message == ServerError::ForceUpgrade ? UpgradeForced : Refused, "",
          std::make_exception_ptr(ServerError(refusal))};
}

}  // namespace vexmo::connector
