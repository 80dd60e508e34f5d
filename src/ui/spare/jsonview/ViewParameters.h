#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// The parameters of some view, for whoever doesn't know their type.
class ViewParameters {
 public:
  template <HasFields T>
  ViewParameters(GameObject& view, T& value)
      : _view(view), _type(typeid(T)), _value(&value), _read([](GameObject& view, void* value, const Json& json) {
          ForEachField<T>([&](const auto& field) {
            if (const Json* found = FindMember(json, field.name))
              wiring::Wire(&view, *found, static_cast<T*>(value)->*field.member);
          });
        }) {}

  // Members that the JSON doesn't name keep their values.
  void Populate(const Json& json) { _read(_view, _value, json); }
  // Throws when the view takes parameters of another type.
  template <class T>
  void Replace(T value) {
    if (_type != typeid(T)) throw std::bad_cast();
    *static_cast<T*>(_value) = std::move(value);
  }

 private:
  GameObject& _view;
  const std::type_info& _type;
  void* _value;
  void (*_read)(GameObject& view, void* value, const Json& json);
};

}  // namespace vexmo::ui
