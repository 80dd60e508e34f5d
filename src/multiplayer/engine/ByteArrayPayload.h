#pragma once

#include <memory>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::multiplayer {

// Opaque bytes of a command or a state. No bytes at all differ from zero bytes. Copies share them until one is set.
class ByteArrayPayload {
 public:
  ByteArrayPayload() = default;
  explicit ByteArrayPayload(std::string bytes) { SetByteArray(std::move(bytes)); }

  bool Empty() const { return !_bytes; }
  const std::string& GetByteArray() const;  // throws when it is empty
  void SetByteArray(std::string bytes);

 private:
  std::shared_ptr<const std::string> _bytes;
};

// Base64, or null.
void ReadJson(const Json& json, ByteArrayPayload& payload);
void WriteJson(Json& json, const ByteArrayPayload& payload);

// The games keep their own records in byte payloads, as JSON.
struct BytePayloadUtil {
  template <class T>
  static std::string ToJson(const T& record) {
    return ToText(record);
  }
  template <class T>
  static T FromJson(const ByteArrayPayload& payload) {
    return FromText<T>(payload.GetByteArray(), "byte payload");
  }
};

}  // namespace vexmo::multiplayer
