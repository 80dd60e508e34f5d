#pragma once

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ads {

// An example of listening to a format: after Init it logs all that the format says.
class ExampleListeners : public Component {
 public:
  void Init();

 protected:
  virtual void Listen() = 0;
  void LogEach(const char* format, std::initializer_list<std::pair<const char*, Event<>*>> events);
};

}  // namespace vexmo::ads
