#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <map>
#include <mutex>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::server {

struct PushMessage {
  int64_t number = 0;  // of the device; it asks for those after the last one it had
  std::string messageId;
  std::map<std::string, std::string> data;

  static constexpr auto Fields() {
    return FieldTable(Field("number", &PushMessage::number), Field("messageId", &PushMessage::messageId),
                      Field("data", &PushMessage::data));
  }
};

// Messages for devices, which keep a request open until there is one.
class Pushes {
 public:
  void Notify(const std::string& token, const std::string& observablePath);
  // Those after this number, of which the device has had the others.
  std::deque<PushMessage> Wait(const std::string& token, int64_t after, std::chrono::milliseconds longest);
  void Stop();  // lets everybody go

 private:
  std::mutex _lock;
  std::condition_variable _news;
  std::map<std::string, std::deque<PushMessage>> _waiting;
  int64_t _lastNumber = 0;
  bool _isStopped = false;
};

}  // namespace vexmo::server
