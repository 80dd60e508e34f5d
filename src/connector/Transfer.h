#pragma once

#include <exception>
#include <memory>
#include <string>

#include "connector/Http.h"
#include "connector/RawRequest.h"
#include "engine/core/Log.h"

namespace vexmo::connector {

struct Outcome {
  enum class Kind {
    ConnectionFailed,
    Answered,
    Refused,
    SessionEnded,
    UpgradeForced,
    ServerFailed,  // which, like an invalid status, tells nothing about the request
    InvalidStatus
  };

  Kind kind;
  std::string json = {};          // of an answer
  std::exception_ptr error = {};  // why there is none
};

// Writes down why an answer can't be read, and gives the error for whoever waits for it.
std::exception_ptr ReportUnreadableAnswer(std::string_view uri, const std::exception& cause);

// One attempt at a request. Its answer is enciphered like itself.
class Transfer {
 public:
  Transfer(HttpExecutor& executor, const RawRequest& request, std::string url, const std::string& userAgent,
           std::string key, bool logsBodies);

  bool Done() { return _response->Done(); }
  Outcome Result() const;  // once it is done
  std::string ErrorMessage() const { return _response->ErrorMessage(); }
  const std::string& Url() const { return _url; }
  std::string Name() const { return "(" + _queueId + ")(" + _url + ")"; }  // in the log

 private:
  Outcome Answer() const;
  Outcome Refusal() const;
  std::string Decode(LogLevel level) const;

  std::string _queueId, _uri, _url, _key, _vector;
  bool _logsBodies;
  std::unique_ptr<HttpResponse> _response;
};

}  // namespace vexmo::connector
