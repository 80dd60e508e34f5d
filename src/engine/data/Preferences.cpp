/*
 * Keeps named texts and numbers in one JSON file in the data folder. Getters look into the map in
 * memory; setters go through Change, which plans the write for later.
 */
#include "engine/data/Preferences.h"

#include "engine/core/ProcessWide.h"
#include "engine/data/Folders.h"
#include "engine/data/KeptRecord.h"

namespace vexmo {

namespace {
using Values = std::map<std::string, Json>;

struct Store : KeptRecord<Values> {
  Store() : KeptRecord(Folders::Data() / "preferences.json") {}
};

Store& Current() { return ProcessWide<Store>(); }

// The pointer leads into the map and ends with its entry.
const Json* Find(const std::string& name) {
  const auto found = Current()->find(name);
  return found == Current()->end() ? nullptr : &found->second;
}

void Set(const std::string& name, Json value) {
  // Json counts 1 and 1.0 as equal, so the types are compared too. An unchanged value causes no
  // write.
  if (const Json* known = Find(name); known && known->type() == value.type() && *known == value) return;
  Current().Change([&](Values& all) { all[name] = std::move(value); });
}
}  // namespace

std::string Preferences::GetText(const std::string& name, const std::string& fallback) {
  const Json* value = Find(name);
  // A value of another kind gives the fallback, as a missing one does.
  return value && value->is_string() ? value->get<std::string>() : fallback;
}

int Preferences::GetInt(const std::string& name, int fallback) {
  const Json* value = Find(name);
  return value && value->is_number_integer() ? value->get<int>() : fallback;
}

void Preferences::SetText(const std::string& name, const std::string& value) { Set(name, value); }
void Preferences::SetInt(const std::string& name, int value) { Set(name, value); }

bool Preferences::Has(const std::string& name) { return Find(name); }

void Preferences::Delete(const std::string& name) {
  // Deleting an absent name plans no write.
  if (Has(name)) Current().Change([&](Values& all) { all.erase(name); });
}

void Preferences::DeleteAll() {
  Current().Change([](Values& all) { all.clear(); });
}

}  // namespace vexmo
