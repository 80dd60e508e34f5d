#pragma once

#include <string>

#include "engine/data/Json.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// Counts what players do. On a desktop the events stand in the diary analytics.log.
class Analytics : public Replaceable<Analytics> {
 public:
  // Parameters are an object of texts and numbers.
  virtual void LogEvent(const std::string& name, const Json& parameters = Json::object()) = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetCollection(bool isOn) = 0;  // on at first

  static std::unique_ptr<Analytics> Make();
};

}  // namespace vexmo::platform
