#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "platform/PushMessaging.h"

namespace vexmo::server {

// Messages for devices, which keep a request open until there is one.
class Pushes {
 public:
  using Message = platform::PushMessage;

  void Send(const std::string& receiver, Message message);  // a device's token or a topic
  void Notify(const std::string& token, const std::string& observablePath);
  // Those to any of the receivers with a number above this one.
  std::vector<Message> Wait(const std::set<std::string>& receivers, int64_t after, std::chrono::milliseconds longest);
  void Stop();  // lets everybody go

 private:
  std::mutex _lock;
  std::condition_variable _news;
  std::deque<std::pair<std::string, Message>> _messages;
  int64_t _lastNumber = 0;
  bool _isStopped = false;
};

}  // namespace vexmo::server
