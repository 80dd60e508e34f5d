/*
 * Answers the connector's requests without a network. Request decrypts what was sent and records
 * it, takes the next scripted reply, encrypts that with the key and vector of the request, and
 * wraps it in a response. The test fills the replies beforehand and reads the record afterwards.
 */
#include "tests/support/ScriptedHttp.h"

#include "connector/Encryption.h"
#include "engine/core/Encoding.h"
#include "engine/data/Cipher.h"

namespace vexmo::support {

namespace {
class ScriptedResponse : public connector::HttpResponse {
 public:
  ScriptedResponse(const ScriptedHttp& http, int status, std::string body)
      : _http(http), _status(status), _body(std::move(body)) {}

  // Asked anew each time, so a test can hold back or let go transfers that have already begun. The
  // response refers to its ScriptedHttp and must not outlive it.
  bool Done() override { return !_http.isHeldBack; }
  bool Error() const override { return _status == 0; }
  std::string ErrorMessage() const override { return "scripted"; }
  int Status() const override { return _status; }
  const std::string& Body() const override { return _body; }

 private:
  const ScriptedHttp& _http;
  int _status;
  std::string _body;
};
}  // namespace

std::vector<std::string> ScriptedHttp::Paths() const {
  std::vector<std::string> paths;
  for (const Sent& each : sent) paths.push_back(each.url.substr(each.url.rfind('/') + 1));
  return paths;
}

std::unique_ptr<connector::HttpResponse> ScriptedHttp::Request(const std::string& url, const std::string& body,
                                                               const HttpHeaders& headers) {
  const std::string key = connector::Encryption::SharedKey();
  // The vector is expected in hex as the third header; with fewer headers, at() throws.
  const std::string vector = FromHex(headers.at(2).second);
  sent.push_back({url, headers, body, ParseJson(connector::Encryption::DecryptDecompress(body, key, vector))});
  Reply reply;
  if (!replies.empty()) {
    reply = replies.front();
    replies.pop_front();
  }
  // A raw body wins over the JSON and goes out unencrypted. With neither, the body stays empty.
  if (reply.rawBody.empty() && !reply.json.empty())
    reply.rawBody = reply.isCompressed ? connector::Encryption::CompressEncrypt(reply.json, key, vector)
                                       : Cipher::Encrypt(reply.json, key, vector);
  return std::make_unique<ScriptedResponse>(*this, reply.status, reply.rawBody);
}

}  // namespace vexmo::support
