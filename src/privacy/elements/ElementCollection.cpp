/*
 * Keeps the elements of a screen in order, so they can be destroyed together.
 */
#include "privacy/elements/ElementCollection.h"

namespace vexmo::privacy {

ElementCollection& ElementCollection::Add(BaseElement& element) {
  _elements.emplace_back(element);
  return *this;
}

ElementCollection& ElementCollection::Remove(const BaseElement& element) {
  const auto found = std::find(_elements.begin(), _elements.end(), &element);
  // An element that is not in the list is ignored.
  if (found != _elements.end()) _elements.erase(found);
  return *this;
}

void ElementCollection::Clear() {
  // The list is emptied before anything is destroyed, so a call to Remove meanwhile cannot disturb
  // this loop.
  for (const auto& element : std::exchange(_elements, {}))
    if (element) element->Object().Destroy();
}

}  // namespace vexmo::privacy
