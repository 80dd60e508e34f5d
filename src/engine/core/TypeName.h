#pragma once

#include <string>
#include <typeinfo>

namespace vexmo {

// A class's own name without namespaces, for log lines and names derived from types.
std::string TypeName(const std::type_info& type);

template <class T>
std::string TypeName() {
  return TypeName(typeid(T));
}

}  // namespace vexmo
