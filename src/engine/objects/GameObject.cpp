/*
 * Keeps the tree of objects and carries changes of activity, place and life down through it. The
 * list an object stands in, its parent's children or the world's roots, owns it; Leave and Enter
 * move that ownership. Making, moving or switching an object ends in Refresh, which works out
 * whether it is shown and passes that on to its components and children. Ending runs the hooks
 * first and only then takes the object out of the tree.
 */
#include "engine/objects/GameObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Frame.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/World.h"

namespace vexmo {

GameObject::~GameObject() = default;

GameObject& GameObject::Make(std::string name, GameObject* parent) {
  std::unique_ptr<GameObject> made(new GameObject(std::move(name)));
  GameObject& object = *made;
  object._scene = World::Get().LoadingScene();
  object.Enter(parent, std::move(made));
  object.Refresh();
  return object;
}

GameObject& GameObject::Root() {
  GameObject* object = this;
  while (object->_parent) object = object->_parent;
  return *object;
}

// The caller must keep the result, or the object is destroyed. _parent stays as it was, so
// SetSiblingIndex can find the same list again.
std::unique_ptr<GameObject> GameObject::Leave() {
  auto& siblings = _parent ? _parent->_children : World::Get()._roots;
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.get() == this; });
  auto taken = std::move(*self);
  siblings.erase(self);
  return taken;
}

void GameObject::Enter(GameObject* parent, std::unique_ptr<GameObject> self) {
  _parent = parent;
  (parent ? parent->_children : World::Get()._roots).push_back(std::move(self));
}

void GameObject::SetParent(GameObject* parent, bool keepsWorldPlace) {
  for (const GameObject* each = parent; each; each = each->_parent)
    if (each == this) throw std::logic_error(Path() + " can't lie below itself");
  // Place and position are read before the move, as both depend on the parent.
  const auto place = Transform.InWorld();
  const Vector3 local = Transform.LocalPosition();
  // A child that becomes a root takes over the scene of its old root, which can only be reached
  // while _parent is still set.
  if (!parent && _parent) _scene = Root()._scene;
  Enter(parent, Leave());
  if (keepsWorldPlace) {
    Transform.SetInWorld(place);
  } else {
    // Size and local position are set again because the same anchors give other values in the new
    // parent's rect.
    Transform.SetSize(place.size);
    Transform.SetLocalPosition(local);
  }
  Refresh();
}

std::vector<GameObject*> GameObject::Children() const {
  std::vector<GameObject*> children;
  for (const auto& child : _children) children.push_back(child.get());
  return children;
}

size_t GameObject::SiblingIndex() const {
  const auto& siblings = _parent ? _parent->_children : World::Get()._roots;
  return static_cast<size_t>(
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.get() == this; }) -
      siblings.begin());
}

// The index counts without the object itself: moving A to 1 in A, B, C leaves B, C and gives B, A,
// C. Larger ones mean the end, which MoveToFront relies on.
void GameObject::SetSiblingIndex(size_t index) {
  auto self = Leave();
  auto& siblings = _parent ? _parent->_children : World::Get()._roots;
  siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size())), std::move(self));
}

// Takes one name off the path and lets the object found look up the rest: "A/B" asks child A for
// "B". An empty rest ends the search, so "A/" finds A.
GameObject* GameObject::Find(std::string_view path) const {
  if (path.empty() || path == ".") return const_cast<GameObject*>(this);
  const auto slash = path.find('/');
  const auto name = path.substr(0, slash), rest = slash == path.npos ? std::string_view() : path.substr(slash + 1);
  if (name == "..") return _parent ? _parent->Find(rest) : nullptr;
  const GameObject* found = nullptr;
  for (const auto& child : _children) {
    if (child->Name != name) continue;
    if (found) throw std::runtime_error(Path() + " has two parts named " + child->Name);
    found = child.get();
  }
  return found ? found->Find(rest) : nullptr;
}

std::string GameObject::Path() const { return _parent ? _parent->Path() + "/" + Name : Name; }

void GameObject::SetActive(bool isActive) {
  if (isActive == _isActive) return;
  _isActive = isActive;
  Refresh();
}

// The latest frame of the whole chain counts: 10 here and 25 at the parent give 25.
long GameObject::StandsSince() const { return _parent ? std::max(_cameInFrame, _parent->StandsSince()) : _cameInFrame; }

void GameObject::StandAnew() { _cameInFrame = CurrentFrame().number; }

// Hooks may move, switch or end any object: memory lasts until the end of the frame, and every step asks anew.
void GameObject::Refresh() {
  // Reads the parent's stored state, so a parent has to be refreshed before its children.
  const bool isShown = IsAlive() && !_isAsleep && _isActive && (!_parent || _parent->_isShown);
  const bool hasChanged = isShown != _isShown;
  _isShown = isShown;
  // Hidden before and after: nothing below can have become shown. An object that stays shown still
  // goes on to its components and children.
  if (!isShown && !hasChanged) return;
  if (hasChanged && !isShown) _wentInFrame = CurrentFrame().number;
  // Hidden and shown again within frame 40, it keeps its old frame; shown again in 41, it stands
  // since 41.
  if (hasChanged && isShown && _wentInFrame != CurrentFrame().number) StandAnew();  // else nobody saw it go
  // A copy, because a hook that adds a component changes _components during the loop.
  std::vector<Component*> components;
  for (const auto& component : _components) components.push_back(component.get());
  for (Component* component : components) {
    component->Refresh();
    if (!isShown) Routines::StopAllOf(component, Until::Inactive);
  }
  // A child that a hook has moved elsewhere was already refreshed by SetParent.
  for (GameObject* child : Children())
    if (child->_parent == this) child->Refresh();
}

Component& GameObject::AddComponent(const ComponentClass& type) {
  Component& component = *_components.emplace_back(type.create());
  component._object = this;
  component._class = &type;
  if (type.role != CanvasRole::None) _canvasComponents.push_back(&component);
  if (_isShown) component.Refresh();
  return component;
}

// Every call is looked up and its argument checked before the first one runs, so an argument that
// doesn't fit leaves nothing half done.
std::function<void()> GameObject::PrepareCall(std::string_view method, const Json& argument) const {
  std::vector<std::function<void()>> calls;
  try {
    for (Component* component : GetComponents<Component>())
      if (auto call = component->Class().prepareCall(*component, method, argument)) calls.push_back(std::move(call));
  } catch (const JsonError& error) {
    const std::string_view reason = error.what();
    throw JsonError(fmt::format("{}{}{}", method, reason.starts_with(':') ? "" : ": ", reason));
  }
  if (calls.empty()) throw JsonError(fmt::format("{} has no method {}", Path(), method));
  return [calls = std::move(calls)] {
    for (const auto& call : calls) call();
  };
}

void GameObject::KeepAcrossScenes() {
  if (_parent) SetParent(nullptr, true);
  // Cleared after SetParent, which would otherwise fill in the old root's scene.
  _scene.clear();
}

void GameObject::Destroy() { World::Get()._endingObjects.push_back(this); }

void GameObject::End() {
  // The flag is set before the hooks run, so a hook that ends this object again returns here.
  if (!IsAlive() || std::exchange(_isEnding, true)) return;
  for (Component* component : GetComponents<Component>()) component->End();
  for (GameObject* child : Children()) child->End();
  _isShown = false;
  EndLife();
}

void GameObject::DestroyAtOnce() {
  if (!IsAlive() || _isEnding) return;  // its own last hooks may ask for it again
  End();
  // Leaves only after End, so the last hooks still find the object in its place. Its children go
  // with it, as it owns them.
  World::Get()._deadObjects.push_back(Leave());
}

}  // namespace vexmo
