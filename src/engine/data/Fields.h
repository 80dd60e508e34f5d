#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/Enumeration.h"
#include "engine/data/Json.h"

namespace vexmo {

// One member of a type: its name in JSON and view files, and where it lies. A type lists its members in a static
// Fields(), which reads and writes records, wires components and copies them. A member function stands for a value that
// is worked out: it is sent, never read.
template <class Owner, class Member>
struct Field {
  std::string_view name;
  Member Owner::*member;
  bool isOptional = false;           // a reference that may stay empty
  bool isWriteOnly = false;          // sent, never read
  bool isReadOnly = false;           // read, never sent
  std::string_view formerName = {};  // still read, never written
};
template <class Owner, class Member>
Field(const char*, Member Owner::*) -> Field<Owner, Member>;

template <class Owner, class Member>
constexpr auto Optional(const char* name, Member Owner::*member) {
  return Field<Owner, Member>{name, member, true};
}
template <class Owner, class Member>
constexpr auto WriteOnly(const char* name, Member Owner::*member) {
  return Field<Owner, Member>{name, member, false, true};
}
template <class Owner, class Member>
constexpr auto ReadOnly(const char* name, Member Owner::*member) {
  return Field<Owner, Member>{name, member, false, false, true};
}
template <class Owner, class Member>
constexpr auto Renamed(const char* name, const char* formerName, Member Owner::*member) {
  return Field<Owner, Member>{name, member, false, false, false, formerName};
}

// A table is a function that hands each field to a visitor. Tuples would do, at ten times the time to compile.
template <class... Members>
constexpr auto FieldTable(Members... fields) {
  return [=]([[maybe_unused]] auto& visit) { (visit(fields), ...); };
}
template <class... Bases, class... Members>
constexpr auto ExtendFields(Members... fields) {
  return [=](auto& visit) {
    (Bases::Fields()(visit), ...);
    (visit(fields), ...);
  };
}

template <class T>
concept HasFields = requires { T::Fields(); };

template <class T, class Visit>
void ForEachField(Visit visit) {
  T::Fields()(visit);
}

template <template <class...> class Template, class T>
constexpr bool Is = false;
template <template <class...> class Template, class... Args>
constexpr bool Is<Template, Template<Args...>> = true;

// A type with its own form in JSON has free functions ReadJson and WriteJson beside it.
template <class T>
concept ReadsJson = requires(const Json& json, T& value) { ReadJson(json, value); };
template <class T>
concept WritesJson = requires(Json& json, const T& value) { WriteJson(json, value); };

// Wire and stored lists that may stand as a bare element. Null is no list, which differs from an empty one.
template <class T>
struct SingleOrArray : std::optional<std::vector<T>> {
  using std::optional<std::vector<T>>::optional;

  // For a walk through them: no list has no items.
  const std::vector<T>& Items() const& {
    static const std::vector<T> none;
    return this->has_value() ? **this : none;
  }
  std::vector<T> Items() && { return std::move(*this).value_or(std::vector<T>()); }
};

namespace fields {
[[noreturn]] void Refuse(const Json& json, std::string_view expected);
bool IsName(const Json& json);  // a text, but not that of a number, as the keys of a map are
bool ToBool(const Json& json);
std::string ToText(const Json& json);
int64_t ToInteger(const Json& json);
double ToReal(const Json& json);
double Widen(float value);  // to the double with its digits: 0.1, not 0.10000000149
[[noreturn]] void RefuseMember(std::string_view name, const JsonError& inside);

template <class Integer>
Integer Narrow(const Json& json) {
  const int64_t value = ToInteger(json);
  if (!std::in_range<Integer>(value)) Refuse(json, "a whole number that isn't out of range");
  return static_cast<Integer>(value);
}
}  // namespace fields

// An absent member keeps its default, a null one is cleared. Numbers and texts are taken for one another where the
// value is plain; everything else of the wrong kind throws a JsonError that names the way to it.
template <class T>
void FromJson(const Json& json, T& value) {
  if constexpr (ReadsJson<T>) {
    ReadJson(json, value);
  } else if constexpr (std::is_same_v<T, Json>) {
    value = json;
  } else if constexpr (Is<std::optional, T>) {
    value.reset();
    if (!json.is_null()) FromJson(json, value.emplace());
  } else if constexpr (Is<std::shared_ptr, T>) {
    using Target = typename T::element_type;
    value.reset();
    if (json.is_null()) return;
    auto target = std::make_shared<std::remove_const_t<Target>>();
    FromJson(json, *target);
    value = std::move(target);
  } else if constexpr (Is<SingleOrArray, T>) {
    value.reset();
    if (json.is_null()) return;
    value.emplace();
    if (json.is_array())
      for (const Json& item : json) FromJson(item, value->emplace_back());
    else
      FromJson(json, value->emplace_back());
  } else if (json.is_null()) {
    value = T{};
  } else if constexpr (HasFields<T>) {
    if (!json.is_object()) fields::Refuse(json, "an object");
    size_t next = 0;
    ForEachField<T>([&](const auto& field) {
      if constexpr (!std::is_member_function_pointer_v<decltype(field.member)>) {
        if (field.isWriteOnly) return;
        const Json* found = FindMember(json, field.name, next);
        if (!found && !field.formerName.empty()) found = FindMember(json, field.formerName);
        if (!found) return;
        try {
          FromJson(*found, value.*field.member);
        } catch (const JsonError& error) {
          fields::RefuseMember(field.name, error);
        }
      }
    });
  } else if constexpr (Is<std::vector, T> || Is<std::set, T>) {
    value.clear();
    if (!json.is_array()) fields::Refuse(json, "a list");
    for (const Json& item : json) {
      typename T::value_type element{};
      FromJson(item, element);
      value.insert(value.end(), std::move(element));
    }
  } else if constexpr (Is<std::map, T> || Is<std::unordered_map, T>) {
    value.clear();
    if (!json.is_object()) fields::Refuse(json, "an object");
    for (const auto& [key, item] : json.items()) {
      typename T::key_type name{};
      FromJson(Json(key), name);
      FromJson(item, value[name]);
    }
  } else if constexpr (std::is_same_v<T, bool>) {
    value = fields::ToBool(json);
  } else if constexpr (std::is_integral_v<T>) {
    value = fields::Narrow<T>(json);
  } else if constexpr (std::is_enum_v<T>) {
    if constexpr (HasEnumerators<T>)
      if (fields::IsName(json)) {
        const auto named = FromName<T>(json.template get_ref<const std::string&>());
        if (!named) fields::Refuse(json, "one of the names of this setting");
        value = *named;
        return;
      }
    value = static_cast<T>(fields::Narrow<std::underlying_type_t<T>>(json));
  } else if constexpr (std::is_floating_point_v<T>) {
    value = static_cast<T>(fields::ToReal(json));
  } else {
    static_assert(std::is_same_v<T, std::string>, "give the type Fields() or ReadJson and WriteJson");
    value = fields::ToText(json);
  }
}

// Members in the order of the table; a later field of the same name takes the place of the earlier one, so that a
// request's own member wins over the common one.
template <class T>
Json ToJson(const T& value) {
  if constexpr (WritesJson<T>) {
    Json json;
    WriteJson(json, value);
    return json;
  } else if constexpr (std::is_same_v<T, Json>) {
    return value;
  } else if constexpr (Is<std::optional, T> || Is<std::shared_ptr, T>) {
    return value ? ToJson(*value) : Json(nullptr);
  } else if constexpr (Is<SingleOrArray, T>) {
    return value ? ToJson(*value) : Json(nullptr);
  } else if constexpr (HasFields<T>) {
    Json json = Json::object();
    ForEachField<T>([&](const auto& field) {
      if (!field.isReadOnly) json[std::string(field.name)] = ToJson(std::invoke(field.member, value));
    });
    return json;
  } else if constexpr (Is<std::vector, T> || Is<std::set, T>) {
    Json json = Json::array();
    for (const auto& item : value) json.push_back(ToJson(static_cast<const typename T::value_type&>(item)));
    return json;
  } else if constexpr (Is<std::map, T> || Is<std::unordered_map, T>) {
    Json json = Json::object();
    for (const auto& [key, item] : value) json[fields::ToText(ToJson(key))] = ToJson(item);
    return json;
  } else if constexpr (std::is_enum_v<T>) {
    return Json(static_cast<int64_t>(value));
  } else if constexpr (std::is_same_v<T, float>) {
    return Json(fields::Widen(value));
  } else {
    return Json(value);
  }
}

template <class T>
T FromText(std::string_view text, std::string_view source = "JSON") {
  T value{};
  FromJson(ParseJson(text, source), value);
  return value;
}
template <class T>
std::string ToText(const T& value) {
  return JsonText(ToJson(value));
}

}  // namespace vexmo
