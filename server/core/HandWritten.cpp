/*
 * Checks JSON written by people against the record that was read from it, walking both side by
 * side. Errors get their path from the inside out, as each level catches the error and refuses
 * again with its own name.
 */
#include "server/core/HandWritten.h"

#include <fmt/format.h>

namespace vexmo::server {

void RefuseUnknownMembers(const Json& written, const Json& known) {
  // Lists of different lengths are not compared, since their elements can't be paired.
  if (written.is_array() && known.is_array() && written.size() == known.size())
    for (size_t i = 0; i < written.size(); ++i) RefuseUnknownMembers(written[i], known[i]);
  if (!written.is_object() || !known.is_object()) return;
  for (const auto& [name, value] : written.items()) {
    const Json* member = FindMember(known, name);
    if (!member) throw JsonError(name + ": there is no such member");
    try {
      RefuseUnknownMembers(value, *member);
    } catch (const JsonError& error) {
      fields::RefuseMember(name, error);
    }
  }
}

void RefuseElement(const Json& element, const JsonError& inside) {
  if (!element.is_object() || element.empty()) throw inside;
  fields::RefuseMember(fmt::format("[{} {}]", element.items().begin().key(), JsonText(element.front())), inside);
}

void RefuseFile(const std::string& file, const JsonError& inside) {
  const std::string_view rest = inside.what();
  // An inner text ": x" gives "a.json: x", and "b: x" gives "a.json: b: x".
  throw JsonError(fmt::format("{}{}{}", file, rest.starts_with(':') ? "" : ": ", rest));
}

}  // namespace vexmo::server
