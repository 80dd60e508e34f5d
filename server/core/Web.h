#pragma once

#include <map>
#include <string>
#include <vector>

namespace vexmo::server {

// Plain HTTP, beside the game's signed requests: pictures and pages.
struct WebRequest {
  std::vector<std::string> groups;            // what the groups of the route's pattern matched
  std::map<std::string, std::string> values;  // of the address's query and of a posted form

  std::string Value(const std::string& name) const { return values.contains(name) ? values.at(name) : ""; }
};

// It is sent with a tag, and not sent to whoever shows that tag.
struct WebAnswer {
  int status = 200;
  std::string contentType = {};
  std::string content = {};
};

}  // namespace vexmo::server
