#include "engine/data/Json.h"

#include <strings.h>

#include <ostream>
#include <vector>

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace vexmo {

namespace {
// An object keeps its order, so each new member is compared with all before it: the cost grows with the square.
constexpr size_t ComparisonsForAnyText = 10'000'000, ComparisonsPerByte = 16;

// Builds the value from the parser's events, and refuses what would overflow the stack or stall. An object is made
// when all its members are known: one that grows copies them, with all that lies below.
class Builder {
 public:
  Builder(std::string_view source, size_t deepest, size_t bytes)
      : _source(source), _deepest(deepest), _mostComparisons(ComparisonsForAnyText + ComparisonsPerByte * bytes) {}

  Json TakeResult() { return std::move(_values.front()); }

  bool null() { return Add(nullptr); }
  bool boolean(bool value) { return Add(value); }
  bool number_integer(Json::number_integer_t value) { return Add(value); }
  bool number_unsigned(Json::number_unsigned_t value) { return Add(value); }
  bool number_float(Json::number_float_t value, const std::string&) { return Add(value); }
  bool string(const std::string& value) { return Add(value); }
  bool binary(const Json::binary_t&) { Refuse("binary data"); }
  bool start_array(size_t) { return Open(); }
  bool start_object(size_t) { return Open(); }
  bool parse_error(size_t, const std::string&, const Json::exception& error) { Refuse(error.what()); }

  bool key(const std::string& name) {
    if ((_comparisons += _values.size() - _starts.back()) > _mostComparisons) Refuse("too many members in an object");
    _names.push_back(name);
    return true;
  }

  bool end_array() {
    const auto first = std::make_move_iterator(_values.begin() + ptrdiff_t(_starts.back()));
    return Close(Json::array_t(first, std::make_move_iterator(_values.end())));
  }

  bool end_object() {
    const size_t count = _values.size() - _starts.back(), firstName = _names.size() - count;
    Json object = Json::object();
    auto& members = object.get_ref<Json::object_t&>();
    members.reserve(count);
    for (size_t i = 0; i < count; ++i) members[_names[firstName + i]] = std::move(_values[_starts.back() + i]);
    _names.resize(firstName);
    return Close(std::move(object));
  }

 private:
  bool Add(Json value) {
    _values.push_back(std::move(value));
    return true;
  }
  bool Open() {
    if (_starts.size() >= _deepest) Refuse("too many levels");
    _starts.push_back(_values.size());
    return true;
  }
  bool Close(Json whole) {
    _values.resize(_starts.back());
    _starts.pop_back();
    return Add(std::move(whole));
  }
  [[noreturn]] void Refuse(std::string_view why) const {
    throw JsonError(std::string(_source).append(": ").append(why));
  }

  std::string_view _source;
  size_t _deepest, _mostComparisons, _comparisons = 0;
  std::vector<Json> _values;        // of all open levels, the innermost last
  std::vector<std::string> _names;  // likewise
  std::vector<size_t> _starts;      // where each open level's values begin
};
}  // namespace

Json ParseJson(std::string_view text, std::string_view source, int deepest) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.find_first_not_of(" \t\r\n") == text.npos) return nullptr;
  Builder builder(source, size_t(deepest), text.size());
  Json::sax_parse(text, &builder);
  return builder.TakeResult();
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
