#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "platform/PushMessaging.h"

namespace vexmo::server {

// Messages for devices, which keep a request open until there is one.
class Pushes {
 public:
  using Message = platform::PushMessage;

  explicit Pushes(size_t mostWaiting) : _mostWaiting(mostWaiting) {}

  void Notify(const std::string& token, int64_t userId, const std::string& observablePath);
  // What was sent to the device for an earlier player is not for the one who has it now.
  void ForgetAllBut(const std::string& token, int64_t userId);
  // Those with a number above this one. A device waits once: its earlier request is let go. So is the longest one of
  // all when too many wait, first of those devices on which nobody plays; it asks again.
  std::vector<Message> Wait(const std::string& token, bool hasPlayer, int64_t after, std::chrono::milliseconds longest);
  void Stop();  // lets everybody go

 private:
  struct Sent {
    std::string token;
    int64_t userId;
    Message message;
  };

  const size_t _mostWaiting;
  std::mutex _lock;
  std::condition_variable _news;
  std::deque<Sent> _messages;
  std::map<std::string, std::pair<bool, int64_t>> _waiting;  // whether a device has a player, and its latest request
  int64_t _lastRequest = 0;
  int64_t _lastNumber = 0;
  bool _isStopped = false;
};

}  // namespace vexmo::server
