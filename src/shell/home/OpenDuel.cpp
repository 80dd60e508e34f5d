#include "shell/home/OpenDuel.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/view/GameViewModel.h"
#include "multiplayer/game/RefreshService.h"
//@duel #include "duel/view/OpenGameView.h"

namespace vexmo::shell {

using Model = duel::ClassicDefaultGameViewModel;

void ContinueDuel([[maybe_unused]] const std::string& roomId) {
  //@duel duel::OpenGameView(std::make_shared<Model>(Model::StartReasons::Continue, roomId));
}

void OpenRandomDuel() {
  const multiplayer::RoomPtr room = duel::ClassicRefreshResultExtensions::GetAnyRandomUnstartedRoom(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  //@duel duel::OpenGameView(std::make_shared<Model>(Model::StartReasons::RandomOpponent, room ? room->Id : "", !room));
}

}  // namespace vexmo::shell
