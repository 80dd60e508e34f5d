/*
 * Tells the player on the home page about duels that wait or have ended, and leads there on a tap.
 * TryShow narrows the duels down, puts text, names and tap action into a TurnNoticeModel, and
 * leaves the showing to the home page for the time when it is in front. As that may be later,
 * IsStillTrue checks the first duel again just before. Show then fills the face and the names from
 * the same model.
 */
#include "shell/reminders/TurnNotice.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/result/RevealResultHelper.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "multiplayer/game/RefreshService.h"
#include "services/texts/Localisation.h"
#include "shell/home/HomeViewController.h"
#include "shell/home/duels/DuelOutcome.h"
#include "social/avatar/UserAvatar.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using services::Localisation;

namespace {

struct TurnNoticeModel : ui::NotificationViewModel {
  account::VexmoUser opponent;
  std::string names;
};

// The player may have answered the invitation or looked at the result elsewhere.
bool IsStillTrue(const multiplayer::IRoom& told) {
  // Fails if the room is gone, if its result has been revealed, or if its text has changed: an
  // accepted invitation turns from general_challenged_you to GAME_YOUR_TURN.
  const auto duel = duel::ClassicRefreshResultExtensions::TryGetClassicRoom(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult(), told.Id, false);
  return duel && TurnNotice::TextFor(*duel) == TurnNotice::TextFor(told) &&
         !duel::RevealResultHelper::ResultIsRevealed(told.Id);
}

}  // namespace

void TurnNotice::TryShow(const TurnNotice& original, std::vector<multiplayer::RoomPtr> duels) {
  const auto* views = ui::UISystem::Instance();
  auto* home = views ? dynamic_cast<HomeViewController*>(views->HomePage()) : nullptr;
  const auto ended = std::ranges::find_if(duels, [](const auto& room) { return !duel::Duel::CanBePlayed(*room); });
  if (!home) return;
  // The first ended duel goes before all others and is told alone. If none has ended and the page
  // isn't in front, only invitations are kept, and plain moves are dropped.
  if (ended != duels.end())
    duels = {*ended};  // the others are seen on the page
  else if (!home->IsInFront())
    std::erase_if(duels, [](const auto& room) { return !duel::Duel::IsLocalUserReceivedInvite(*room); });
  if (duels.empty()) return;

  const multiplayer::IRoom& first = *duels.front();
  const auto model = std::make_shared<TurnNoticeModel>();
  model->view = &original;
  model->opponent = *duel::Duel::GetOpponent(first);
  for (const auto& room : duels)
    model->names += (model->names.empty() ? "" : ", ") + duel::Duel::GetOpponentName(*room);
  // Matters for several duels only: two invitations share the text for invitations, while an
  // invitation and a move together get GAME_YOUR_TURN.
  const bool areInvites =
      std::ranges::all_of(duels, [](const auto& room) { return duel::Duel::IsLocalUserReceivedInvite(*room); });
  model->text =
      duels.size() == 1 ? TextFor(first) : Localisation::Text(areInvites ? "games_received_invites" : "GAME_YOUR_TURN");
  // Captures the id and the count by value, since the list of duels is gone when the tap comes.
  // Several duels lead to the first of them.
  model->onTap = {home, [home, id = first.Id, isOne = duels.size() == 1] {
                    if (!home->IsInFront()) return;  // the player has opened something else meanwhile
                    isOne ? home->Scroller().OnCellTapped(id) : home->Scroller().ShowDuel(id);
                  }};
  home->WhenInFront({home, [model, told = duels.front()] {
                       if (IsStillTrue(*told)) ui::UISystem::Instance()->ShowNotification(model);
                     }});
}

std::string TurnNotice::TextFor(const multiplayer::IRoom& duel) {
  if (!duel::Duel::CanBePlayed(duel))
    return DuelOutcome::ResultText(duel::Duel::GetGameData(duel, {}, duel::ClassicCellType::Completed));
  return Localisation::Text(duel::Duel::IsLocalUserReceivedInvite(duel) ? "general_challenged_you" : "GAME_YOUR_TURN");
}

void TurnNotice::Show(const ui::ViewModelRef& viewModel, Action<> hidden) {
  const auto model = ui::ModelAs<TurnNoticeModel>(viewModel);
  // The face is that of the first duel's opponent, though the names may list several.
  _face->SetAvatar(model->opponent.GetCosmeticsData());
  _names->Content = model->names;
  NotificationView::Show(viewModel, std::move(hidden));
}

const Register<TurnNotice> registered;

}  // namespace vexmo::shell
