#pragma once

#include "solo/single/standard/SingleModeStandardQuestionContainer.h"
#include "solo/widgets/SingleModeViewComponent.h"

namespace vexmo::solo {

// The panel that holds the questions of a standard level.
class SingleModeStandardQuestionViewComponent : public SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, const SingleModeConfig& config, Action<bool, bool, int> finished);

  static constexpr auto Fields() {
    return ExtendFields<SingleModeViewComponent>(
        Field("container", &SingleModeStandardQuestionViewComponent::_container));
  }

 private:
  Ref<SingleModeStandardQuestionContainer> _container;
};

}  // namespace vexmo::solo
