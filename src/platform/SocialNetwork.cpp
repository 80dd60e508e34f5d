/*
 * Plays the social network over HTTP. Connect sets the base address, Initialise loads the stored
 * person, LogIn trades that person's key for an access token, and Graph sends the token with its
 * query. LogIn and Graph both go through Post, so Connect has to come before them, and Initialise
 * before LogIn.
 */
#include "platform/SocialNetwork.h"

#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/net/HttpRequest.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {

constexpr std::string_view FileName = "social-network.json";

struct Person {
  std::string key, accessToken;

  static constexpr auto Fields() {
    return FieldTable(Field("key", &Person::key), Field("accessToken", &Person::accessToken));
  }
};

class LocalNetwork : public SocialNetwork {
 public:
  void Connect(const std::string& serverUrl) override {
    // Keeps what stands before the first slash after "//" and adds "/network"; a path behind the
    // host is dropped.
    _url = serverUrl.substr(0, serverUrl.find('/', serverUrl.find("//") + 2)) + "/network";
  }
  bool IsInitialised() const override { return _person.has_value(); }
  void Initialise(Action<> onComplete) override {
    _person = Recall<Person>(FileName);
    onComplete();
  }

  std::string AccessToken() const override { return _person ? _person->accessToken : ""; }

  Promise<Result> LogIn(const std::vector<std::string>&) override {
    if (!_person) return Promise<Result>::Resolved({.error = "not initialised"});
    // A person without a key gets one of 32 hex digits. It reaches the file only together with the
    // token, after a login that worked.
    if (_person->key.empty()) _person->key = ToHex(Random::SecureBytes(16));
    return Post("/login", "key=" + EscapeUrl(_person->key)).Then(this, [this](const Result& result) {
      if (result.error.empty()) SetAccessToken(FromText<Person>(result.raw).accessToken);
    });
  }

  void LogOut() override { SetAccessToken(""); }

  Promise<Result> Graph(const std::string& query) override {
    return Post(query, "accessToken=" + EscapeUrl(AccessToken()));
  }

 private:
  // Stores the whole person. LogOut empties only the token, so the next login sends the same key.
  void SetAccessToken(const std::string& token) {
    if (!_person) return;
    _person->accessToken = token;
    Remember(FileName, *_person);
  }

  Promise<Result> Post(const std::string& path, const std::string& form) {
    const Promise<Result> answer;
    auto request = HttpRequest::Post(_url + path, form, {{"Content-Type", "application/x-www-form-urlencoded"}});
    Routines::Start(Await(std::move(request), answer), this, "SocialNetwork");
    return answer;
  }

  // Takes both by value: the routine goes on after Post has returned, when references to its
  // locals would dangle.
  static Routine Await(HttpRequest request, Promise<Result> answer) {
    while (!request.Done()) co_await NextFrame();
    if (request.Error())
      answer.Resolve({.error = request.ErrorMessage()});
    else
      answer.Resolve({request.Body(), request.Status() == 200 ? "" : fmt::format("HTTP status {}", request.Status())});
  }

  std::string _url;
  std::optional<Person> _person;
};

}  // namespace

std::unique_ptr<SocialNetwork> SocialNetwork::Make() { return std::make_unique<LocalNetwork>(); }

}  // namespace vexmo::platform
