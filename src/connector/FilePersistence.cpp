#include "connector/FilePersistence.h"

#include <any>
#include <string>

namespace vexmo::connector {

bool FilePersistence::PutRaw(const std::string& name, std::string_view text) {
  FileOnlyPersistence::PutRaw(name, text);
  _memory.erase(name);
  return true;
}

bool FilePersistence::Remove(const std::string& name) {
  const bool hadFile = FileOnlyPersistence::Remove(name);
  return _memory.erase(name) > 0 || hadFile;
}

bool FilePersistence::Contains(const std::string& name) {
  return _memory.contains(name) || FileOnlyPersistence::Contains(name);
}

const std::any* FilePersistence::Recall(const std::string& name) const {
  const auto found = _memory.find(name);
  return found == _memory.end() ? nullptr : &found->second;
}

}  // namespace vexmo::connector
