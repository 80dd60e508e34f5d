#include "connector/RawRequest.h"

namespace vexmo::connector {

const std::string& RequestData::Text() const {
  if (_text.empty()) _text = JsonText(_members);
  return _text;
}

const Json& RequestData::Members() const {
  if (_members.is_null()) _members = ParseJson(_text, "a stored request");
  return _members;
}

void RequestData::Set(const std::string& name, Json value) {
  Members();
  _members[name] = std::move(value);
  _text.clear();
}

RawRequest::RawRequest(const APIAttribute& attribute, Json members)
    : queueId(attribute.queueId),
      uri(attribute.uri),
      persisted(attribute.persisted),
      description(attribute.description),
      requiresLogin(attribute.requiresLogin),
      allowDuplicate(attribute.allowDuplicate),
      data(std::move(members)) {}

bool RawRequest::AsksTheSameAs(const RawRequest& other) const {
  const auto question = [](const RawRequest& request) {
    Json members = request.data.Members();
    for (const char* name :
         {"userId", "session", "ticket", "timestamp", "localTimestamp", "localTimeZone", "requestId"})
      members.erase(name);
    return members;
  };
  return uri == other.uri && question(*this) == question(other);
}

}  // namespace vexmo::connector
