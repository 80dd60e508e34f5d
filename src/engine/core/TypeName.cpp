/*
 * Demangles a runtime type name and cuts the namespaces before it, keeping the raw name if
 * demangling fails.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace vexmo {

std::string TypeName(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                         std::free);
  const std::string name = text ? text.get() : type.name();
  // Colons inside template arguments mustn't count: "a::Box<b::Item>" gives "Box<b::Item>".
  const std::string outer = name.substr(0, name.find('<'));
  const auto colon = outer.rfind("::");
  return colon == outer.npos ? name : name.substr(colon + 2);
}

}  // namespace vexmo
