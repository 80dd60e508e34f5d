#pragma once

#include <any>
#include <map>
#include <string>
#include <vector>

namespace vexmo::privacy {

// Values of any type by a key, for as long as the game runs.
class MemoryPersistence {
 public:
  // Throws for a value of another type.
  template <class T>
  T Get(const std::string& key, T fallback = {}) const {
    return Contains(key) ? std::any_cast<T>(_values.at(key)) : fallback;
  }
  bool Put(const std::string& key, std::any value) {
    _values[key] = std::move(value);
    return true;
  }
  bool Contains(const std::string& key) const { return _values.contains(key); }
  bool Remove(const std::string& key) { return _values.erase(key) > 0; }
  void Clear() { _values.clear(); }

  std::vector<std::string> Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : _values) keys.push_back(key);
    return keys;
  }

 private:
  std::map<std::string, std::any> _values;
};

}  // namespace vexmo::privacy
