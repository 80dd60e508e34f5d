#include "economy/rewards/EntryFee.h"
#include "events/framework/AbstractGameController.h"

namespace vexmo::events {

// The pattern for a new game mode. All that this one does stands in its view.
class ExampleGameController : public AbstractGameController {
 public:
  std::vector<std::string> GetCategoryIds() const override { return {""}; }
  void Show() override { economy::EntryFee::Keep(); }  // the round has begun
};

const Register<ExampleGameController> registered;

}  // namespace vexmo::events
