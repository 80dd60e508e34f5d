#pragma once

#include "solo/single/boss/SingleModeBossQuestionContainer.h"
#include "solo/widgets/SingleModeViewComponent.h"

namespace vexmo::solo {

// The panel that holds the questions of a boss level.
class SingleModeQuestionViewComponent : public SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants, Action<> finished);

  static constexpr auto Fields() {
    return ExtendFields<SingleModeViewComponent>(Field("container", &SingleModeQuestionViewComponent::_container));
  }

 private:
  Ref<SingleModeBossQuestionContainer> _container;
};

}  // namespace vexmo::solo
