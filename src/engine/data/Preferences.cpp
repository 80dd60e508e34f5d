#include "engine/data/Preferences.h"

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"

namespace vexmo {

namespace {
class Store {
 public:
  Store() {
    try {
      if (!Files::Exists(_file)) return;
      if (Json stored = ParseJson(Files::Read(_file), _file.string()); stored.is_object()) _values = std::move(stored);
    } catch (const std::exception& error) {
      Log::Warning("The preferences are lost: {}", error.what());
    }
  }
  ~Store() { Save(); }  // what couldn't be written so far

  const Json* Find(const std::string& name) const {
    const auto found = _values.find(name);
    return found == _values.end() ? nullptr : &*found;
  }
  void Set(const std::string& name, Json value) {
    const Json* known = Find(name);
    _isChanged |= !known || known->type() != value.type() || *known != value;
    _values[name] = std::move(value);
    Save();
  }
  void Delete(const std::string& name) {
    _isChanged |= _values.erase(name) > 0;
    Save();
  }
  void DeleteAll() {
    _isChanged |= !_values.empty();
    _values = Json::object();
    Save();
  }

  void Save() {
    if (!_isChanged) return;
    try {
      Files::Write(_file, IndentedJsonText(_values));
      _isChanged = false;
    } catch (const std::exception& error) {
      Log::Error("The preferences can't be saved: {}", error.what());
    }
  }

 private:
  std::filesystem::path _file = Folders::Data() / "preferences.json";
  Json _values = Json::object();
  bool _isChanged = false;
};

Store& Current() { return ProcessWide<Store>(); }
}  // namespace

std::string Preferences::GetText(const std::string& name, const std::string& fallback) {
  const Json* value = Current().Find(name);
  return value && value->is_string() ? value->get<std::string>() : fallback;
}

int Preferences::GetInt(const std::string& name, int fallback) {
  const Json* value = Current().Find(name);
  return value && value->is_number_integer() ? value->get<int>() : fallback;
}

void Preferences::SetText(const std::string& name, const std::string& value) { Current().Set(name, value); }
void Preferences::SetInt(const std::string& name, int value) { Current().Set(name, value); }

bool Preferences::Has(const std::string& name) { return Current().Find(name); }
void Preferences::Delete(const std::string& name) { Current().Delete(name); }
void Preferences::DeleteAll() { Current().DeleteAll(); }
void Preferences::Save() { Current().Save(); }

}  // namespace vexmo
