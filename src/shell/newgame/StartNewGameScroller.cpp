#include "shell/newgame/StartNewGameScroller.h"

#include "backend/HubModules.h"
#include "duel/config/SpecialQuizConfig.h"
#include "platform/ScreenReader.h"
#include "shell/newgame/modes/ModeCellData.h"

namespace vexmo::shell {

const RegisterComponent<StartNewGameScroller> startNewGameScroller("StartNewGameScroller");

void StartNewGameScroller::AddCells() {
  using duel::SpecialQuizConfig;
  if (_specialQuizzesView && backend::ClientProperty<SpecialQuizConfig>(SpecialQuizConfig::key).IsBannerShown())
    AddCell<newgame::SpecialQuizBannerCellData>().View = _specialQuizzesView;
  AddCell<newgame::ClassicDuelCellData>();
  AddInviteFriendsCell();
}

}  // namespace vexmo::shell
