/*
 * Finds the scene's multiplayer behaviour and remembers it for the whole process. Instance
 * searches the world only while none is known, and Awake and Start call it so that this happens
 * early. The client itself exists only after InitMultiplayer.
 */
#include "multiplayer/spare/CorvelMultiplayerBehaviour.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/World.h"

namespace vexmo::multiplayer {

namespace {

struct KnownBehaviour {
  Ref<CorvelMultiplayerBehaviour> instance;
};

}  // namespace

CorvelMultiplayerBehaviour* CorvelMultiplayerBehaviour::Instance() {
  Ref<CorvelMultiplayerBehaviour>& known = ProcessWide<KnownBehaviour>().instance;
  if (!known) known = World::Get().Find<CorvelMultiplayerBehaviour>();
  return known;
}

void CorvelMultiplayerBehaviour::InitMultiplayer(connector::QueueExecutor& queueExecutor,
                                                 connector::CorvelCache& corvelCache) {
  // Only the address is kept, so the executor must outlive its use through this component.
  _queueExecutor = &queueExecutor;
  // A second call destroys the earlier client before it builds the new one.
  _multiplayer.emplace(queueExecutor, corvelCache);
}

const Register<CorvelMultiplayerBehaviour> registered;

}  // namespace vexmo::multiplayer
