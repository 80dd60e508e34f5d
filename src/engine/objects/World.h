#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/objects/GameObject.h"

namespace vexmo {

// Every living object, and the hooks that a frame calls on it.
class World {
 public:
  static World& Get();

  // The steps of a frame, in its order.
  void RunStarts();
  void RunFixedUpdates(double gameTime);
  void RunUpdates();
  void RunLateUpdates();
  void ReportRectChanges();
  void DestroyPending();

  void Pause(bool isPaused);
  void Focus(bool hasFocus);
  void Quit();

  std::vector<GameObject*> Roots() const;
  // In the loaded scenes and among the kept objects; inactive ones only when asked for.
  template <class T>
  T* Find(bool withInactive = false) const {
    for (const auto& root : _roots)
      if (withInactive || root->IsActive())
        if (T* found = root->GetComponentInChildren<T>(withInactive)) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> FindAll(bool withInactive = false) const {
    std::vector<T*> found;
    for (const auto& root : _roots)
      if (withInactive || root->IsActive())
        for (T* each : root->GetComponentsInChildren<T>(withInactive)) found.push_back(each);
    return found;
  }
  GameObject* FindByTag(std::string_view tag) const;
  std::vector<GameObject*> FindAllByTag(std::string_view tag) const;

  void DestroyScene(const std::string& scene);
  void DestroyAll();
  // New objects without a parent belong to this scene.
  const std::string& LoadingScene() const { return _loadingScene; }
  void SetLoadingScene(std::string scene) { _loadingScene = std::move(scene); }

 private:
  friend class Component;
  friend class GameObject;

  struct HookList {
    std::vector<Component*> components;  // none where one left while the list is walked
    void Add(Component& component);
    void Remove(Component& component);
    template <class Hook>
    void Run(std::string_view name, const Hook& hook);
  };

  void Listen(Component& component);
  void Unlisten(Component& component);
  template <class Hook>
  void ForEachComponent(std::string_view name, const Hook& hook);

  std::vector<std::unique_ptr<GameObject>> _roots;
  std::vector<std::unique_ptr<GameObject>> _deadObjects;
  std::vector<std::unique_ptr<Component>> _deadComponents;
  std::vector<Ref<GameObject>> _endingObjects;
  std::vector<Ref<Component>> _endingComponents;
  HookList _starting, _updated, _updatedLate, _updatedFixed, _watchingRect;
  std::string _loadingScene;
  double _fixedTime = -1;
};

}  // namespace vexmo
