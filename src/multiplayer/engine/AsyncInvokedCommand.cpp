/*
 * Turns a command into its sent form: the dictionary as JSON text, the bytes as Base64, and an
 * empty payload as an unset field.
 */
#include "multiplayer/engine/AsyncInvokedCommand.h"

#include "connector/records/Multiplayer.h"
#include "engine/core/Encoding.h"

namespace vexmo::multiplayer {

connector::EngineCommand CommonEngineCommandRequest::ToEngineCommand() const {
  connector::EngineCommand sent{.command = Command};
  if (!GenericPayload.Empty()) sent.genericPayload = JsonText(GenericPayload.GetPayloadDictionary());
  if (!Payload.Empty()) sent.payload = ToBase64(Payload.GetByteArray());
  return sent;
}

}  // namespace vexmo::multiplayer
