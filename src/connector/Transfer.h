#pragma once

#include <exception>
#include <memory>
#include <string>

#include "connector/Http.h"

namespace vexmo::connector {

struct Outcome {
  enum class Kind { ConnectionFailed, Answered, Refused, UpgradeForced, InvalidStatus };

  Kind kind;
  std::string json = {};          // of an answer
  std::exception_ptr error = {};  // why there is none
};

// One attempt at a request. Its answer is enciphered like itself.
class Transfer {
 public:
  Transfer(HttpExecutor& executor, std::string url, const std::string& userAgent, std::string_view json,
           std::string key);

  bool Done() { return _response->Done(); }
  // What came of it, once it is done. `name` stands for it in the log.
  Outcome Result(const std::string& name, bool logsBody) const;
  std::string ErrorMessage() const { return _response->ErrorMessage(); }
  const std::string& Url() const { return _url; }
  std::unique_ptr<HttpResponse> TakeResponse() { return std::move(_response); }

 private:
  std::string _url, _key, _vector;
  std::unique_ptr<HttpResponse> _response;
};

}  // namespace vexmo::connector
