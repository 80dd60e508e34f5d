#pragma once

#include <memory>
#include <string>

#include "engine/net/HttpRequest.h"

namespace vexmo::connector {

// A transfer under way; the rest is known once it is done.
class HttpResponse {
 public:
  virtual ~HttpResponse() = default;

  virtual bool Done() = 0;
  virtual bool Error() const = 0;  // nobody answered; an error status is an answer
  virtual std::string ErrorMessage() const = 0;
  virtual int Status() const = 0;
  virtual const std::string& Body() const = 0;
};

class HttpExecutor {
 public:
  virtual ~HttpExecutor() = default;
  virtual std::unique_ptr<HttpResponse> Request(const std::string& url, const std::string& body,
                                                const HttpHeaders& headers) = 0;
};

class WebRequestHttpExecutor : public HttpExecutor {
 public:
  std::unique_ptr<HttpResponse> Request(const std::string& url, const std::string& body,
                                        const HttpHeaders& headers) override;
};

}  // namespace vexmo::connector
