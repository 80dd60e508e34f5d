#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace vexmo {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;  // sent in this order

struct HttpPart {
  std::string name;
  std::string content;
  std::string fileName = {};  // empty for a plain field
  std::string contentType = {};
};

// A transfer that starts at once and goes on whenever somebody asks whether it is done, so ask once a frame. It is
// broken off when its object goes. Certificates are checked, and plain http only reaches this machine.
class HttpRequest {
 public:
  static HttpRequest Get(const std::string& url, const HttpHeaders& headers = {});
  static HttpRequest Post(const std::string& url, const std::string& body, const HttpHeaders& headers = {});
  static HttpRequest PostForm(const std::string& url, const std::vector<HttpPart>& parts);

  HttpRequest(HttpRequest&&) noexcept;
  HttpRequest& operator=(HttpRequest&&) noexcept;
  ~HttpRequest();

  bool Done();
  // The rest is known once it is done. An answer with an error status is no Error, but no answer is one.
  bool Error() const;
  const std::string& ErrorMessage() const;
  int Status() const;
  const std::string& Body() const;
  std::optional<std::string> Header(std::string_view name) const;  // in any case

  static bool IsOnThisMachine(const std::string& url);

  // Sleeps until one of the transfers under way has news, or the time is over. False when there is none.
  static bool Wait(std::chrono::milliseconds longest);

 private:
  class Transfer;
  explicit HttpRequest(std::unique_ptr<Transfer> transfer);

  std::unique_ptr<Transfer> _transfer;
};

}  // namespace vexmo
