#pragma once

#include "engine/data/Fields.h"

namespace vexmo::social {

struct ChatConfig {
  static constexpr const char* Key = "ChatConfig";

  int RefreshAfterResumeDelay = 10;  // seconds for which a refresh is good enough when the game comes back

  static constexpr auto Fields() {
    return FieldTable(Field("RefreshAfterResumeDelay", &ChatConfig::RefreshAfterResumeDelay));
  }
};

}  // namespace vexmo::social
