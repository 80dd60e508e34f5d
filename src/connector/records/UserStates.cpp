#include "connector/records/UserStates.h"

namespace vexmo::connector {

OptionalText UserStateValidator::ValidateNamespace(OptionalText nameSpace) {
  const auto isAllowed = [](char c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_' || c == '-';
  };
  if (nameSpace &&
      (nameSpace->empty() || nameSpace->size() > 25 || !std::all_of(nameSpace->begin(), nameSpace->end(), isAllowed)))
    throw std::invalid_argument("Invalid namespace " + *nameSpace);
  return nameSpace;
}

std::string UserStateValidator::ValidateType(std::string type) {
  if (type.empty()) throw std::invalid_argument("user state type must be provided");
  return type;
}

void UserStateValidator::CheckBatchSize(size_t size) {
  if (size == 0) throw std::invalid_argument("minimum batch size error");
  if (size > MaxUserStateBatchSize) throw std::invalid_argument("batch size too big");
}

}  // namespace vexmo::connector
