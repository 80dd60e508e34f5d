#include "connector/PersistedRequests.h"

#include <algorithm>

#include "connector/Transaction.h"
#include "engine/core/Numbers.h"
#include "services/core/CoreLogger.h"

namespace vexmo::connector {

namespace {
constexpr std::string_view Prefix = "request-";

template <class Call>
void PassOverUnreadable(const Call& read) {
  try {
    read();
  } catch (const std::exception& error) {
    services::CoreLogger::LogWarning(fmt::format("cannot read a stored request: {}", error.what()));
  }
}
}  // namespace

PersistedRequests::PersistedRequests(std::shared_ptr<IPersistence> store) : _store(std::move(store)) {
  if (!_store) return;
  for (const std::string& name : _store->Keys())
    if (const size_t start = name.rfind(Prefix); IPersistence::IsOfPlayer(name) && start != name.npos)
      _count = std::max(_count, ParseInteger<int64_t>(name.substr(start + Prefix.size())).value_or(0));
}

std::vector<PersistedRequests::Entry> PersistedRequests::Read(int64_t userId) {
  if (!_store) return {};
  AdoptFormerList(userId);
  std::vector<std::string> names = _store->Keys();
  const std::string start = IPersistence::OfPlayer(userId, Prefix);
  std::erase_if(names, [&](const std::string& name) { return !name.starts_with(start); });
  std::ranges::sort(names);
  std::vector<Entry> entries;
  for (std::string& name : names)
    PassOverUnreadable([&] {
      const auto text = _store->GetRaw(name);
      if (!text) return;
      auto request = FromText<RawRequest>(*text, name);
      request.data.Members();  // a text of their own
      entries.push_back({std::move(name), std::move(request)});
    });
  return entries;
}

// Earlier versions kept all of them in one file.
void PersistedRequests::AdoptFormerList(int64_t userId) {
  const std::string list = "persisted_requests2_" + std::to_string(userId);
  _store->Remove("persisted_requests_" + std::to_string(userId));
  const auto text = _store->GetRaw(list);
  if (!text) return;
  const Transaction together;
  PassOverUnreadable([&] {
    const Json stored = ParseJson(*text, list);
    for (const Json& each : stored.at("Requests"))
      PassOverUnreadable([&] {
        RawRequest request;
        FromJson(each, request);
        Add(userId, request);
      });
  });
  _store->Remove(list);
}

std::string PersistedRequests::Add(int64_t userId, const RawRequest& request) {
  if (!_store) return "";
  std::string name = IPersistence::OfPlayer(userId, fmt::format("{}{:012}", Prefix, ++_count));
  Replace(name, request);
  return name;
}

void PersistedRequests::Replace(const std::string& name, const RawRequest& request) {
  _store->PutRaw(name, std::string(IPersistence::ByteOrderMark) += ToText(request));
}

void PersistedRequests::Remove(const std::string& name) { _store->Remove(name); }

}  // namespace vexmo::connector
