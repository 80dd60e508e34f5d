#include "account/state/PersistedState.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "shell/startup/HomeArrival.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

// Greeting and arrival popups would get in the way of every walk, so only those that ask for them have them.
const Steps registered([](Walk& walk) {
  const auto hasArrivals = std::make_shared<bool>(false);
  walk.Teach("arrivals", [hasArrivals](const Step& step) { *hasArrivals = step.Word(1) == "on"; });
  walk.OnEveryStart([hasArrivals] {
    Scenes::Loaded().Add([hasArrivals](const std::string& scene) {
      if (scene == "GameScene")
        Templates::Named("HomeView").GetComponent<shell::HomeArrival>()->SetEnabled(*hasArrivals);
    });
  });
});

}  // namespace

}  // namespace vexmo::walks
