#include "connector/Http.h"

namespace vexmo::connector {

namespace {
class WebRequestHttpResponse : public HttpResponse {
 public:
  explicit WebRequestHttpResponse(HttpRequest request) : _request(std::move(request)) {}

  bool Done() override { return _request.Done(); }
  bool Error() const override { return _request.Error(); }
  std::string ErrorMessage() const override { return _request.ErrorMessage(); }
  int Status() const override { return _request.Status(); }
  const std::string& Body() const override { return _request.Body(); }

 private:
  HttpRequest _request;
};
}  // namespace

std::unique_ptr<HttpResponse> WebRequestHttpExecutor::Request(const std::string& url, const std::string& body,
                                                              const HttpHeaders& headers) {
  return std::make_unique<WebRequestHttpResponse>(HttpRequest::Post(url, body, headers));
}

}  // namespace vexmo::connector
