/*
 * Answers the duel screen's questions about a classic duel. The model holds only the room's id and
 * looks the room up when it needs it, so each lookup has to reckon with a room that is gone: the
 * tracking value falls back to a fixed name, while creating the round manager or giving up throws.
 * Giving up asks through the shared popup and looks the room up once more when the player has
 * agreed.
 */
#include "duel/view/GameViewModel.h"

#include "ads/AdsConfig.h"
#include "ads/PlacementName.h"
#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/ClassicPayloadReadyListener.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/turn/ClassicRoundManager.h"
#include "duel/turn/TurnStore.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/AdsFreeWithCoinsHandler.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using ads::PlacementName;
using multiplayer::RoomPtr;
using services::Localisation;
namespace {

// Text rather than a number, since it goes as it stands into the question whether to give up.
constexpr const char* MostRatingAtStake = "24";

MultiplayerFramework* Framework() { return MultiplayerFrameworkProvider::Instance().GetService(); }

std::invalid_argument MissingRoom(const std::string& roomId) {
  return std::invalid_argument("Room with Id:" + roomId + " does not exist!");
}

}  // namespace

void IGameViewModel::Confirm(const std::string& title, const std::string& text, const std::string& yes,
                             const std::string& no, Action<> confirmed) {
  using ui::GenericPopupData;
  // Holds its own copy of the action, as the answer may come after Confirm has returned. Accept
  // alone runs it; the callback returns true for every answer.
  const auto answered = [confirmed](GenericPopupData::PopupResult result) {
    if (result == GenericPopupData::PopupResult::Accept) confirmed();
    return true;
  };
  ui::UISystem::Instance()->ShowPopup(
      std::make_shared<GenericPopupData>()->SetChoiceCritical(title, text, answered, {}, yes, no));
}

ClassicDefaultGameViewModel::ClassicDefaultGameViewModel(std::string startSource, std::string roomId,
                                                         bool isMatchmaking)
    : StartSource(std::move(startSource)), RoomId(std::move(roomId)), IsMatchmaking(isMatchmaking) {
  // An empty source is only logged, and the model is still built.
  if (StartSource.empty()) Log::Error("[GameViewModel] Type:ClassicDefault Start reason is missing");
}

std::string ClassicDefaultGameViewModel::ToString() const {
  return fmt::format("[GameViewModel] Type:ClassicDefault RoomId:{} IsMatchmaking:{}", RoomId,
                     services::TrueOrFalse(IsMatchmaking));
}

std::string ClassicDefaultGameViewModel::GetTrackingValue() const {
  const RoomPtr room = RoomService::Instance().TryGetRoom(RoomId);
  if (!room) return "ClassicDefaultGameViewModel";
  // An id of 0 means that no opponent is known and gives "Opponent=Unknown"; an id of 42 gives
  // "Opponent=42".
  const int64_t opponent = Duel::GetOpponentId(*room);
  return "Opponent=" + (opponent == 0 ? "Unknown" : std::to_string(opponent));
}

std::unique_ptr<IRoundManager> ClassicDefaultGameViewModel::CreateRoundManager() {
  RoomService& rooms = RoomService::Instance();
  // Tested before anything is built, because the listener takes the dereferenced framework. A
  // missing framework is reported with the same exception as a missing room.
  if (!Framework() || !rooms.TryGetRoom(RoomId)) throw MissingRoom(RoomId);
  return std::make_unique<ClassicRoundManager>(
      rooms, OpenTurnStore(), std::make_shared<ClassicPayloadReadyListener>(*Framework(), RoomId), RoomId);
}

void ClassicDefaultGameViewModel::GiveUp(ClassicGameViewController& screen) const {
  const RoomPtr room = RoomService::Instance().TryGetRoom(RoomId);
  if (!room) throw MissingRoom(RoomId);
  if (!Duel::GetOpponent(*room)) {  // somebody may have joined unheard: to them it wouldn't be a defeat
    screen.BackToMainView();
    return Framework()->InviteModule.RemoveSentInvite(room->Id);
  }
  // The id is copied, so the answer doesn't depend on this model still being there. The screen is
  // captured by reference and has to be alive when the action runs.
  const auto resign = [&screen, id = RoomId] {
    const RoomPtr asOfNow = RoomService::Instance().TryGetRoom(id);
    if (!asOfNow || !Duel::CanBePlayed(*asOfNow)) return;  // it has ended while the player was asked
    screen.BackToMainView();
    Framework()->GameSessionModule.GiveUp(id);
  };
  const std::string text = services::ConvertToCSharpFormat(Localisation::Text("GAME_GIVEUP_MESS"));
  Confirm(Localisation::Text("GAME_GIVEUP_TITLE_Q"), FillIn(text, {MostRatingAtStake}),
          Localisation::Text("GENERAL_YES"), Localisation::Text("GENERAL_NO"), {&screen, resign});
}

// The round number plays no part. A completed step gets the category placement whatever the
// configuration says; otherwise null means no ad. With an uncompleted step, ads every round on and
// the coin offer off, the result is InterstitialClassicTurnCompleted.
const char* ClassicDefaultGameViewModel::GetAdPlacement(int, bool isStepCompleted) const {
  if (isStepCompleted) return PlacementName::InterstitialClassicSelectCategory;
  if (!ads::AdsConfig::GetConfig().AdsEveryRoundEnabled) return nullptr;
  return economy::AdsFreeWithCoinsHandler::IsEnabled() ? PlacementName::InterstitialClassicSelectCategory
                                                       : PlacementName::InterstitialClassicTurnCompleted;
}

}  // namespace vexmo::duel
