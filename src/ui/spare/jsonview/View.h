#pragma once

#include <queue>

#include "ui/spare/jsonview/ViewParameters.h"

namespace vexmo::ui {

template <class T>
struct ITreeElement {
  virtual ~ITreeElement() = default;
  virtual T* Parent() const = 0;
  virtual std::vector<T*> Children() const = 0;
};

// A tree from its root downwards, level by level.
template <class T>
std::vector<T*> ElementsByLevel(T* root) {
  std::vector<T*> elements;
  std::queue<T*> waiting({root});
  for (; !waiting.empty(); waiting.pop())
    if (T* element = waiting.front()) {
      elements.push_back(element);
      for (T* child : element->Children()) waiting.push(child);
    }
  return elements;
}

// A view that is set up from parameters and may hold others: the component on the root of its template.
class View : public Component, public ITreeElement<View> {
 public:
  // Changes the parameters that a view is about to be set up with. None leaves them as they are.
  using Initializer = std::function<void(ViewParameters& parameters)>;

  Event<View&> OnSetup;  // whenever Initialized is set

  bool Initialized() const { return _initialized; }
  void SetInitialized(bool initialized);

  View* Parent() const override;
  std::vector<View*> Children() const override;
  virtual GameObject* ChildContainer() const { return nullptr; }
  bool SupportsChildren() const { return ChildContainer(); }
  virtual const std::type_info* ParameterType() const { return nullptr; }
  bool TakesParameters() const { return ParameterType(); }

  virtual void Setup(const Initializer& initializer) = 0;

  static void DestroyChildren(GameObject& parent);

 private:
  bool _initialized = false;
};

}  // namespace vexmo::ui
