#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "connector/Http.h"
#include "engine/data/Json.h"

namespace vexmo::support {

// Stands for the network: keeps what was sent and answers as the test says.
class ScriptedHttp : public connector::HttpExecutor {
 public:
  struct Sent {
    std::string url;
    HttpHeaders headers;
    std::string body;
    Json json;  // what the body holds
  };
  struct Reply {
    int status = 200;  // 0: the connection breaks
    std::string json = {};
    std::string rawBody = {};  // in place of the JSON, as it stands
    bool isCompressed = true;
  };

  std::vector<Sent> sent;
  std::deque<Reply> replies;  // in this order; empty answers when they are used up
  bool isHeldBack = false;    // transfers aren't done as long as this is set

  std::vector<std::string> Paths() const;  // the last part of each address

  std::unique_ptr<connector::HttpResponse> Request(const std::string& url, const std::string& body,
                                                   const HttpHeaders& headers) override;
};

}  // namespace vexmo::support
