#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Promise.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

class Device : public Replaceable<Device> {
 public:
  virtual std::string Id() = 0;  // made at the first start and kept
  virtual std::string Model() = 0;
  virtual std::string OperatingSystem() = 0;
  virtual std::string Language() = 0;                // its English name, such as "Swedish"
  virtual std::string Locale() = 0;                  // language_COUNTRY, such as "sv_SE"
  virtual Promise<std::string> AdvertisingId() = 0;  // empty when there is none

  virtual std::string AppVersion() = 0;
  virtual bool IsDebugBuild() = 0;

  // Whether there is a network on which the game server can be reached. One on this machine needs none.
  virtual bool IsOnline() = 0;
  virtual void UseServer(const std::string& /*address*/) {}
  bool IsInFlightMode = false;  // then it is offline

  virtual int64_t AllocatedMemory() = 0;  // by this program, in bytes
  Event<> LowMemory;

  static std::unique_ptr<Device> Make();
};

}  // namespace vexmo::platform
