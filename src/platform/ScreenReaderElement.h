#pragma once

#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace vexmo {
class Text;
}

namespace vexmo::platform {

// What is on or off, or in another state that only the eye sees; on an element's object or below.
class SpokenState {
 public:
  virtual ~SpokenState() = default;
  virtual std::string State() const = 0;
};

// One of several alike, such as a friend's card. Its list may give it to another friend; the reader goes along with the
// one that it read.
class SpokenItem {
 public:
  virtual ~SpokenItem() = default;
  virtual std::string ItemId() const = 0;  // whom or what it shows
};

// Makes an object known to the screen reader. Switched off, it is passed over.
class ScreenReaderElement : public Component {
 public:
  std::string SpokenText;  // what the reader says when it comes here; empty for the first text below, or a field's
  Event<> Selected;        // it came here

  std::string Words() const;  // all that is said; without any the reader doesn't stop here

  static constexpr auto Fields() {
    return FieldTable(Field("text", &ScreenReaderElement::SpokenText), Optional("label", &ScreenReaderElement::_label));
  }

 private:
  Ref<Text> _label;  // names what the field or the number holds
};

}  // namespace vexmo::platform
