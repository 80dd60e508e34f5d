#include "account/state/Changes.h"

#include <algorithm>
#include <array>

namespace vexmo::account {

namespace {

using Members = std::map<std::string, Json>;

constexpr std::array OfTheCopy{"lastUpdated", "version", "changed", "userId"};
constexpr std::array MergedByMember{"gameSettings", "userData", "dailyQuestionProgresses", "CosmeticsPublicData",
                                    "LeagueProgresses"};

Members MembersOf(const Json& document) {
  Members members;
  for (const auto& [name, member] : document.items()) {
    if (std::ranges::count(OfTheCopy, name) > 0) continue;
    if (std::ranges::count(MergedByMember, name) == 0)
      members[name] = member;
    else
      for (const auto& [inner, value] : member.items()) members[name + '.' + inner] = value;
  }
  return members;
}

Changes TimesOf(const VersionedState& state, const Members& members) {
  if (state.changed) return *state.changed;
  Changes times;
  if (state.lastUpdated > 0)
    for (const auto& [name, member] : members) times[name] = state.lastUpdated;
  return times;
}

}  // namespace

Changes NoteChanges(const Copy& before, const Copy& now, int64_t time) {
  const Members former = MembersOf(before.json), members = MembersOf(now.json);
  Changes times = TimesOf(before.state, former);
  // Always later than the last change, or a clock that was set back would undo this one.
  const auto note = [&](const std::string& name) { times[name] = std::max(time, times[name] + 1); };
  for (const auto& [name, member] : members)
    if (const auto known = former.find(name); known == former.end() || known->second != member) note(name);
  for (const auto& [name, member] : former)
    if (!members.contains(name)) note(name);
  return times;
}

Json TakeLaterChanges(const Copy& local, const Copy& server) {
  const Members ours = MembersOf(local.json), theirs = MembersOf(server.json);
  Changes times = TimesOf(local.state, ours);
  Changes theirTimes = TimesOf(server.state, theirs);
  for (const auto& [name, member] : theirs) theirTimes.try_emplace(name, 0);

  Json merged = local.json;
  for (const auto& [name, time] : theirTimes) {
    int64_t& latest = times[name];
    if (latest > time) continue;
    latest = time;
    const size_t dot = name.find('.');
    Json& record = dot == name.npos ? merged : merged[name.substr(0, dot)];
    const std::string member = name.substr(dot + 1);
    if (const auto found = theirs.find(name); found != theirs.end())
      record[member] = found->second;
    else
      record.erase(member);
  }
  std::erase_if(times, [](const auto& each) { return each.second == 0; });
  merged["changed"] = ToJson(times);
  return merged;
}

bool HasSameMembers(const Json& one, const Json& other) { return MembersOf(one) == MembersOf(other); }

}  // namespace vexmo::account
