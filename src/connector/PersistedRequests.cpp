#include "connector/PersistedRequests.h"

#include <algorithm>

#include "services/core/CoreLogger.h"

namespace vexmo::connector {

using services::CoreLogger;

namespace {
std::string KeyOf(int64_t userId) { return "persisted_requests2_" + std::to_string(userId); }
std::string FormerKeyOf(int64_t userId) { return "persisted_requests_" + std::to_string(userId); }
}  // namespace

std::vector<RawRequest> PersistedRequests::Read(int64_t userId) {
  if (!_store) return {};
  if (std::exchange(_userId, userId) != userId) _text.clear();
  _entries.clear();
  _store->Remove(FormerKeyOf(userId));
  std::vector<RawRequest> requests;
  const auto text = _text.empty() ? _store->GetRaw(KeyOf(userId)) : _text;  // the last write may have failed
  if (!text) return requests;
  const auto guarded = [](const auto& read) {
    try {
      read();
    } catch (const std::exception& error) {
      CoreLogger::LogWarning(fmt::format("cannot read a stored request: {}", error.what()));
    }
  };
  guarded([&] {
    const Json stored = ParseJson(*text, KeyOf(userId));
    for (const Json& each : stored.at("Requests"))
      guarded([&] {
        RawRequest request;
        FromJson(each, request);
        _entries.push_back({request.Id(), JsonText(each)});
        requests.push_back(std::move(request));
      });
  });
  return requests;
}

void PersistedRequests::Put(int64_t userId, const RawRequest& request) {
  if (!_store) return;
  if (_userId != userId) Read(userId);
  Entry entry{request.Id(), ToText(request)};
  const auto known =
      std::find_if(_entries.begin(), _entries.end(), [&](const Entry& each) { return each.id == entry.id; });
  known == _entries.end() ? _entries.push_back(std::move(entry)) : void(*known = std::move(entry));
  Save();
}

void PersistedRequests::Remove(int64_t userId, const std::string& id) {
  if (_userId != userId) Read(userId);
  if (std::erase_if(_entries, [&](const Entry& each) { return each.id == id; }) > 0) Save();
}

void PersistedRequests::Save() {
  _text.assign(IPersistence::ByteOrderMark).append(R"({"Requests":[)");
  for (const Entry& entry : _entries) _text.append(&entry == &_entries.front() ? "" : ",").append(entry.text);
  _text.append("]}");
  _store->PutRaw(KeyOf(_userId), _text);
}

}  // namespace vexmo::connector
