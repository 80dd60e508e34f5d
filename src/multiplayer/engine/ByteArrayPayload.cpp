/*
 * Keeps bytes behind a shared pointer, where null means none at all, and maps them to Base64 or
 * null in JSON.
 */
#include "multiplayer/engine/ByteArrayPayload.h"

#include "engine/core/Encoding.h"

namespace vexmo::multiplayer {

const std::string& ByteArrayPayload::GetByteArray() const {
  if (!_bytes) throw std::runtime_error("the byte payload is empty");
  return *_bytes;
}

void ByteArrayPayload::SetByteArray(std::string bytes) {
  // Points to a new string, so copies made earlier keep the old bytes.
  _bytes = std::make_shared<const std::string>(std::move(bytes));
}

void ReadJson(const Json& json, ByteArrayPayload& payload) {
  payload = json.is_null() ? ByteArrayPayload() : ByteArrayPayload(FromBase64(fields::ToText(json)));
}

void WriteJson(Json& json, const ByteArrayPayload& payload) {
  json = payload.Empty() ? Json() : Json(ToBase64(payload.GetByteArray()));
}

}  // namespace vexmo::multiplayer
