#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/data/MergedFields.h"

namespace vexmo::account {

// When each member of a document was changed, in ticks of the server's clock, as "userData.wasOnboarded". Of what adds
// up also how much came from where, as "Progress.stars +1f3a90". Such numbers only grow, so two copies hold together
// the higher of each.
using Changes = std::map<std::string, int64_t>;

// What every document of the player's begins with.
struct VersionedState {
  int64_t lastUpdated = 0;              // UTC, in ticks
  int version = 0;                      // raised with every save; 0 is none
  std::optional<Changes> changed;       // older games don't keep them: then everything is as old as the last save
  bool hasPendingServerUpdate = false;  // until the server has all of it; forgotten with the process

  static constexpr auto Fields() {
    return FieldTable(Field("lastUpdated", &VersionedState::lastUpdated), Field("version", &VersionedState::version),
                      Field("changed", &VersionedState::changed));
  }
};

// What a table says of merging, for a member and what lies in it.
struct MergeRule {
  merge::Kind kind = merge::Kind::Later;
  merge::Rank rank = nullptr;
  std::string name;
  bool isRecord = false;
  std::vector<MergeRule> members;  // of a record; a list or map has one rule for all entries
};

template <class T>
MergeRule RuleOfEntry(merge::Kind kind, merge::Rank rank);

template <class T>
MergeRule RuleOf(merge::Kind kind = merge::Kind::Each, merge::Rank rank = nullptr) {
  using merge::Kind;
  MergeRule rule{kind, rank};
  if (kind == Kind::Later || kind == Kind::Further) return rule;
  if constexpr (Is<std::optional, T>) {
    return RuleOf<typename T::value_type>(kind, rank);
  } else if constexpr (Is<std::shared_ptr, T>) {
    return RuleOf<typename T::element_type>(kind, rank);
  } else if constexpr (HasFields<T>) {
    rule.isRecord = true;
    ForEachField<T>([&rule](const auto& field) {
      if constexpr (!std::is_member_function_pointer_v<decltype(field.member)>) {
        using Member = std::remove_cvref_t<decltype(std::declval<T&>().*field.member)>;
        MergeRule member;
        if constexpr (requires { field.kind; }) member = RuleOf<Member>(field.kind, field.rank);
        member.name = field.name;
        rule.members.push_back(std::move(member));
      }
    });
  } else if constexpr (Is<std::map, T>) {
    rule.members.push_back(RuleOfEntry<typename T::mapped_type>(kind, rank));
  } else if constexpr (Is<std::vector, T> || Is<std::set, T>) {
    rule.members.push_back(RuleOfEntry<typename T::value_type>(kind, rank));
  }
  return rule;
}

// A record in a list or map is one value, unless its own table says how to merge it.
template <class T>
MergeRule RuleOfEntry(merge::Kind kind, merge::Rank rank) {
  MergeRule rule = RuleOf<T>(kind, rank);
  const auto saysNothing = [](const MergeRule& member) { return member.kind == merge::Kind::Later; };
  return rule.isRecord && std::ranges::all_of(rule.members, saysNothing) ? MergeRule() : rule;
}

// A document as text, with what is known of its age.
struct Copy {
  const VersionedState& state;
  Json json;
};

// What a claim brings counts once, whichever devices make it. They have two weeks to tell each other.
std::string SourceOf(const std::string& claim, DateTime date);

// The changes of `now`, which has differed from `before` since `time`. What was added or taken came from `source`.
Changes NoteChanges(const MergeRule& rule, const Copy& before, const Copy& now, int64_t time,
                    const std::string& source);
// Gives the same for any number of copies, in whichever order they are merged, and however often.
Json MergeCopies(const MergeRule& rule, const Copy& one, const Copy& other);
bool HasSameMembers(const MergeRule& rule, const Json& one, const Json& other);

}  // namespace vexmo::account
