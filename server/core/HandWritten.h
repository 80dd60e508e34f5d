#pragma once

#include "engine/data/Fields.h"

namespace vexmo::server {

// Throws a JsonError that names the first member of `written` that `known`, the same record as JSON, doesn't have.
void RefuseUnknownMembers(const Json& written, const Json& known);
// The element is known by its first member, which is mostly its id.
[[noreturn]] void RefuseElement(const Json& element, const JsonError& inside);
[[noreturn]] void RefuseFile(const std::string& file, const JsonError& inside);

template <class T>
void FromHand(const Json& json, T& value) {
  if constexpr (Is<std::vector, T>) {
    if (!json.is_array()) fields::Refuse(json, "a list");
    for (const Json& element : json) {
      try {
        FromHand(element, value.emplace_back());
      } catch (const JsonError& error) {
        RefuseElement(element, error);
      }
    }
  } else {
    FromJson(json, value);
    RefuseUnknownMembers(json, ToJson(value));
  }
}

// For the files that people write: a misspelt member is an error too, and every error names the file and the way there.
template <class T>
T FromHand(std::string_view text, const std::string& file) {
  const Json json = ParseJson(text, file);
  T value{};
  try {
    FromHand(json, value);
  } catch (const JsonError& error) {
    RefuseFile(file, error);
  }
  return value;
}

}  // namespace vexmo::server
