#include "social/spare/roomchat/VexmoChatResponse.h"

#include "account/VexmoUserExtensions.h"
#include "backend/VantorConfig.h"
#include "engine/core/Clock.h"

namespace vexmo::social::roomchat {

namespace {
constexpr int ProductionApplication = 27, TestApplication = 41;
}

std::string ChatMessage::GetChatMessageId(const std::string& gameId, int messageIndex) {
  return fmt::format("{}|{}", gameId, messageIndex);
}

TimeSpan ChatMessage::GetElapsedTime() const { return Clock::UtcNow() - messageTime; }

std::string VexmoChatResponse::CacheIdentifier() const {
  if (cacheKey && !cacheKey->empty()) return *cacheKey;
  const auto environment = backend::VantorConfig::Instance().GetEnvironment();
  return fmt::format("{}_{}_{}",
                     environment == decltype(environment)::Production ? ProductionApplication : TestApplication,
                     account::VexmoUserExtensions::GetLocalUserId(), roomId);
}

std::string VexmoChatResponse::TryGetGameId() const {
  return messages.Items().empty() ? "" : messages.Items().front().GetGameId();
}

}  // namespace vexmo::social::roomchat
