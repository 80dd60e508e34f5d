#include "connector/records/Users.h"

namespace vexmo::connector {

OptionalText User::UsernameStripped() const {
  auto stripped = username;
  if (stripped) std::erase_if(*stripped, [](char c) { return c == '\r' || c == '\n'; });
  return stripped;
}

}  // namespace vexmo::connector
