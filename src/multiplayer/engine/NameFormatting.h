#pragma once

#include <string>
#include <string_view>

#include "engine/data/Fields.h"

namespace vexmo::multiplayer {

// How the names in a record's table become the keys of a dictionary payload. The keys of maps never change.
enum class NameFormatting { None, CamelCase, SnakeCase };

// A record chooses by `static constexpr GenericPayloadAttribute PayloadAttribute{NameFormatting::None};`, also for the
// records inside it.
struct GenericPayloadAttribute {
  NameFormatting nameFormatting = NameFormatting::CamelCase;
};

template <class T>
constexpr NameFormatting NameFormattingOf() {
  if constexpr (requires { T::PayloadAttribute; })
    return T::PayloadAttribute.nameFormatting;
  else
    return GenericPayloadAttribute().nameFormatting;
}

std::string FormatName(std::string_view name, NameFormatting formatting);  // "URLValue": "urlValue", "url_value"

// The JSON of a T with the keys of its records in another formatting.
template <class T>
Json ReformatKeys(const Json& json, NameFormatting from, NameFormatting to) {
  if constexpr (WritesJson<T> || ReadsJson<T>) {
    return json;
  } else if constexpr (Is<std::optional, T> || Is<SingleOrArray, T> || Is<std::shared_ptr, T>) {
    return ReformatKeys<std::remove_cvref_t<decltype(*std::declval<T>())>>(json, from, to);
  } else if constexpr (HasFields<T>) {
    if (!json.is_object()) return json;
    Json record = Json::object();
    ForEachField<T>([&](const auto& field) {
      using Member = std::remove_cvref_t<std::invoke_result_t<decltype(field.member), const T&>>;
      if (const Json* member = FindMember(json, FormatName(field.name, from)))
        record[FormatName(field.name, to)] = ReformatKeys<Member>(*member, from, to);
    });
    return record;
  } else if constexpr (Is<std::vector, T> || Is<std::set, T>) {
    if (!json.is_array()) return ReformatKeys<typename T::value_type>(json, from, to);
    Json items = json;
    for (Json& item : items) item = ReformatKeys<typename T::value_type>(item, from, to);
    return items;
  } else if constexpr (Is<std::map, T> || Is<std::unordered_map, T>) {
    if (!json.is_object()) return json;
    Json values = json;
    for (Json& value : values) value = ReformatKeys<typename T::mapped_type>(value, from, to);
    return values;
  } else {
    return json;
  }
}

}  // namespace vexmo::multiplayer
