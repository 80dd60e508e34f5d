#pragma once

#include "privacy/elements/BaseElement.h"

namespace vexmo::privacy {

// The elements of one screen, which go together.
class ElementCollection {
 public:
  const std::vector<Ref<BaseElement>>& List() const { return _elements; }
  size_t Count() const { return _elements.size(); }
  ElementCollection& Add(BaseElement& element);
  ElementCollection& Remove(const BaseElement& element);
  void Clear();

 private:
  std::vector<Ref<BaseElement>> _elements;
};

}  // namespace vexmo::privacy
