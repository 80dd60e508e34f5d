/*
 * Joins a level's controller to the question container: data and config go down through Show, and
 * the round's result comes back through an Action.
 */
#pragma once

#include "party/SingleModeViewComponent.h"
#include "solo/single/standard/SingleModeStandardQuestionContainer.h"

namespace vexmo::solo {

// The panel that holds the questions of a standard level.
class SingleModeStandardQuestionViewComponent : public party::SingleModeViewComponent {
 public:
  // finished gets success, whether a video was tried, and the correct answers, in that order.
  void Show(SingleModeGameData& gameData, const SingleModeConfig& config, Action<bool, bool, int> finished);

  static constexpr auto Fields() {
    return ExtendFields<party::SingleModeViewComponent>(
        Field("container", &SingleModeStandardQuestionViewComponent::_container));
  }

 private:
  Ref<SingleModeStandardQuestionContainer> _container;
};

}  // namespace vexmo::solo
