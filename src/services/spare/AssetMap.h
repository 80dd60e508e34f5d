#pragma once

#include <unordered_map>

#include "engine/objects/DataAsset.h"
#include "services/core/CoreLogger.h"

namespace vexmo::services {

class AssetMapBase : public DataAsset {};

// Assets by key, set in the map's file. A value is what a setting can name: a Ref to a template, a component or another
// asset, a sprite, or a text. Register the map for each kind of value.
template <class Value>
class AssetMap : public AssetMapBase {
 public:
  using ValueType = Value;

  void OnLoad() override {
    for (const Item& item : _items)
      if (!_map.emplace(item.key, item.value).second)
        CoreLogger::LogError(
            fmt::format("{},{}: Argument Exception.\n{} has this key already.", item.key, TextOf(item.value), Name()));
  }

  // An empty value when there is none.
  Value GetValue(const std::string& key) const {
    const auto found = _map.find(key);
    return found == _map.end() ? Value{} : found->second;
  }
  void Add(const std::string& key, Value value) { _map[key] = std::move(value); }

  static constexpr auto Fields() { return FieldTable(Field("items", &AssetMap::_items)); }

 private:
  struct Item {
    std::string key;
    Value value;

    static constexpr auto Fields() { return FieldTable(Field("key", &Item::key), Field("value", &Item::value)); }
  };

  static std::string TextOf(const Value& value) {
    if constexpr (Is<Ref, Value>)
      return value ? TypeName(typeid(*value)) : "";
    else if constexpr (Is<std::shared_ptr, Value>)
      return value ? value->Name() : "";
    else
      return value;
  }

  std::vector<Item> _items;
  std::unordered_map<std::string, Value> _map;
};

}  // namespace vexmo::services
