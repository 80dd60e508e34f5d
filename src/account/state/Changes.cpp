#include "account/state/Changes.h"

#include <algorithm>
#include <array>

#include "engine/core/Numbers.h"
#include "engine/core/TimeSpan.h"

namespace vexmo::account {

namespace {

using merge::Kind;

// What stands behind a name: how much came from a source, or went there, and when an entry was removed.
constexpr const char *Added = " +", *Taken = " -", *Removed = " removed";
constexpr char Dated = '@';  // behind a source that is remembered for a while: its day
constexpr int64_t Memory = 14 * TimeSpan::TicksPerDay;
constexpr int64_t MemoryOfRemovals = 180 * TimeSpan::TicksPerDay;  // a device may lie in a drawer for long
// These lose entries every day. What an old device brings back of them is harmless, and goes again with the next ones.
constexpr std::array Fleeting{"PartyRoomsClaimed.", "classicMode.DismissedRooms."};

bool IsOfTheCopy(const std::string& name) {
  constexpr std::array names{"lastUpdated", "version", "changed", "userId"};
  return std::ranges::count(names, name) > 0;
}

int64_t Find(const Changes& changes, const std::string& name) {
  const auto found = changes.find(name);
  return found == changes.end() ? 0 : found->second;
}

// Also with all that it lies in, which an older copy has noted as one.
int64_t TimeOf(const Changes& changes, std::string path) {
  int64_t latest = Find(changes, "");
  while (!path.empty()) {
    latest = std::max(latest, Find(changes, path));
    const size_t dot = path.rfind('.');
    path.resize(dot == path.npos ? 0 : dot);
  }
  return latest;
}

int64_t SumOf(const Changes& changes, const std::string& path) {
  int64_t sum = 0;
  for (const char* way : {Added, Taken})
    for (auto each = changes.lower_bound(path + way); each != changes.end() && each->first.starts_with(path + way);
         ++each)
      sum += way == Added ? each->second : -each->second;
  return sum;
}

int64_t Number(const Json& json) { return json.is_null() ? 0 : json.get<int64_t>(); }

// What a value in a list is known by: a record by its first member.
std::string KeyOf(const Json& value) {
  if (value.is_object()) return value.empty() ? "" : KeyOf(value.front());
  return value.is_string() ? value.get<std::string>() : JsonText(value);
}

using Entries = std::map<std::string, const Json*>;  // by key

Entries EntriesOf(const Json& container, Kind kind) {
  Entries entries;
  if (container.is_object())
    for (const auto& [name, value] : container.items()) entries[name] = &value;
  else
    for (size_t place = 0; place < container.size(); ++place)
      entries[kind == Kind::Each ? KeyOf(container[place]) : fmt::format("{:04}", place)] = &container[place];
  return entries;
}

const Json& Nothing() {
  static const Json nothing;
  return nothing;
}

const Json& Member(const Json& record, const std::string& name) {
  const auto found = record.is_object() ? record.find(name) : record.end();
  return found == record.end() ? Nothing() : *found;
}

struct Place {
  const MergeRule& rule;
  const std::string path;
  const Json& ours;  // the records that the value lies in
  const Json& theirs;
};

// Leads two copies of a document through its table, down to each value that counts as one.
class Walk {
 public:
  virtual ~Walk() = default;

  Json Through(const Json& ours, const Json& theirs, const Place& place) {
    const auto& [rule, path, ourRecord, theirRecord] = place;
    if (rule.members.empty()) return Decide(ours, theirs, place);
    if (ours.is_null() && theirs.is_null()) return {};
    return rule.isRecord ? ThroughRecord(ours, theirs, rule, path.empty() ? "" : path + '.')
                         : ThroughEntries(ours, theirs, rule, path + '.');
  }

 private:
  virtual Json Decide(const Json& ours, const Json& theirs, const Place& place) = 0;
  // False when the entry isn't there any more. It takes away the one that doesn't count; one may be missing before.
  virtual bool Enter(const std::string& path, const Json*& ours, const Json*& theirs) = 0;

  Json ThroughRecord(const Json& ours, const Json& theirs, const MergeRule& rule, const std::string& prefix) {
    Json record = Json::object();
    for (const MergeRule& member : rule.members)
      if (!prefix.empty() || !IsOfTheCopy(member.name))
        record[member.name] = Through(Member(ours, member.name), Member(theirs, member.name),
                                      {member, prefix + member.name, ours, theirs});
    return record;
  }

  Json ThroughEntries(const Json& ours, const Json& theirs, const MergeRule& rule, const std::string& prefix) {
    const bool isList = ours.is_array() || theirs.is_array();
    const MergeRule& each = rule.members.front();
    Json container = isList ? Json::array() : Json::object();
    const Entries here = EntriesOf(ours, rule.kind), there = EntriesOf(theirs, rule.kind);
    Entries all = here;
    all.insert(there.begin(), there.end());
    for (const auto& [key, value] : all) {
      const Json* one = here.contains(key) ? here.at(key) : nullptr;
      const Json* other = there.contains(key) ? there.at(key) : nullptr;
      if (!Enter(prefix + key, one, other)) continue;
      const bool isItsKey = isList && rule.kind == Kind::Each && !value->is_object();
      Json merged =
          isItsKey ? *value
                   : Through(one ? *one : Nothing(), other ? *other : Nothing(), {each, prefix + key, ours, theirs});
      isList ? container.push_back(std::move(merged)) : void(container[key] = std::move(merged));
    }
    return container;
  }
};

// From the document before a change to the one after it.
class Noting : public Walk {
 public:
  Noting(Changes& changes, int64_t time, const std::string& source) : _changes(changes), _time(time), _source(source) {}

 private:
  // Always later than the last change, or a clock that was set back would undo this one.
  void Note(const std::string& name, int64_t last) { _changes[name] = std::max(_time, last + 1); }

  bool Enter(const std::string& path, const Json*& before, const Json*& now) override {
    const int64_t last = std::max(TimeOf(_changes, path), Find(_changes, path + Removed));
    if (!now) Note(path + Removed, last);
    if (!before && _changes.contains(path + Removed)) Note(path, last);
    return now;
  }

  Json Decide(const Json& before, const Json& now, const Place& place) override {
    const auto& [rule, path, formerRecord, record] = place;
    if (before == now || rule.kind == Kind::Higher) return {};
    if (rule.kind != Kind::Sum) {
      Note(path, TimeOf(_changes, path));
    } else {
      const int64_t more = Number(now) - Number(before);
      _changes[path + (more > 0 ? Added : Taken) + _source] += std::abs(more);
    }
    return {};
  }

  Changes& _changes;
  const int64_t _time;
  const std::string& _source;
};

class Merging : public Walk {
 public:
  Merging(const Changes& ours, const Changes& theirs) : changes(ours), _ours(ours), _theirs(theirs) {
    for (const auto& [name, value] : theirs) changes[name] = std::max(changes[name], value);
  }

  Changes changes;  // of both

 private:
  bool Enter(const std::string& path, const Json*& ours, const Json*& theirs) override {
    const int64_t removed = Find(changes, path + Removed);
    if (Find(_ours, path) < removed) ours = nullptr;
    if (Find(_theirs, path) < removed) theirs = nullptr;
    return ours || theirs;
  }

  Json Decide(const Json& ours, const Json& theirs, const Place& place) override {
    const auto& [rule, path, ourRecord, theirRecord] = place;
    if (rule.kind == Kind::Sum) {
      const int64_t here = Number(ours) - SumOf(_ours, path), there = Number(theirs) - SumOf(_theirs, path);
      return SumOf(changes, path) + (ours.is_null() ? there : theirs.is_null() ? here : std::max(here, there));
    }
    const auto ranked = [rank = rule.rank](const Json& json) { return rank && !json.is_null() ? rank(json) : json; };
    if (rule.kind == Kind::Higher)
      return std::pair(ranked(ours), ours) < std::pair(ranked(theirs), theirs) ? theirs : ours;
    if (rule.kind == Kind::Further)
      if (const Json here = ranked(ourRecord), there = ranked(theirRecord); here != there) {
        const bool isOurs = there < here;
        if (const int64_t time = TimeOf(isOurs ? _ours : _theirs, path); time > 0)
          changes[path] = time;
        else
          changes.erase(path);
        return isOurs ? ours : theirs;
      }
    const int64_t here = TimeOf(_ours, path), there = TimeOf(_theirs, path);
    return std::tie(here, ours) < std::tie(there, theirs) ? theirs : ours;
  }

  const Changes &_ours, &_theirs;
};

// An older game's copy was changed when it was saved, and has what it was given without knowing from where.
Changes ChangesOf(const VersionedState& state, const VersionedState& other) {
  if (state.changed) return *state.changed;
  Changes changes;
  if (state.lastUpdated > 0) changes[""] = state.lastUpdated;
  for (const auto& [name, value] : other.changed.value_or(Changes()))
    if (name.find(Added) != name.npos || name.find(Taken) != name.npos) changes[name] = value;
  return changes;
}

// When a removal or a dated source was; 0 for all others.
int64_t DateOf(const std::string& name, int64_t value) {
  if (name.ends_with(Removed)) return value;
  const size_t day = name.rfind(Dated);
  return day == name.npos ? 0 : ParseInteger<int64_t>(name.substr(day + 1)).value_or(0) * TimeSpan::TicksPerDay;
}

bool LiesIn(const std::string& name, const std::string& entry) {
  return name.starts_with(entry) &&
         (name.size() == entry.size() || name[entry.size()] == ' ' || name[entry.size()] == '.');
}

int64_t MemoryOf(const std::string& name) {
  const auto liesIn = [&name](const char* list) { return name.starts_with(list); };
  return name.ends_with(Removed) && std::ranges::none_of(Fleeting, liesIn) ? MemoryOfRemovals : Memory;
}

// In both by the same date, for what is forgotten stays in the sum of the copy that has it.
void Forget(Changes& ours, Changes& theirs) {
  int64_t latest = 0;
  for (const Changes* changes : {&ours, &theirs})
    for (const auto& [name, value] : *changes) latest = std::max(latest, DateOf(name, value));
  for (Changes* changes : {&ours, &theirs})
    for (const auto& [name, value] : Changes(*changes)) {
      const int64_t date = DateOf(name, value);
      if (date == 0 || date >= latest - MemoryOf(name)) continue;
      const std::string entry = name.ends_with(Removed) ? name.substr(0, name.rfind(Removed)) : name;
      const bool hasComeBack = entry != name && Find(*changes, entry) > date;
      std::erase_if(*changes,
                    [&](const auto& each) { return hasComeBack ? each.first == name : LiesIn(each.first, entry); });
    }
}

}  // namespace

std::string SourceOf(const std::string& claim, DateTime date) {
  return fmt::format("{}{}{}", claim, Dated, date.Ticks() / TimeSpan::TicksPerDay);
}

Changes NoteChanges(const MergeRule& rule, const Copy& before, const Copy& now, int64_t time,
                    const std::string& source) {
  Changes changes = ChangesOf(before.state, {});
  Noting(changes, time, source).Through(before.json, now.json, {rule, "", Nothing(), Nothing()});
  return changes;
}

Json MergeCopies(const MergeRule& rule, const Copy& one, const Copy& other) {
  Changes ours = ChangesOf(one.state, other.state), theirs = ChangesOf(other.state, one.state);
  Forget(ours, theirs);
  Merging merging(ours, theirs);
  Json merged = merging.Through(one.json, other.json, {rule, "", Nothing(), Nothing()});
  merged["changed"] = ToJson(merging.changes);
  return merged;
}

bool HasSameMembers(const MergeRule& rule, const Json& one, const Json& other) {
  return std::ranges::all_of(rule.members, [&](const MergeRule& member) {
    return IsOfTheCopy(member.name) || Member(one, member.name) == Member(other, member.name);
  });
}

}  // namespace vexmo::account
