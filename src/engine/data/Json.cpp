#include "engine/data/Json.h"

#include <strings.h>

#include <ostream>

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace vexmo {

namespace {
bool IsDeeperThan(std::string_view text, int deepest) {
  int depth = 0;
  bool isInText = false;
  for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
    const char c = text[i];
    if (c == '"')
      isInText = !isInText;
    else if (isInText)
      i += c == '\\';
    else
      depth += (c == '[' || c == '{') - (c == ']' || c == '}');
  }
  return depth > deepest;
}
}  // namespace

Json ParseJson(std::string_view text, std::string_view source, int deepest) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.find_first_not_of(" \t\r\n") == text.npos) return nullptr;
  if (IsDeeperThan(text, deepest)) throw JsonError(std::string(source) + ": too many levels");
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
