/*
 * Makes a random change in a value of nearly any type, for tests that merge documents.
 * MakeInMember picks a field and passes it on with its merge kind; Make then goes down through
 * records, maps and lists until it reaches something plain to alter. The choices come from Random,
 * so the same seed repeats the same changes.
 */
#pragma once

#include "engine/core/Random.h"
#include "engine/data/MergedFields.h"

namespace vexmo::account {

// Changes something in a record, whatever members it has, as a game may: what has a key keeps it, and lists whose
// places count only grow.
struct RandomChange {
  static std::string Text() { return std::string(1, char('a' + Random::Whole(3))); }

  template <class T>
  static void Make(T& value, merge::Kind kind = merge::Kind::Each) {
    using merge::Kind;
    if constexpr (Is<std::optional, T>) {
      Make(value ? *value : value.emplace(), kind);
    } else if constexpr (Is<std::shared_ptr, T>) {
      // Copies of a document share what the pointer holds; changed in place, it would change in
      // them as well.
      value = std::make_shared<typename T::element_type>(*value);
      Make(*value, kind);
    } else if constexpr (HasFields<T>) {
      MakeInMember(value, 0);
    } else if constexpr (Is<std::map, T>) {
      typename T::key_type key{};
      FromJson(Json(Random::Whole(3)), key);
      // With another kind an entry is never erased, only changed.
      if (kind == Kind::Each && value.contains(key) && Random::Whole(3) == 0)
        value.erase(key);
      else
        Make(value[key], kind);
    } else if constexpr (Is<std::set, T>) {
      if (const std::string text = Text(); value.erase(text) == 0) value.insert(text);
    } else if constexpr (Is<std::vector, T>) {
      kind == Kind::Each ? MakeInEntries(value) : MakeAtPlace(value, kind);
    } else if constexpr (std::is_same_v<T, bool>) {
      value = !value;
    } else if constexpr (std::is_arithmetic_v<T>) {
      // A sum moves by -3 to 3; other numbers grow by 0 to 3 and never shrink.
      value += T(Random::Whole(kind == Kind::Sum ? 7 : 4)) - (kind == Kind::Sum ? 3 : 0);
    } else {
      value = Text();
    }
  }

  // In one of its members from the `first` on: a document's own ones come before, and the key of an entry.
  template <class T>
  static void MakeInMember(T& record, int first) {
    int count = 0, index = 0;
    ForEachField<T>([&](const auto&) { ++count; });
    // With 10 fields and `first` 3 this gives 3 to 9.
    const int chosen = first + Random::Whole(count - first);
    ForEachField<T>([&](const auto& field) {
      if constexpr (!std::is_member_function_pointer_v<decltype(field.member)>) {
        merge::Kind kind = merge::Kind::Later;
        if constexpr (requires { field.kind; }) kind = field.kind;
        if (index == chosen) Make(record.*field.member, kind);
      }
      // Member functions are counted too, to stay in step with `count`; when one is chosen,
      // nothing changes.
      ++index;
    });
  }

 private:
  template <class T>
  static void MakeAtPlace(std::vector<T>& list, merge::Kind kind) {
    if (list.size() < 3) list.emplace_back();
    Make(list[size_t(Random::Whole(int(list.size())))], kind);
  }

  template <class T>
  static void MakeInEntries(std::vector<T>& list) {
    // Only three keys, so that devices often meet at the same entry.
    const Json key = Random::Whole(3);
    const auto keyOf = [](const T& entry) {
      const Json json = ToJson(entry);
      return fields::ToText(json.is_object() ? json.front() : json);
    };
    const auto known = std::ranges::find(list, fields::ToText(key), keyOf);
    if (known != list.end()) {
      if (Random::Whole(3) == 0) return void(list.erase(known));
      // Starts at 1, since member 0 is the key.
      if constexpr (HasFields<T>) MakeInMember(*known, 1);
      return;
    }
    if constexpr (HasFields<T>) {
      const auto table = ToJson(T());
      FromJson(Json{{table.begin().key(), key}}, list.emplace_back());
    } else {
      FromJson(key, list.emplace_back());
    }
  }
};

}  // namespace vexmo::account
