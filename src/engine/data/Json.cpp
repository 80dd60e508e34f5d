#include "engine/data/Json.h"

#include <strings.h>

#include <ostream>
#include <vector>

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace vexmo {

namespace {
// An object keeps its order, so each new member is compared with all before it: the cost grows with the square.
constexpr size_t ComparisonsForAnyText = 10'000'000, ComparisonsPerByte = 16;

// Why the text would overflow the stack or stall the parser; empty when it wouldn't.
std::string_view Excess(std::string_view text, size_t deepest) {
  const size_t mostComparisons = ComparisonsForAnyText + ComparisonsPerByte * text.size();
  std::vector<size_t> members{0};  // so far, of each open level
  size_t comparisons = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    switch (text[i]) {
      case '"':
        for (++i; i < text.size() && text[i] != '"'; ++i) i += text[i] == '\\';
        break;
      case '[':
      case '{':
        if (members.size() > deepest) return "too many levels";
        members.push_back(0);
        break;
      case ']':
      case '}':
        if (members.size() > 1) members.pop_back();
        break;
      case ':':
        if ((comparisons += members.back()++) > mostComparisons) return "too many members in an object";
    }
  }
  return {};
}
}  // namespace

Json ParseJson(std::string_view text, std::string_view source, int deepest) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.find_first_not_of(" \t\r\n") == text.npos) return nullptr;
  if (const auto excess = Excess(text, deepest); !excess.empty())
    throw JsonError(std::string(source).append(": ").append(excess));
  try {
    return Json::parse(text);
  } catch (const Json::exception& error) {
    throw JsonError(std::string(source) + ": " + error.what());
  }
}

std::string JsonText(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }
std::string IndentedJsonText(const Json& json) { return json.dump(2, ' ', false, Json::error_handler_t::replace); }

const Json* FindMember(const Json& object, std::string_view name, size_t& next) {
  if (!object.is_object()) return nullptr;
  const auto& all = object.get_ref<const Json::object_t&>();
  const auto members = all.begin();
  const auto take = [&](size_t index) {
    next = index + 1;
    return &members[index].second;
  };
  if (next < all.size() && members[next].first == name) return take(next);
  for (size_t i = 0; i < all.size(); ++i)
    if (members[i].first == name) return take(i);
  for (size_t i = 0; i < all.size(); ++i)
    if (const auto& key = members[i].first;
        key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0)
      return take(i);
  return nullptr;
}

const Json* FindMember(const Json& object, std::string_view name) {
  size_t next = 0;
  return FindMember(object, name, next);
}

}  // namespace vexmo

void nlohmann::PrintTo(const ordered_json& json, std::ostream* output) { *output << vexmo::JsonText(json); }
