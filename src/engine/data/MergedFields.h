#pragma once

#include <algorithm>

#include "engine/data/Fields.h"

// A table also says how copies of a record that were changed on several devices become one. A member that says nothing
// is taken as a whole from the copy that changed it last.
namespace vexmo::merge {

enum class Kind { Later, Each, Higher, Sum, Further };
using Rank = Json (*)(const Json&);

template <size_t Length>
struct Name {
  char text[Length];
  constexpr Name(const char (&name)[Length]) { std::copy_n(name, Length, text); }
};
// Ranks a record by these members, the first of them first.
template <Name... Members>
Json By(const Json& record) {
  return Json::array({record.at(Members.text)...});
}

template <class Owner, class Member>
struct MergedField : Field<Owner, Member> {
  Kind kind = Kind::Later;
  Rank rank = nullptr;
};

// Its members or entries one by one. Those of a list are known by their value, records by their first member.
template <class Owner, class Member>
constexpr auto Each(const char* name, Member Owner::*member) {
  return MergedField<Owner, Member>{{name, member}, Kind::Each};
}
// The higher value, or the one of the higher rank; in a list or map for each place.
template <class Owner, class Member>
constexpr auto Higher(const char* name, Member Owner::*member, Rank rank = nullptr) {
  return MergedField<Owner, Member>{{name, member}, Kind::Higher, rank};
}
// What each device has added and taken adds up; in a list or map for each place.
template <class Owner, class Member>
constexpr auto Sum(const char* name, Member Owner::*member) {
  return MergedField<Owner, Member>{{name, member}, Kind::Sum};
}
// From the copy whose record has the higher rank, and the last change where both have the same.
template <class Owner, class Member>
constexpr auto Further(const char* name, Member Owner::*member, Rank rank) {
  return MergedField<Owner, Member>{{name, member}, Kind::Further, rank};
}

}  // namespace vexmo::merge
