/*
 * Decides whether the player may start another duel. The count joins playable rooms of the current
 * refresh result with the framework's pending invites, and is held against a limit from the
 * balance config. A refusal can also bring up a notice.
 */
#include "duel/lists/ActiveGamesLimiter.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "economy/GameBalanceConfig.h"
#include "engine/core/DelayedCall.h"
#include "engine/core/Strings.h"
#include "multiplayer/game/RefreshService.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::duel {

bool ActiveGamesLimiter::NewGameAllowed(bool showError) {
  // The limit itself is already full: with a limit of 5, 4 active games allow one more and 5
  // don't.
  const bool isAllowed = GetNumActiveRooms() < GetNumGamesLimit();
  if (!isAllowed && showError) ShowLimitPopup();
  return isAllowed;
}

int ActiveGamesLimiter::GetNumActiveRooms() {
  const auto current = multiplayer::RefreshService::Instance().GetCurrentRefreshResult();
  // Whoever hasn't accepted a challenge plays no more games for it, or strangers could fill them all.
  const auto own = std::ranges::count_if(ClassicRefreshResultExtensions::GetAllClassicPlayableRooms(current),
                                         [](const auto& room) { return !Duel::IsLocalUserReceivedInvite(*room); });
  const auto* framework = MultiplayerFrameworkProvider::Instance().GetService();
  // Without a framework service only the rooms count.
  return int(own) + (framework ? int(framework->InviteModule.PendingInvites()) : 0);
}

int ActiveGamesLimiter::GetDefaultLimit() { return economy::GameBalanceConfig::Get().DefaultNumGamesLimit; }

void ActiveGamesLimiter::ShowLimitPopup() {
  // The notice comes 0.05 seconds later, while the caller has its answer at once. The limit in its
  // text is read at that later moment.
  DelayedCall::After(0.05, [] {
    ui::ShowNotice(FillIn(Terms::active_games_limit_popup_body(), {std::to_string(GetNumGamesLimit())}));
  });
}

}  // namespace vexmo::duel
