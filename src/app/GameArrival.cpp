#include "engine/objects/ComponentClass.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::app {

namespace {

// Lifts the cover that the login leaves over the game.
class GameArrival : public Component {
 public:
  void Start() override { ui::LoadingIndicatorFullscreen::Hide(); }
};

const RegisterComponent<GameArrival> registration("GameArrival");

}  // namespace

}  // namespace vexmo::app
