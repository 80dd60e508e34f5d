#pragma once

#include "party/ViewComponent.h"
#include "party/round/PartyEventLogoComponent.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::party {

class PartyModeParticipantsView;
class PartyModeRoom;

// The first phase of a round: shows the party's logo, joins its room, and lets the players arrive.
class PartyIntroViewComponent : public ViewComponent {
 public:
  // `finished` comes once, with whether the round can be played. A limit of 0 seconds is none.
  void Show(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants, int timeLimit,
            Action<bool> finished);

  static constexpr auto Fields() {
    using I = PartyIntroViewComponent;
    return FieldTable(Field("logo", &I::_logo), Field("loader", &I::_loader));
  }

 private:
  Routine Run(std::shared_ptr<PartyEventData> event, Ref<PartyModeParticipantsView> participants, int timeLimit);
  Routine Join(std::shared_ptr<PartyEventData> event, int timeLimit);
  Routine GameRoomLoaded(std::shared_ptr<PartyEventData> event, Ref<PartyModeParticipantsView> participants);
  void Finished(bool isSuccess);

  Ref<PartyEventLogoComponent> _logo;
  Ref<ui::LoaderSmall> _loader;

  Action<bool> _finished;
  DelayedCall _timeout;
};

}  // namespace vexmo::party
