/*
 * Turns a chat message's timestamp into a UTC date, and that date into the message's age.
 */
#pragma once

#include "backend/chat/ChatThread.h"
#include "engine/core/Clock.h"
#include "services/time/CommonHelper.h"

namespace vexmo::duel {

struct ChatMessageExtionsion {
  static DateTime Date(const backend::ChatMessage& message) {  // UTC
    return services::CommonHelper::TimestampInMilliSeconds(message.Timestamp);
  }
  // Negative when the message is dated ahead of Clock.
  static TimeSpan GetElapsedTime(const backend::ChatMessage& message) { return Clock::UtcNow() - Date(message); }
};

}  // namespace vexmo::duel
