#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/objects/ComponentClass.h"

namespace vexmo {

// A named object that exists once: a service, a module, a catalogue, configuration. It is made on first use from
// assets/data/NAME.json, whose "type" is the name of its class, and lives as long as the process.
class DataAsset : public Owner {
 public:
  const std::string& Name() const { return _name; }

  virtual void OnLoad() {}  // its settings are there, those of the assets it refers to may not be yet

  // On the shared runner: ends by itself or with the asset.
  RoutineHandle StartRoutine(Routine routine) { return Routines::Start(std::move(routine), this, _name); }
  void StopRoutines() { Routines::StopAllOf(this); }

  static constexpr auto Fields() { return FieldTable(); }

 private:
  friend class Assets;
  std::string _name;
};

class Assets {
 public:
  struct Type {
    std::type_index type;
    std::unique_ptr<DataAsset> (*create)();
    void (*wire)(DataAsset&, const Json& settings);
    std::string (*firstMissing)(const DataAsset&);
  };

  // Throws when there is no such asset, or none of this type.
  static DataAsset& Named(const std::string& name);
  template <class T>
  static T& Named(const std::string& name) {
    return *wiring::Resolve<T>(nullptr, name);
  }
  static bool Exists(const std::string& name);
  static std::vector<std::string> Names();

  // Makes an asset that has no file. One of that name must not exist yet.
  template <class T>
  static T& Make(const std::string& name, const Json& settings = Json::object()) {
    return static_cast<T&>(Make(name, TypeOf<T>(), settings));
  }
  // The first loaded one of a type.
  template <class T>
  static T* Find() {
    for (DataAsset* asset : Loaded())
      if (T* found = dynamic_cast<T*>(asset)) return found;
    return nullptr;
  }

  static std::vector<DataAsset*> Loaded();
  static void Register(std::string_view name, const Type& type);

  template <class T>
  static const Type& TypeOf() {
    static const Type type{
        typeid(T),
        [] { return std::unique_ptr<DataAsset>(std::make_unique<T>()); },
        [](DataAsset& asset, const Json& settings) { wiring::Wire(nullptr, settings, static_cast<T&>(asset)); },
        [](const DataAsset& asset) { return wiring::FirstMissing(static_cast<const T&>(asset)); },
    };
    return type;
  }

 private:
  static DataAsset& Make(const std::string& name, const Type& type, const Json& settings);
};

}  // namespace vexmo
