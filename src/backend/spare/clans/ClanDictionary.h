#pragma once

#include <string>

#include "connector/Request.h"

namespace vexmo::backend {

// The members of a clan write what they like into its dictionaries. The text is read when somebody asks for it; one
// that is no JSON object counts as empty.
class ClanDictionary {
 public:
  void UpdateDictionary(const connector::OptionalText& payload);  // none leaves it as it is

  const Json& ReadDictionary();
  bool ContainsKey(const std::string& key) { return ReadDictionary().contains(key); }
  const Json& GetValue(const std::string& key) { return ReadDictionary().at(key); }

 private:
  void ParseDictionary();

  Json _dictionary = Json::object();
  std::string _payload;
  bool _isDirty = false;
};

}  // namespace vexmo::backend
