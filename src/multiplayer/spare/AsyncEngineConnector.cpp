/*
 * Queues each command together with a response object that the caller also holds, so whoever sends
 * the pulled batch can fill it in.
 */
#include "multiplayer/spare/AsyncEngineConnector.h"

namespace vexmo::multiplayer {

std::shared_ptr<AsyncEngineCommandResponse> AsyncEngineConnector::SendCommand(CommonEngineCommandRequest request) {
  auto response = std::make_shared<AsyncEngineCommandResponse>();
  _pending.push_back({std::move(request), response});
  return response;
}

}  // namespace vexmo::multiplayer
