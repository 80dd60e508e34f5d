/*
 * Turns text into Json and back, and finds members by name. simdjson parses the text, and Builder
 * copies its tree into Json while it watches depth and work. When simdjson refuses the text,
 * Json's own parser runs over it again for a message that tells the place. Errors from these steps
 * leave ParseJson as a JsonError with the source in front.
 */
#include "engine/data/Json.h"

#include <simdjson.h>
#include <strings.h>

#include <ostream>

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace vexmo {

namespace {

using simdjson::dom::element_type;

// An object keeps its order, so each new member is compared with all before it: the cost grows with the square.
constexpr size_t ComparisonsForAnyText = 10'000'000, ComparisonsPerByte = 16;

// Refuses what would overflow the stack or stall. Lists and objects are made as long as they will be: one that grows
// copies all that lies below.
class Builder {
 public:
  // One allowance serves all objects of a text. An object of n different members costs n(n-1)/2,
  // so 4000 members take 7998000.
  explicit Builder(size_t bytes) : _comparisonsLeft(ComparisonsForAnyText + ComparisonsPerByte * bytes) {}

  Json Build(const simdjson::dom::element& value, int levels) {
    switch (value.type()) {
      case element_type::ARRAY:
        return BuildList(value.get_array(), Below(levels));
      case element_type::OBJECT:
        return BuildObject(value.get_object(), Below(levels));
      case element_type::STRING:
        return std::string(value.get_string().value());
      case element_type::INT64:
        // Numbers from zero up become unsigned, as Json's own parser stores them.
        if (const int64_t number = value.get_int64(); number < 0) return number;
        return value.get_uint64().value();
      case element_type::UINT64:
        return value.get_uint64().value();
      case element_type::DOUBLE:
        return value.get_double().value();
      case element_type::BOOL:
        return value.get_bool().value();
      case element_type::NULL_VALUE:
        break;
    }
    return nullptr;
  }

 private:
  // With one level allowed, [1] passes and [[1]] throws; plain values need none.
  static int Below(int levels) {
    if (levels == 0) throw JsonError("too many levels");
    return levels - 1;
  }

  Json BuildList(const simdjson::dom::array& items, int levels) {
    Json::array_t list;
    list.reserve(items.size());
    for (const auto item : items) list.push_back(Build(item, levels));
    return list;
  }

  Json BuildObject(const simdjson::dom::object& members, int levels) {
    Json::object_t object;
    object.reserve(members.size());
    for (const auto [name, value] : members) {
      // Checked before the subtraction, since an unsigned number would wrap round.
      if (_comparisonsLeft < object.size()) throw JsonError("too many members in an object");
      _comparisonsLeft -= object.size();
      // A name that comes again replaces the value but keeps the first one's place.
      object[std::string(name)] = Build(value, levels);
    }
    return object;
  }

  size_t _comparisonsLeft;
};

// The fast parser doesn't tell where it stopped. This one does, and keeps nothing of the text.
[[noreturn]] void Complain(std::string_view text, simdjson::error_code error, int deepest) {
  // Json's parser throws its own error at the broken place, so the last line is reached only if it
  // accepts the text.
  std::ignore = Json::parse(text, [&](int levels, auto, const Json&) {
    if (levels > deepest) throw JsonError("too many levels");
    return false;
  });
  throw JsonError(simdjson::error_message(error));
}

}  // namespace

Json ParseJson(std::string_view text, std::string_view source, int deepest) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.find_first_not_of(" \t\r\n") == text.npos) return nullptr;
  try {
    // The element points into the parser's memory, so the parser has to live until Build has
    // copied everything.
    simdjson::dom::parser parser;
    simdjson::dom::element value;
    if (const auto error = parser.parse(text.data(), text.size()).get(value)) Complain(text, error, deepest);
    return Builder(text.size()).Build(value, deepest);
  } catch (const std::exception& error) {
    throw JsonError(std::string(source).append(": ").append(error.what()));
  }
}

// Bytes that aren't valid UTF-8 are written as the replacement character instead of causing an
// error.
std::string JsonText(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }
std::string IndentedJsonText(const Json& json) { return json.dump(2, ' ', false, Json::error_handler_t::replace); }

// The result points into the object, so changing the object may invalidate it. `next` stays as it
// was when nothing is found.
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
  // A second pass, so that an exact name wins over an earlier one that differs in case: asked for
  // "name", {"Name":1,"name":2} gives 2.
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
