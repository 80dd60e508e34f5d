/*
 * Turns JSON descriptions into trees of objects and copies such trees. TemplateReader builds the
 * objects and components first, gathering the settings, and wires the members in Finish, when
 * whatever a reference may lead to exists. Templates::Named keeps the finished trees as prototypes
 * by name, while Templates::Read hands its tree to the caller. Instantiate and the "use" member
 * both go through CopyTree, which likewise makes the objects first and copies the members second.
 */
#include "engine/objects/Template.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/AssetFiles.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/DataAsset.h"
#include "engine/objects/Palette.h"
#include "engine/objects/World.h"

namespace vexmo {

namespace {

using ComponentClasses = std::map<std::string, const ComponentClass*, std::less<>>;

// Built at the first call, so that registrations which run before main find the map whatever order
// the files are initialised in.
ComponentClasses& Classes() {
  static auto* classes = new ComponentClasses;
  return *classes;
}

struct Prototypes {
  AssetFiles files{"views"};
  std::map<std::string, std::unique_ptr<GameObject>> read;
};

}  // namespace

void wiring::Register(std::string_view name, const ComponentClass& type) {
  // emplace leaves an existing entry alone and reports false, which is how a second class of the
  // same name is noticed.
  if (Classes().emplace(std::string(name), &type).second) return;
  fmt::print(stderr, "Two components are registered as {}\n", name);  // there is no log before main
  std::abort();
}

const ComponentClass* wiring::Find(std::string_view name) {
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

// "@Card" leads to the prototype of the template Card, any other text is a path searched from
// self. Without a self only the "@" form can succeed.
GameObject& wiring::Target(GameObject* self, const std::string& text) {
  if (text.starts_with('@')) return Templates::Named(text.substr(1));
  GameObject* found = self ? self->Find(text) : nullptr;
  if (!found) throw JsonError("there is no part " + text);
  return *found;
}

Owner& wiring::Asset(const std::string& name) { return Assets::Named(name); }

void wiring::RefuseTarget(const GameObject& target, const std::string& type) {
  throw JsonError(target.Path() + " has no " + type);
}

// Makes the whole tree first, then sets its members: references may lead anywhere in it.
class TemplateReader {
 public:
  // The order matters: the name comes first because Use keeps it, then the used template is copied
  // in, then the node's own members are applied to that copy. "set" comes last, as its paths may
  // lead to parts that the template or "children" brought in.
  void Build(GameObject& object, const Json& node) {
    if (!node.is_object()) Fail(object, "expected an object");
    if (const Json* name = FindMember(node, "name")) object.Name = name->get<std::string>();
    if (const auto used = node.find("use"); used != node.end()) Use(object, used->get<std::string>());
    Apply(object, node);
    if (const auto changes = node.find("set"); changes != node.end())
      for (const auto& [path, change] : changes->items()) {
        GameObject* part = object.Find(path);
        if (!part) Fail(object, "set: there is no part " + path);
        Apply(*part, change);
      }
  }

  // Three rounds over the whole tree: wire the members, let the components complete themselves,
  // then look for members still missing. The last check has to wait, since CompleteTemplate may
  // fill some in. Inactive parts are included.
  void Finish(GameObject& root) {
    // Settings are wired in the order they were gathered. When a node and a later "set" name the
    // same component, the one from "set" comes second.
    for (const auto& each : _settings) Try(*each.first, [&] { each.first->Class().wire(*each.first, *each.second); });
    for (Component* component : root.GetComponentsInChildren<Component>(true))
      Try(*component, [&] { component->CompleteTemplate(); });
    for (Component* component : root.GetComponentsInChildren<Component>(true))
      if (const auto missing = component->Class().firstMissing(*component); !missing.empty())
        throw JsonError(component->Origin() + ": " + missing + " is not set");
  }

 private:
  [[noreturn]] static void Fail(const GameObject& object, const std::string& message) {
    throw JsonError(object.Path() + ": " + message);
  }
  template <class Call>
  static void Try(const Component& component, const Call& call) {
    // Puts the component's origin in front of whatever was thrown, so that the message leads to
    // the place in the tree.
    try {
      call();
    } catch (const std::exception& error) {
      throw JsonError(component.Origin() + ": " + error.what());
    }
  }

  static void Use(GameObject& object, const std::string& name);

  void Apply(GameObject& object, const Json& node) {
    for (const auto& [member, value] : node.items()) {
      // The cast is needed because isupper is undefined for negative values, which a plain char
      // can have.
      if (std::isupper(static_cast<unsigned char>(member[0])))
        AddComponents(object, member, value);
      else if (member == "tag")
        object.Tag = value.get<std::string>();
      else if (member == "active")
        object.SetActive(value.get<bool>());
      else if (member == "rect")
        ReadRect(object, value);
      else if (member == "children")
        for (const Json& child : value) Build(GameObject::Make("", &object), child);
      else if (member != "name" && member != "use" && member != "set")
        Fail(object, "unknown member " + member);
    }
  }

  static void ReadRect(GameObject& object, const Json& settings) {
    try {
      object.Transform.Read(settings);
    } catch (const std::exception& error) {
      Fail(object, error.what());
    }
  }

  // Settings go to the component that a used template brought along, or to a new one. A list makes several.
  void AddComponents(GameObject& object, const std::string& name, const Json& value) {
    const ComponentClass* type = wiring::Find(name);
    if (!type) Fail(object, "there is no component " + name);
    std::vector<Component*> present;
    // Compares the exact class. A component of a derived class doesn't count as present.
    for (Component* each : object.GetComponents<Component>())
      if (&each->Class() == type) present.push_back(each);
    const size_t count = value.is_array() ? value.size() : 1;
    // With one Image present and a list of three, the first entry goes to the present one and two
    // are added. An empty list adds none.
    for (size_t i = 0; i < count; ++i) {
      Component& component = i < present.size() ? *present[i] : object.AddComponent(*type);
      // The settings are a copy of their own, which may be changed below while the content stays
      // as it was read.
      Json& settings =
          *_settings.emplace_back(&component, std::make_unique<Json>(value.is_array() ? value[i] : value)).second;
      if (name == "Text") Try(component, [&] { settings = Palette::WithStyle(std::move(settings)); });
      // "enabled" is handled here for components of any class and taken out, so that wire doesn't
      // meet it.
      if (const auto enabled = settings.find("enabled"); enabled != settings.end()) {
        component.SetEnabled(enabled->get<bool>());
        settings.erase("enabled");
      }
    }
  }

  std::vector<std::pair<Component*, std::unique_ptr<Json>>> _settings;
};

namespace {

// First half of a copy: makes the objects and bare components and notes in the map which copy
// belongs to which original. Members are left out, because they may refer to parts further on that
// have no copy yet.
void CopyObjects(const GameObject& from, GameObject& to, Copies& copies) {
  to.Name = from.Name;
  to.Tag = from.Tag;
  to.SetActive(from.IsActive());
  to.Transform.CopyFrom(from.Transform);
  copies[&from] = &to;
  for (const auto& component : from.Components()) {
    Component& copy = to.AddComponent(component->Class());
    copy.SetEnabled(component->IsEnabled());
    copies[component.get()] = &copy;
  }
  for (const GameObject* child : from.Children()) CopyObjects(*child, GameObject::Make("", &to), copies);
}

void CopyTree(const GameObject& from, GameObject& to) {
  Copies copies;
  CopyObjects(from, to, copies);
  // The map is complete now, so each class can replace references into the original by those into
  // the copy. The cast skips the entries that are objects.
  for (const auto& [original, copy] : copies)
    if (auto* component = dynamic_cast<Component*>(copy))
      component->Class().copy(static_cast<const Component&>(*original), *component, copies);
}

}  // namespace

// Copying overwrites the name, so the node's own is put back. A node without one takes the
// template's.
void TemplateReader::Use(GameObject& object, const std::string& name) {
  const std::string ownName = object.Name;
  CopyTree(Templates::Named(name), object);
  if (!ownName.empty()) object.Name = ownName;
}

std::unique_ptr<GameObject> Templates::Read(const Json& content, const std::string& source) {
  std::unique_ptr<GameObject> root(new GameObject(source));
  // Set before anything is built, so the tree is asleep from the start. Instantiate wakes its
  // copies by clearing the same flag.
  root->_isAsleep = true;
  try {
    TemplateReader reader;
    reader.Build(*root, content);
    reader.Finish(*root);
  } catch (const std::exception& error) {
    throw JsonError(source + ": " + error.what());
  }
  return root;
}

GameObject& Templates::Named(const std::string& name) {
  auto& prototypes = ProcessWide<Prototypes>();
  if (const auto found = prototypes.read.find(name); found != prototypes.read.end()) {
    // An empty entry marks a template that is still being built. If A uses B and B uses A, the
    // second search for A ends here instead of going round for ever.
    if (!found->second) throw JsonError("template " + name + " uses itself");
    return *found->second;
  }
  const Json content = prototypes.files.Read(name);
  // Templates may refer to each other, so this one can be found before its references are set.
  auto& root = prototypes.read[name];
  try {
    TemplateReader reader;
    std::unique_ptr<GameObject> made(new GameObject(name));
    made->_isAsleep = true;
    reader.Build(*made, content);
    // From here on "@" references find this template, even from others that Finish brings in. The
    // entry stays valid while those are added, as a map doesn't move its elements.
    root = std::move(made);
    reader.Finish(*root);
  } catch (const std::exception& error) {
    // Without this the empty entry would make the next request report a template that uses itself.
    // Now it reads the content again and gives the real error.
    prototypes.read.erase(name);
    throw JsonError("views/" + name + ".json: " + error.what());
  }
  return *root;
}

bool Templates::Exists(const std::string& name) { return ProcessWide<Prototypes>().files.Has(name); }
std::vector<std::string> Templates::Names() { return ProcessWide<Prototypes>().files.Names(); }
void Templates::Add(const std::string& name, Json content) {
  ProcessWide<Prototypes>().files.Add(name, std::move(content));
}

GameObject& Instantiate(const GameObject& original, GameObject* parent, bool keepsWorldPlace) {
  std::unique_ptr<GameObject> made(new GameObject(original.Name));
  // Taken before Enter receives the ownership, after which made is empty.
  GameObject& copy = *made;
  copy._isAsleep = true;
  CopyTree(original, copy);
  copy._isAsleep = false;
  copy._scene = World::Get().LoadingScene();
  copy.Enter(parent, std::move(made));
  if (keepsWorldPlace && original.IsPartOfTemplate())
    copy.Transform.SetPosition(original.Transform.Position());  // its size is still to come from its parent
  else if (keepsWorldPlace)
    copy.Transform.SetInWorld(original.Transform.InWorld());
  // Comes last, when parent, scene and place are set.
  copy.Refresh();
  return copy;
}

}  // namespace vexmo
