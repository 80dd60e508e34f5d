#include "connector/RawRequest.h"

#include <algorithm>
#include <array>
#include <ranges>

namespace vexmo::connector {

namespace {
bool IsWrittenByTheQueue(std::string_view member) {
  constexpr std::array<std::string_view, 7> names = {"version",        "session",       "ticket",   "timestamp",
                                                     "localTimestamp", "localTimeZone", "requestId"};
  return std::ranges::find(names, member) != names.end();
}
}  // namespace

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
  // Backwards, since a request's own members stand last.
  const auto question = [](const RawRequest& request) {
    return request.data.Members().get_ref<const Json::object_t&>() | std::views::reverse |
           std::views::filter([](const auto& member) { return !IsWrittenByTheQueue(member.first); });
  };
  return uri == other.uri && std::ranges::equal(question(*this), question(other));
}

}  // namespace vexmo::connector
