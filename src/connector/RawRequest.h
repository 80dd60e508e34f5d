#pragma once

#include <string>

#include "connector/Request.h"

namespace vexmo::connector {

// A request's members, which are stored as JSON inside a text.
class RequestData {
 public:
  RequestData() = default;
  explicit RequestData(Json members) : _members(std::move(members)) {}

  const std::string& Text() const;
  const Json& Members() const;
  template <class T>
  T Get(std::string_view name) const {
    T value{};
    if (const Json* member = FindMember(Members(), name)) FromJson(*member, value);
    return value;
  }
  void Set(const std::string& name, Json value);

  friend void ReadJson(const Json& json, RequestData& data) { data._text = json.get<std::string>(); }
  friend void WriteJson(Json& json, const RequestData& data) { json = data.Text(); }

 private:
  // Each is worked out from the other when it is missing.
  mutable Json _members;
  mutable std::string _text;
};

// A request as it waits in its queue and on the device.
struct RawRequest {
  std::string queueId;
  std::string uri;
  bool persisted = false;
  std::string description;
  bool requiresLogin = true;
  bool limitedRetries = false;
  int retryLimit = 3;
  int retries = 0;
  bool allowDuplicate = true;
  RequestData data;

  RawRequest() = default;
  RawRequest(const APIAttribute& attribute, Json members);

  // Made once and sent with every attempt, so that the server does nothing twice.
  std::string Id() const { return data.Get<std::string>("requestId"); }
  // Whether the two differ in nothing but what is written when they are sent.
  bool AsksTheSameAs(const RawRequest& other) const;

  static constexpr auto Fields() {
    using R = RawRequest;
    return FieldTable(Field("QueueId", &R::queueId), Field("URI", &R::uri), Field("Persisted", &R::persisted),
                      Field("Description", &R::description), Field("RequiresLogin", &R::requiresLogin),
                      Field("LimitedRetries", &R::limitedRetries), Field("RetryLimit", &R::retryLimit),
                      Field("Retries", &R::retries), Field("AllowDuplicate", &R::allowDuplicate),
                      Field("Json", &R::data));
  }
};

}  // namespace vexmo::connector
