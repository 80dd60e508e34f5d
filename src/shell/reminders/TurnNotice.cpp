#include "shell/reminders/TurnNotice.h"

#include "duel/room/ClassicRoomExtensions.h"
#include "services/texts/Localisation.h"
#include "shell/home/HomeViewController.h"
#include "social/avatar/UserAvatar.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using services::Localisation;

namespace {

struct TurnNoticeModel : ui::NotificationViewModel {
  account::VexmoUser opponent;
  std::string names;
};

}  // namespace

void TurnNotice::TryShow(const TurnNotice& original, const std::vector<multiplayer::RoomPtr>& duels) {
  const auto* views = ui::UISystem::Instance();
  auto* home = views ? dynamic_cast<HomeViewController*>(views->GetCurrentView()) : nullptr;
  if (!home || !home->IsInFront()) return;

  const multiplayer::IRoom& first = *duels.front();
  const auto model = std::make_shared<TurnNoticeModel>();
  model->view = &original;
  model->opponent = *duel::Duel::GetOpponent(first);
  for (const auto& room : duels)
    model->names += (model->names.empty() ? "" : ", ") + duel::Duel::GetOpponentName(*room);
  model->text = duels.size() == 1 ? TextFor(first) : Localisation::Text("GAME_YOUR_TURN");
  model->onTap = {home, [home, id = duels.size() == 1 ? first.Id : ""] {
                    if (!home->IsInFront()) return;  // the player has opened something else meanwhile
                    id.empty() ? home->Scroller().BringDuelsIntoSight() : home->Scroller().OnCellTapped(id);
                  }};
  ui::UISystem::Instance()->ShowNotification(model);
}

std::string TurnNotice::TextFor(const multiplayer::IRoom& duel) {
  return Localisation::Text(duel::Duel::IsLocalUserReceivedInvite(duel) ? "general_challenged_you" : "GAME_YOUR_TURN");
}

void TurnNotice::Show(const ui::ViewModelRef& viewModel, Action<> hidden) {
  const auto model = ui::ModelAs<TurnNoticeModel>(viewModel);
  _face->SetAvatar(model->opponent.GetCosmeticsData());
  _names->Content = model->names;
  NotificationView::Show(viewModel, std::move(hidden));
}

const Register<TurnNotice> registered;

}  // namespace vexmo::shell
