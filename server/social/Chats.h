#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

void RequireChatMessage(const std::string& text);  // neither empty nor too long

// The players' chat threads.
class Chats {
 public:
  using Listener = std::function<void(Call&, int64_t recipient)>;

  explicit Chats(Handlers& handlers);

  // The caller writes in the thread that they have with the other one alone, which is started if need be.
  void WriteTo(Call& call, int64_t other, const std::string& text);
  // Hears of what the caller has written, once for each of those who get it.
  void OnMessage(Listener listener) { _listeners.push_back(std::move(listener)); }

 private:
  void Write(Call& call, int64_t thread, const std::string& text, bool isSystem);

  std::vector<Listener> _listeners;
};

}  // namespace vexmo::server
