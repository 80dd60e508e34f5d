#include "privacy/support/SupportChatApiStub.h"

#include "services/core/CoreLogger.h"

namespace vexmo::privacy {

void SupportChatApiStub::Warn(std::string_view operation) {
  services::CoreLogger::LogWarning(fmt::format("{}: the support chat doesn't work here, a stub is used", operation));
}

}  // namespace vexmo::privacy
