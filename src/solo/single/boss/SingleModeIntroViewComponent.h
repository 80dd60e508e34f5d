#pragma once

#include "party/SingleModeViewComponent.h"
#include "party/round/PartyEventLogoComponent.h"
#include "solo/single/boss/SingleModeParticipantsView.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::solo {

// Shows the chosen category while the questions of a boss level are fetched, and then lets the two arrive.
class SingleModeIntroViewComponent : public party::SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants,
            Action<bool> onComplete);  // false when no question came

  static constexpr auto Fields() {
    using I = SingleModeIntroViewComponent;
    return ExtendFields<party::SingleModeViewComponent>(Field("logo", &I::_logo), Field("loader", &I::_loader));
  }

 private:
  Routine Run(Ref<SingleModeGameData> gameData, Ref<SingleModeParticipantsView> participants, Action<bool> onComplete);

  Ref<party::PartyEventLogoComponent> _logo;
  Ref<ui::LoaderSmall> _loader;
};

}  // namespace vexmo::solo
