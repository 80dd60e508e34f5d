/*
 * Opens duels by handing a view model with a start reason to OpenGameView, or has the home page
 * scroll to one.
 */
#include "shell/home/OpenDuel.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/view/OpenGameView.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/Device.h"
#include "shell/home/HomeViewController.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using Model = duel::ClassicDefaultGameViewModel;

void ContinueDuel(const std::string& roomId) {
  duel::OpenGameView(std::make_shared<Model>(Model::StartReasons::Continue, roomId));
}

void ShowDuelAtHome(const std::string& roomId) {
  const auto* views = ui::UISystem::Instance();
  auto* home = views ? dynamic_cast<HomeViewController*>(views->HomePage()) : nullptr;
  // The scroll waits until the page is in front. Without a UI system or a home page of this type,
  // the request is dropped.
  if (home) home->WhenInFront({home, [home, roomId] { home->Scroller().ShowDuel(roomId); }});
}

void OpenRandomDuel() {
  const multiplayer::RoomPtr room = duel::ClassicRefreshResultExtensions::GetAnyRandomUnstartedRoom(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  // Being offline matters only when a new search is needed. A room found here is opened by its id,
  // with false as the last argument; a search passes an empty id and true.
  if (!room && !platform::Device::Get().IsOnline()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  duel::OpenGameView(std::make_shared<Model>(Model::StartReasons::RandomOpponent, room ? room->Id : "", !room));
}

}  // namespace vexmo::shell
