#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/RectTransform.h"

namespace vexmo {

// A named place on the canvas with components and children. Made in a scene or under a parent, never on its own.
class GameObject final : public Owner {
 public:
  // Without a parent it stands in the scene that is being loaded, or the active one.
  static GameObject& Make(std::string name, GameObject* parent = nullptr);
  ~GameObject() override;
  GameObject(const GameObject&) = delete;

  std::string Name;
  std::string Tag;
  RectTransform Transform{*this};

  // Active itself, and active with all its parents.
  bool IsActive() const { return _isActive; }
  bool IsActiveInHierarchy() const { return _isShown; }
  void SetActive(bool isActive);

  // The frame since which it, and all above it, has been there, stood in its place and meant what it means now. A tap
  // means what the player has seen.
  long StandsSince() const;
  void StandAnew();  // it has jumped to another place, or means something else

  GameObject* Parent() const { return _parent; }
  GameObject& Root();
  void SetParent(GameObject* parent, bool keepsWorldPlace = false);
  size_t ChildCount() const { return _children.size(); }
  GameObject& Child(size_t index) const { return *_children[index]; }
  std::vector<GameObject*> Children() const;
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  void MoveToFront() { SetSiblingIndex(static_cast<size_t>(-1)); }  // last sibling, drawn on top
  void MoveToBack() { SetSiblingIndex(0); }

  // A path of names below this object; "." is itself, ".." its parent. None when absent; two parts of one name throw.
  GameObject* Find(std::string_view path) const;
  std::string Path() const;

  const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }
  // Those with a role on the canvas: drawing and layout pass the others by without a look.
  const std::vector<Component*>& CanvasComponents() const { return _canvasComponents; }
  template <class T>
  T* GetComponent() const {
    for (const auto& component : _components)
      if (T* found = dynamic_cast<T*>(component.get()); found && component->IsAlive()) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetComponents() const;
  template <class T>
  T* GetComponentInParents() const;  // itself first
  template <class T>
  std::vector<T*> GetComponentsInParents() const;
  template <class T>
  T* GetComponentInChildren(bool withInactive = false) const;  // itself first, then in drawing order
  template <class T>
  std::vector<T*> GetComponentsInChildren(bool withInactive = false) const;

  template <class T>
  T& AddComponent();
  Component& AddComponent(const ComponentClass& type);

  // What the components list under this name in their Methods, ready to call. Throws when none does, or when the
  // argument doesn't fit.
  std::function<void()> PrepareCall(std::string_view method, const Json& argument = {}) const;
  void Call(std::string_view method, const Json& argument = {}) { PrepareCall(method, argument)(); }

  void KeepAcrossScenes();
  void Destroy();        // takes effect with the frame's destruction step
  void DestroyAtOnce();  // takes effect now; memory lasts until the destruction step

  // Visits this object and all below it, parents first.
  template <class Visit>
  void ForEachBelow(const Visit& visit, bool withInactive = true) const;

 private:
  friend class Component;
  friend class Templates;
  friend class World;
  friend GameObject& Instantiate(const GameObject& original, GameObject* parent, bool keepsWorldPlace);

  explicit GameObject(std::string name) : Name(std::move(name)) {}
  std::unique_ptr<GameObject> Leave();
  void Enter(GameObject* parent, std::unique_ptr<GameObject> self);
  bool IsPartOfTemplate() const { return _parent ? _parent->IsPartOfTemplate() : _isAsleep; }
  void Refresh();
  void End();

  GameObject* _parent = nullptr;
  std::vector<std::unique_ptr<GameObject>> _children;
  std::vector<std::unique_ptr<Component>> _components;
  std::vector<Component*> _canvasComponents;
  std::string _scene;
  bool _isActive = true;
  bool _isShown = false;
  bool _isEnding = false;
  long _cameInFrame = 0, _wentInFrame = -1;
  bool _isAsleep = false;  // the root of a template: no hook below it ever runs
};

template <class T>
std::vector<T*> GameObject::GetComponents() const {
  std::vector<T*> found;
  for (const auto& component : _components)
    if (T* each = dynamic_cast<T*>(component.get()); each && component->IsAlive()) found.push_back(each);
  return found;
}

template <class T>
T* GameObject::GetComponentInParents() const {
  for (const GameObject* object = this; object; object = object->_parent)
    if (T* found = object->GetComponent<T>()) return found;
  return nullptr;
}

template <class T>
std::vector<T*> GameObject::GetComponentsInParents() const {
  std::vector<T*> found;
  for (const GameObject* object = this; object; object = object->_parent)
    for (T* each : object->GetComponents<T>()) found.push_back(each);
  return found;
}

template <class Visit>
void GameObject::ForEachBelow(const Visit& visit, bool withInactive) const {
  visit(const_cast<GameObject&>(*this));
  for (size_t i = 0; i < _children.size(); ++i)
    if (withInactive || _children[i]->_isActive) _children[i]->ForEachBelow(visit, withInactive);
}

template <class T>
std::vector<T*> GameObject::GetComponentsInChildren(bool withInactive) const {
  std::vector<T*> found;
  ForEachBelow(
      [&](GameObject& object) {
        for (T* each : object.GetComponents<T>()) found.push_back(each);
      },
      withInactive);
  return found;
}

template <class T>
T* GameObject::GetComponentInChildren(bool withInactive) const {
  if (T* found = GetComponent<T>()) return found;
  for (const auto& child : _children)
    if (withInactive || child->_isActive)
      if (T* found = child->template GetComponentInChildren<T>(withInactive)) return found;
  return nullptr;
}

template <class T>
T* Component::GetComponent() const {
  return _object->GetComponent<T>();
}

}  // namespace vexmo
