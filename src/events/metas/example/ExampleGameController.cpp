#include "events/framework/AbstractGameController.h"
#include "events/framework/GameEventService.h"
#include "events/metas/example/ExampleGameViewModel.h"

namespace vexmo::events {

// The pattern for a new game mode. All that this one does stands in its view.
class ExampleGameController : public AbstractGameController {
 public:
  std::vector<std::string> GetCategoryIds() const override { return {""}; }

  void Show() override {
    Service().KeepEntry();  // the round has begun
    const auto model = std::make_shared<ExampleGameViewModel>();
    model->LevelConfig = GetLevelCustomConfig<ExampleGameLevelConfig>().value_or(ExampleGameLevelConfig());
    View()->SetModel(model);
  }
};

const Register<ExampleGameController> registered;

}  // namespace vexmo::events
