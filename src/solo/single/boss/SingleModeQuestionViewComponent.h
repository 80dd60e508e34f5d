#pragma once

#include "party/SingleModeViewComponent.h"
#include "solo/single/boss/SingleModeBossQuestionContainer.h"

namespace vexmo::solo {

// The panel that holds the questions of a boss level.
class SingleModeQuestionViewComponent : public party::SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants, Action<> finished);

  static constexpr auto Fields() {
    return ExtendFields<party::SingleModeViewComponent>(
        Field("container", &SingleModeQuestionViewComponent::_container));
  }

 private:
  Ref<SingleModeBossQuestionContainer> _container;
};

}  // namespace vexmo::solo
