#pragma once

#include <functional>
#include <string_view>
#include <tuple>
#include <typeindex>
#include <unordered_map>

#include "engine/core/TypeName.h"
#include "engine/motion/TweenValue.h"
#include "engine/objects/GameObject.h"

namespace vexmo {

// What clips and template buttons may call, with an argument from their file; several stand there as a list.
//   static constexpr auto Methods() { return MethodTable(Method("Close", &ShopView::Close)); }
template <class Class, class... Args>
struct MethodEntry {
  std::string_view name;
  void (Class::*method)(Args...);
};
template <class Class, class... Args>
constexpr auto Method(const char* name, void (Class::*method)(Args...)) {
  return MethodEntry<Class, Args...>{name, method};
}

template <class... Entries>
constexpr auto MethodTable(Entries... methods) {
  return FieldTable(methods...);
}
template <class Base, class... Entries>
constexpr auto ExtendMethods(Entries... methods) {
  return [=](auto& visit) {
    (visit(methods), ...);  // first, so that they stand for a base's of the same name
    Base::Methods()(visit);
  };
}

// From the parts of an original to those of its copy.
using Copies = std::unordered_map<const Owner*, Owner*>;

// What canvas and layout look for while they walk the tree. A class that takes part sets `static constexpr auto role`.
enum class CanvasRole { None, Graphic, Group, Canvas, Mask, Perspective, Layout };

struct ComponentClass {
  std::string name;
  std::type_index type;
  CanvasRole role;
  int order = 0;  // of its updates; a class may set `static constexpr int order`
  bool isStarted, isUpdated, isUpdatedLate, isUpdatedFixed, watchesRect;
  std::unique_ptr<Component> (*create)();
  void (*wire)(Component&, const Json& settings);
  std::string (*firstMissing)(const Component&);  // the first reference that must be set and isn't
  void (*copy)(const Component& from, Component& to, const Copies&);
  // The method with its argument, ready to call; none when the component doesn't list it.
  std::function<void()> (*prepareCall)(Component&, std::string_view method, const Json& argument);
  // What a clip sets when it moves a number, vector, colour or flag of the component; none for another field.
  std::function<void(const TweenValue&)> (*animate)(Component&, std::string_view field);
};

namespace wiring {

void Register(std::string_view name, const ComponentClass& type);
// None for an unknown name.
const ComponentClass* Find(std::string_view name);

// The object that a view file's text means: a path from `self`, or "@Name" for the template of that name.
GameObject& Target(GameObject* self, const std::string& text);
// The data asset of that name.
Owner& Asset(const std::string& name);
[[noreturn]] void RefuseTarget(const GameObject& target, const std::string& type);

template <class T>
T* Resolve(GameObject* self, const std::string& text) {
  if constexpr (std::is_same_v<T, GameObject>) {
    return &Target(self, text);
  } else if constexpr (std::is_base_of_v<Component, T>) {
    GameObject& target = Target(self, text);
    if (T* found = target.GetComponent<T>()) return found;
    RefuseTarget(target, TypeName<T>());
  } else {
    T* asset = dynamic_cast<T*>(&Asset(text));
    if (!asset) throw JsonError(text + " is no " + TypeName<T>());
    return asset;
  }
}

// Like FromJson, but references are looked up from the object that holds them.
template <class T>
void Wire(GameObject* self, const Json& json, T& value) {
  if constexpr (Is<Ref, T>) {
    using Target = std::remove_reference_t<decltype(*value)>;
    value = json.is_null() ? nullptr : Resolve<Target>(self, fields::ToText(json));
  } else if constexpr (Is<std::vector, T> && !ReadsJson<T>) {
    value.clear();
    if (!json.is_array()) fields::Refuse(json, "a list");
    for (const Json& item : json) {
      typename T::value_type element{};
      Wire(self, item, element);
      value.push_back(std::move(element));
    }
  } else if constexpr (Is<std::map, T> && !ReadsJson<T>) {
    value.clear();
    if (!json.is_object()) fields::Refuse(json, "an object");
    for (const auto& [name, item] : json.items()) Wire(self, item, value[name]);
  } else if constexpr (HasFields<T> && !ReadsJson<T>) {
    if (!json.is_object()) fields::Refuse(json, "an object");
    for (const auto& [name, setting] : json.items()) {
      bool isKnown = false;
      ForEachField<T>([&](const auto& field) {
        if (field.name != name && (field.formerName.empty() || field.formerName != name)) return;
        isKnown = true;
        try {
          Wire(self, setting, value.*field.member);
        } catch (const std::exception& error) {
          throw JsonError(name + ": " + error.what());
        }
      });
      if (!isKnown) throw JsonError("unknown setting " + name);
    }
  } else {
    FromJson(json, value);
  }
}

template <class T>
void Remap(T& value, const Copies& copies) {
  if constexpr (Is<Ref, T>) {
    using Target = std::remove_reference_t<decltype(*value)>;
    if (const auto inside = copies.find(value.Get()); value && inside != copies.end())
      value = dynamic_cast<Target*>(inside->second);
  } else if constexpr (Is<std::vector, T>) {
    if constexpr (!std::is_same_v<typename T::value_type, bool>)
      for (auto& item : value) Remap(item, copies);
  } else if constexpr (Is<std::map, T>) {
    for (auto& [name, item] : value) Remap(item, copies);
  } else if constexpr (HasFields<T>) {
    ForEachField<T>([&](const auto& field) { Remap(value.*field.member, copies); });
  }
}

template <class T>
std::string FirstMissing(const T& value) {
  std::string missing;
  ForEachField<T>([&](const auto& field) {
    if constexpr (Is<Ref, std::remove_cvref_t<decltype(value.*field.member)>>)
      if (missing.empty() && !field.isOptional && !(value.*field.member)) missing = field.name;
  });
  return missing;
}

template <class T>
std::function<void()> PrepareCall(T& component, std::string_view name, const Json& argument) {
  std::function<void()> call;
  if constexpr (requires { T::Methods(); }) {
    const auto prepare = [&]<class Class, class... Args>(const MethodEntry<Class, Args...>& each) {
      if (call || each.name != name) return;
      std::tuple<std::remove_cvref_t<Args>...> values;
      if constexpr (sizeof...(Args) == 1) FromJson(argument, std::get<0>(values));
      if constexpr (sizeof...(Args) > 1) {
        if (!argument.is_array() || argument.size() != sizeof...(Args)) fields::Refuse(argument, "a list of arguments");
        size_t next = 0;
        std::apply([&](auto&... value) { (FromJson(argument[next++], value), ...); }, values);
      }
      call = [&component, method = each.method, values] {
        std::apply([&](const auto&... value) { (component.*method)(value...); }, values);
      };
    };
    T::Methods()(prepare);
  }
  return call;
}

template <class T>
std::function<void(const TweenValue&)> Animate(T& component, std::string_view name) {
  std::function<void(const TweenValue&)> set;
  ForEachField<T>([&](const auto& field) {
    auto& member = component.*field.member;
    using Member = std::remove_reference_t<decltype(member)>;
    if constexpr (TweenValue::Holds<Member>)
      if (field.name == name) set = [&member](const TweenValue& value) { member = value.As<Member>(); };
  });
  return set;
}

template <class Hook, class Base>
constexpr bool overrides = !std::is_same_v<Hook, Base>;

}  // namespace wiring

template <class T>
const ComponentClass& ClassOf() {
  using C = Component;
  static const ComponentClass type{
      TypeName<T>(),
      typeid(T),
      [] {
        if constexpr (requires { T::role; })
          return T::role;
        else
          return CanvasRole::None;
      }(),
      [] {
        if constexpr (requires { T::order; })
          return T::order;
        else
          return 0;
      }(),
      wiring::overrides<decltype(&T::Start), decltype(&C::Start)>,
      wiring::overrides<decltype(&T::Update), decltype(&C::Update)>,
      wiring::overrides<decltype(&T::LateUpdate), decltype(&C::LateUpdate)>,
      wiring::overrides<decltype(&T::FixedUpdate), decltype(&C::FixedUpdate)>,
      wiring::overrides<decltype(&T::OnRectChange), decltype(&C::OnRectChange)>,
      [] { return std::unique_ptr<Component>(std::make_unique<T>()); },
      [](Component& component, const Json& settings) {
        wiring::Wire(&component.Object(), settings, static_cast<T&>(component));
      },
      [](const Component& component) { return wiring::FirstMissing(static_cast<const T&>(component)); },
      [](const Component& from, Component& to, const Copies& copies) {
        ForEachField<T>([&](const auto& field) {
          auto& member = static_cast<T&>(to).*field.member = static_cast<const T&>(from).*field.member;
          wiring::Remap(member, copies);
        });
      },
      [](Component& component, std::string_view method, const Json& argument) {
        return wiring::PrepareCall(static_cast<T&>(component), method, argument);
      },
      [](Component& component, std::string_view field) { return wiring::Animate(static_cast<T&>(component), field); },
  };
  return type;
}

template <class T>
T& GameObject::AddComponent() {
  return static_cast<T&>(AddComponent(ClassOf<T>()));
}

}  // namespace vexmo
