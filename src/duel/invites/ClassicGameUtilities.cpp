/*
 * Sends invitations to a duel and reports how they end. Invite passes default parameters for the
 * user to the invite module, then tracks a started game on success or tells the player about the
 * failure. The promise goes back to the caller, who can chain further steps to it.
 */
#include "duel/invites/ClassicGameUtilities.h"

#include "account/VexmoUserExtensions.h"
#include "connector/Errors.h"
#include "duel/DuelRules.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using account::VexmoUserExtensions;
using tracking::TrackingParameters;

namespace {

void ShowBlockedPopup() {
  // This may run much later, from WhenInFront, so the system is looked up at that moment and may
  // be missing.
  if (auto* system = ui::UISystem::Instance())
    system->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation(Terms::profile_popup_button_block_on(),
                                                                               Terms::opponent_blocked_you()),
                      true);
}

}  // namespace

Promise<multiplayer::RoomPtr> ClassicGameUtilities::Invite(int64_t userId, const std::string& startReason,
                                                           bool waitUntilHome) {
  // Both handlers capture copies, because the reply may come when the caller's string is gone.
  return MultiplayerFrameworkProvider::Instance()
      .GetService()
      ->InviteModule.InviteUser(GetDefaultInviteParameters(userId))
      .Then([startReason](const multiplayer::RoomPtr& room) { TrackInviteSent(*room, startReason); })
      .Catch([waitUntilHome](const std::exception& error) { ShowServerError(error, waitUntilHome); });
}

InviteParameters ClassicGameUtilities::GetDefaultInviteParameters(int64_t userId) {
  return {.MatchMakingParameters = {.matchmakerTemplateName = {DuelRules::RoomTemplate}}, .InviteeUserId = userId};
}

void ClassicGameUtilities::TrackInviteSent(const multiplayer::IRoom& room, const std::string& startReason) {
  const auto opponent = Duel::GetOpponent(room);
  // The override lends this game's data to the two tracking calls below. GameId joins room and
  // player: room r1 and user 7 give "r1:7", so both players of a room have their own id.
  TrackingParameters::OverrideRuntime({.GameId = fmt::format("{}:{}", room.Id, VexmoUserExtensions::GetLocalUserId()),
                                       .RoomId = room.Id,
                                       .GameModeTier1 = "Classic",
                                       .OpponentType = "Human",
                                       .OpponentUserId = opponent ? std::to_string(opponent->userId) : "",
                                       .IsFriend = opponent && VexmoUserExtensions::IsFriend(*opponent),
                                       .TotalRounds = DuelRules::FinalRoundIndex + 1,
                                       .StartReason = startReason});
  tracking::TrackingApi::Trackgame_started({});
  tracking::VXStatsService::Instance().TrackGameStarted(TrackingParameters::GetGameType());
  // Without this, later events would still carry the data of this invitation.
  TrackingParameters::ClearOverride();
}

void ClassicGameUtilities::ShowServerError(const std::exception& error, bool waitUntilHome) {
  const std::string_view reason = error.what();
  // The cause is known only from the exception's text. Every failure but a block ends in this
  // branch, with a notice shown at once.
  if (reason.find("invitees_blocked_inviter") == reason.npos) {
    const bool isGone = reason.find(connector::ServerError::UserNotFound) != reason.npos;
    return ui::ShowNotice(services::Localisation::Text(isGone ? "duel_player_gone" : "ERROR_OOPS_MESS"));
  }
  if (!waitUntilHome) return ShowBlockedPopup();
  const auto* system = ui::UISystem::Instance();
  // Without a system or a home page the message is dropped.
  if (auto* home = system ? system->HomePage() : nullptr) home->WhenInFront(ShowBlockedPopup);
}

}  // namespace vexmo::duel
