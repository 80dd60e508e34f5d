/*
 * Passes the map's walks from the bus to the model, and the view's arrivals back to the bus.
 */
#include "solo/map/avatar/AvatarController.h"

namespace vexmo::solo {

using services::Broadcaster;

// Keeps a reference, so the model must outlive it.
AvatarController::AvatarController(AvatarModel& model) : _model(model) {
  Broadcaster::Subscribe<AvatarPositionMessage>().Do({this, &AvatarController::UpdatePosition});
}

void AvatarController::PositionIndexReached(Vector3 position, int index,
                                            AvatarPositionReachedMessage::State state) const {
  Broadcaster::Publish(AvatarPositionReachedMessage{.Index = index, .PositionState = state, .Position = position});
}

}  // namespace vexmo::solo
