#pragma once

#include <map>
#include <memory>

#include "engine/core/Log.h"
#include "engine/data/Fields.h"

namespace vexmo::services {

// Stands in JSON for an object that both sides know by its id.
template <class T>
struct SerializableReference {
  std::string Id;
  std::shared_ptr<T> Instance;  // never written

  static constexpr auto Fields() { return FieldTable(Field("Id", &SerializableReference::Id)); }
};

// The objects that references can mean. What was read from JSON is led to them by Resolve.
template <class T>
class ReferenceTable {
 public:
  explicit ReferenceTable(std::map<std::string, std::shared_ptr<T>> instances) : _instances(std::move(instances)) {}

  void Resolve(SerializableReference<T>& reference) const {
    if (reference.Id.empty()) return;
    const auto found = _instances.find(reference.Id);
    if (found != _instances.end())
      reference.Instance = found->second;
    else
      Log::Warning("Encountered unknown identifier '{}' while deserializing a SerializedReference.", reference.Id);
  }

 private:
  std::map<std::string, std::shared_ptr<T>> _instances;
};

}  // namespace vexmo::services
