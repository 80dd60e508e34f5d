/*
 * Defines the base that screens build on: a model, a collection of elements, and hooks around
 * showing and hiding. Subclasses fill the column through Add, which makes, labels and records an
 * element in one step.
 */
#pragma once

#include "privacy/elements/ElementCollection.h"
#include "privacy/elements/ElementFactory.h"
#include "privacy/navigation/ViewModels.h"

namespace vexmo::privacy {

class NavigationController;

// A screen of the help centre: a column of elements.
class ViewController : public Component {
 public:
  // Show and Hide raise the "Will" events before they switch the object; the other two come from
  // OnEnable and OnDisable.
  Event<> OnWillShow, OnShown, OnWillHide, OnHidden;
  ViewModelRef Model;

  virtual void Show();
  virtual void Hide();

  ElementCollection& Collection() { return _collection; }
  const ElementFactory& Factory();

  void TriggerOnWillShow() { OnWillShow(); }
  void TriggerOnShown() { OnShown(); }
  void TriggerOnWillHide() { OnWillHide(); }
  void TriggerOnHidden() { OnHidden(); }

  // Final, so that a subclass can't skip the column's layout; its own set-up goes into OnAwake,
  // which runs first.
  void Awake() final;
  void OnEnable() override { TriggerOnShown(); }
  void OnDisable() override { TriggerOnHidden(); }
  void OnDestroy() override;

 protected:
  virtual void OnAwake() {}
  static NavigationController& Navigation();

  // At the end of the column, and of the collection.
  template <class Element>
  Element& Add(const std::string& text) {
    // A null result means that no element could be made, and the throw keeps it out of the
    // collection.
    Element* element = Factory().AddElement<Element>(Object());
    if (!element) throw std::logic_error("the help centre has no template for " + TypeName<Element>());
    element->SetText(text);
    _collection.Add(*element);
    return *element;
  }

 private:
  ElementCollection _collection;
  std::optional<ElementFactory> _factory;
};

}  // namespace vexmo::privacy
