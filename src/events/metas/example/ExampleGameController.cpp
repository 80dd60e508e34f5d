#include "events/framework/AbstractGameController.h"

namespace vexmo::events {

// The pattern for a new game mode. All that this one does stands in its view.
class ExampleGameController : public AbstractGameController {
 public:
  std::vector<std::string> GetCategoryIds() const override { return {""}; }
};

const RegisterAsset<ExampleGameController> exampleGameController("ExampleGameController");

}  // namespace vexmo::events
