#pragma once

#include <iosfwd>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

extern template class nlohmann::basic_json<nlohmann::ordered_map>;  // compiled once, in Json.cpp

namespace vexmo {

using Json = nlohmann::ordered_json;  // keeps the order in which members were written

struct JsonError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// The parser and the writer are compiled in one file only, so nobody calls Json's own.
// A byte-order mark is passed over, empty text is null; the error names the source. Copying JSON takes stack for every
// level, so that a few thousand brackets in another player's text would end the game: deeper than `deepest` is an
// error.
Json ParseJson(std::string_view text, std::string_view source = "JSON", int deepest = 256);
std::string JsonText(const Json& json);
std::string IndentedJsonText(const Json& json);

// Exactly this name, else the first that differs in case alone. None when absent. `next` is where to look first, since
// members mostly come in the order in which they are asked for; it moves on behind the one found.
const Json* FindMember(const Json& object, std::string_view name, size_t& next);
const Json* FindMember(const Json& object, std::string_view name);

}  // namespace vexmo

namespace nlohmann {
// What a failed test shows a value with; else each file of tests would compile a writer of its own.
void PrintTo(const ordered_json& json, std::ostream* output);
}  // namespace nlohmann
