/*
 * Runs HTTP transfers on one libcurl multi handle that they all share. A Transfer sets up its easy
 * handle, then Start enters it in underWay and adds it to the multi handle. From there an Advance,
 * whoever calls it, moves all transfers and hands each finished one its result through the stored
 * callback. No thread of this code drives them, so somebody has to keep asking. An optional delay
 * holds a finished answer back until a moment of game time, without slowing the transfer itself.
 */
#include "engine/net/HttpRequest.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"
#include "engine/net/AwaitsAnswer.h"
#include "engine/net/SlowLine.h"

namespace vexmo {

namespace {
constexpr long LongestSeconds = 60;
// 32 << 20 is 33,554,432 bytes, or 32 MiB, for one answer.
constexpr size_t LargestBody = 32 << 20;

template <auto Free>
struct FreeWith {
  template <class T>
  void operator()(T* handle) const {
    Free(handle);
  }
};

// Shared by all transfers, which keep it alive: connections are used again.
struct Transfers {
  std::unique_ptr<CURLM, FreeWith<curl_multi_cleanup>> multi{curl_multi_init()};
  struct UnderWay {
    std::string url;
    std::function<void(CURLcode)> end;
  };
  // The callback holds a bare pointer to its Transfer, so an entry mustn't outlive that object.
  std::map<CURL*, UnderWay> underWay;
  std::function<double(const std::string& url)> delay;
  std::map<CURL*, double> heldBack;  // until this moment of the game
  double lastAnswer = 0;             // of Clock::WatchedTime()

  // An entry whose moment has passed stays in the map and no longer counts; the transfer's
  // destructor removes it.
  bool HoldsBack(CURL* transfer) const {
    const auto held = heldBack.find(transfer);
    return held != heldBack.end() && Clock::SinceStart() < held->second;
  }

  // All transfers at once; each learns of its own end.
  void Advance() {
    int running = 0;
    curl_multi_perform(multi.get(), &running);
    // The extracted entry is already out of the map while its callback runs, but lives until the
    // callback returns.
    for (int left; const CURLMsg* message = curl_multi_info_read(multi.get(), &left);)
      if (message->msg == CURLMSG_DONE) underWay.extract(message->easy_handle).mapped().end(message->data.result);
  }
};

// Shared ownership lets a transfer still find its multi handle when it is cleaned up after the
// process-wide holder has let go.
std::shared_ptr<Transfers> CurrentTransfers() {
  struct Current {
    std::shared_ptr<Transfers> transfers = std::make_shared<Transfers>();
  };
  return ProcessWide<Current>().transfers;
}

// Empty when the address can't be parsed or lacks the part, so the checks on scheme and host then
// fail.
std::string PartOfUrl(const std::string& url, CURLUPart part) {
  const std::unique_ptr<CURLU, FreeWith<curl_url_cleanup>> parsed(curl_url());
  char* text = nullptr;
  if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) || curl_url_get(parsed.get(), part, &text, 0))
    return "";
  // The library allocated the text, so it is copied and given back with curl_free.
  const std::string copy = text;
  curl_free(text);
  return copy;
}

bool IsAllowed(const std::string& url) {
  const std::string scheme = PartOfUrl(url, CURLUPART_SCHEME);
  return scheme == "https" || (scheme == "http" && HttpRequest::IsOnThisMachine(url));
}
}  // namespace

// Owns one easy handle and the memory that handle points into: headers, form, error buffer and
// body. Its address is also in the callback, so it is neither copied nor moved; moving an
// HttpRequest moves only the pointer to it.
class HttpRequest::Transfer {
 public:
  explicit Transfer(const std::string& url) : _url(url) {
    Set(CURLOPT_URL, url.c_str());
    Set(CURLOPT_NOSIGNAL, 1L);
    // Covers the whole transfer from connecting to the last byte, so a long poll has to be
    // answered within it too.
    Set(CURLOPT_TIMEOUT, LongestSeconds);
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    // Redirects may only lead to https, even when the first address was plain http on this
    // machine.
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
    Set(CURLOPT_MAXREDIRS, 5L);
    Set(CURLOPT_ERRORBUFFER, _problem);
    Set(CURLOPT_WRITEDATA, &_body);
    // The plus turns the lambda into a plain function pointer, which the variadic curl_easy_setopt
    // needs; a closure object would be passed otherwise.
    Set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t count, std::string* body) -> size_t {
          if (body->size() + count > LargestBody) return 0;  // ends the transfer
          body->append(bytes, count);
          return count;
        });
    if (IsOnThisMachine(url)) Set(CURLOPT_PROXY, "");  // the environment's would carry plain text out of the house
    // Marks the transfer as done before it has begun, so Start returns at once and nothing is
    // sent.
    if (!IsAllowed(url)) Finish("the address is neither https nor on this machine");
  }
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;
  // Members go in reverse order, the body before _easy, so the handle must leave the multi handle
  // first. The map entries go as well, since the callback would reach a dead object and a later
  // handle may get the same address.
  ~Transfer() {
    curl_multi_remove_handle(_transfers->multi.get(), _easy.get());
    _transfers->underWay.erase(_easy.get());
    _transfers->heldBack.erase(_easy.get());
  }

  template <class Value>
  void Set(CURLoption option, Value value) {
    curl_easy_setopt(_easy.get(), option, value);
  }

  void SetHeaders(const HttpHeaders& headers) {
    for (const auto& [name, value] : headers) {
      // A name with a semicolon sends an empty value; a line break would smuggle in a header of its own.
      const std::string line = value.empty() ? name + ";" : name + ": " + value;
      if (line.find_first_of("\r\n") != line.npos) return Finish("a header has a line break");
      // The append returns the head of the list, often the same pointer. Without the release,
      // reset would free the list that was just extended.
      _headers.reset(curl_slist_append(_headers.release(), line.c_str()));
    }
    // The library would ask before it sends a large body, and call every body a form.
    for (const char* unwanted : {"Expect:", "Content-Type:"})
      _headers.reset(curl_slist_append(_headers.release(), unwanted));
    // The library keeps this pointer without copying the list, so _headers has to last as long as
    // the transfer.
    Set(CURLOPT_HTTPHEADER, _headers.get());
  }

  void SetBody(const std::string& body) {
    // The size must be set before the body is copied; otherwise the library would measure the text
    // itself and stop at the first zero byte.
    Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
    Set(CURLOPT_COPYPOSTFIELDS, body.data());
  }

  void SetForm(const std::vector<HttpPart>& parts) {
    _form.reset(curl_mime_init(_easy.get()));
    for (const HttpPart& part : parts) {
      curl_mimepart* field = curl_mime_addpart(_form.get());
      curl_mime_name(field, part.name.c_str());
      curl_mime_data(field, part.content.data(), part.content.size());
      if (part.fileName.empty() && part.contentType.empty()) continue;
      curl_mime_filename(field, part.fileName.c_str());
      if (!part.contentType.empty()) curl_mime_type(field, part.contentType.c_str());
    }
    Set(CURLOPT_MIMEPOST, _form.get());
  }

  void Start() {
    if (_isDone) return;
    const auto end = [this](CURLcode result) {
      // The error buffer holds the more exact text when the library filled it; the general text
      // for the code is the fallback.
      Finish(result == CURLE_OK ? "" : *_problem ? _problem : curl_easy_strerror(result));
    };
    // Entered before the first Advance, which may already end the transfer and look for this
    // entry.
    _transfers->underWay[_easy.get()] = {_url, end};
    curl_multi_add_handle(_transfers->multi.get(), _easy.get());
    Advance();  // connects
    Advance();  // asks: the next frame may be far away
  }

  void Advance() { _transfers->Advance(); }

  bool IsDone() const { return _isDone && !_transfers->HoldsBack(_easy.get()); }
  const std::string& ErrorMessage() const { return _errorMessage; }
  const std::string& Body() const { return _body; }

  // Is 0 as long as no answer has come.
  int Status() const {
    long status = 0;
    curl_easy_getinfo(_easy.get(), CURLINFO_RESPONSE_CODE, &status);
    return int(status);
  }
  std::optional<std::string> Header(const std::string& name) const {
    curl_header* header = nullptr;
    // Index 0 is the first header of that name, and request -1 the last answer in a chain of
    // redirects.
    if (curl_easy_header(_easy.get(), name.c_str(), 0, CURLH_HEADER, -1, &header) != CURLHE_OK) return std::nullopt;
    return header->value;
  }

 private:
  // With a delay of 2, an answer that comes at game second 10 is held until 12, and lastAnswer is
  // set 2 seconds ahead of the watched time. An error is held back as well, but leaves lastAnswer
  // alone. The maximum keeps an answer with a shorter delay from moving it back.
  void Finish(std::string errorMessage) {
    _isDone = true;
    _errorMessage = std::move(errorMessage);
    if (_delay > 0) _transfers->heldBack[_easy.get()] = Clock::SinceStart() + _delay;
    if (_errorMessage.empty()) _transfers->lastAnswer = std::max(_transfers->lastAnswer, Clock::WatchedTime() + _delay);
  }

  std::shared_ptr<Transfers> _transfers = CurrentTransfers();
  std::unique_ptr<CURL, FreeWith<curl_easy_cleanup>> _easy{curl_easy_init()};
  std::unique_ptr<curl_slist, FreeWith<curl_slist_free_all>> _headers;
  std::unique_ptr<curl_mime, FreeWith<curl_mime_free>> _form;
  char _problem[CURL_ERROR_SIZE] = "";
  std::string _url;
  // Needs _transfers and _url, so it must stay declared after both.
  double _delay = _transfers->delay ? _transfers->delay(_url) : 0;
  std::string _body;
  std::string _errorMessage;
  bool _isDone = false;
};

HttpRequest::HttpRequest(std::unique_ptr<Transfer> transfer) : _transfer(std::move(transfer)) { _transfer->Start(); }
// Defaulted here, where Transfer is a complete type, as the unique_ptr has to be able to destroy
// it.
HttpRequest::HttpRequest(HttpRequest&&) noexcept = default;
HttpRequest& HttpRequest::operator=(HttpRequest&&) noexcept = default;
HttpRequest::~HttpRequest() = default;

HttpRequest HttpRequest::Get(const std::string& url, const HttpHeaders& headers) {
  auto transfer = std::make_unique<Transfer>(url);
  transfer->SetHeaders(headers);
  return HttpRequest(std::move(transfer));
}

HttpRequest HttpRequest::Post(const std::string& url, const std::string& body, const HttpHeaders& headers) {
  auto transfer = std::make_unique<Transfer>(url);
  transfer->SetHeaders(headers);
  transfer->SetBody(body);
  return HttpRequest(std::move(transfer));
}

// Sets no headers of its own, so the library's multipart content type with its boundary stays in
// the request.
HttpRequest HttpRequest::PostForm(const std::string& url, const std::vector<HttpPart>& parts) {
  auto transfer = std::make_unique<Transfer>(url);
  transfer->SetForm(parts);
  return HttpRequest(std::move(transfer));
}

// Asks again after the Advance, which may have ended this very transfer.
bool HttpRequest::Done() {
  if (!_transfer->IsDone()) _transfer->Advance();
  return _transfer->IsDone();
}

bool HttpRequest::Error() const { return !_transfer->ErrorMessage().empty(); }
const std::string& HttpRequest::ErrorMessage() const { return _transfer->ErrorMessage(); }
int HttpRequest::Status() const { return _transfer->Status(); }
const std::string& HttpRequest::Body() const { return _transfer->Body(); }
std::optional<std::string> HttpRequest::Header(std::string_view name) const {
  return _transfer->Header(std::string(name));
}

// Compares the whole host, without its port, so a longer name that merely begins with localhost
// doesn't pass.
bool HttpRequest::IsOnThisMachine(const std::string& url) {
  const std::string host = PartOfUrl(url, CURLUPART_HOST);
  return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

// An answer that is merely held back has left underWay and doesn't count here;
// SlowLine::HoldsAnswer tells of those.
bool AwaitsAnswer() {
  const auto transfers = CurrentTransfers();
  transfers->Advance();
  return std::ranges::any_of(transfers->underWay,
                             [](const auto& each) { return each.second.url.find("/push/poll") == std::string::npos; });
}

// Negative while the latest answer is still held back, as its moment then lies ahead.
double SecondsSinceAnswer() { return Clock::WatchedTime() - CurrentTransfers()->lastAnswer; }

bool HasAnsweredSince(double moment) {
  const double answer = CurrentTransfers()->lastAnswer;
  return answer > moment && answer <= Clock::WatchedTime();
}

// Each transfer asks for its delay when it is made, so those already made keep theirs.
void SlowLine::Use(std::function<double(const std::string& url)> delay) {
  CurrentTransfers()->delay = std::move(delay);
}

bool SlowLine::HoldsAnswer() {
  const auto transfers = CurrentTransfers();
  return std::ranges::any_of(transfers->heldBack, [&](const auto& each) { return transfers->HoldsBack(each.first); });
}

// Doesn't read the messages of finished transfers; they stay queued until the next Advance.
bool HttpRequest::Wait(std::chrono::milliseconds longest) {
  CURLM* multi = CurrentTransfers()->multi.get();
  int running = 0;
  curl_multi_perform(multi, &running);
  if (running > 0) curl_multi_poll(multi, nullptr, 0, int(longest.count()), nullptr);
  return running > 0;
}

}  // namespace vexmo
