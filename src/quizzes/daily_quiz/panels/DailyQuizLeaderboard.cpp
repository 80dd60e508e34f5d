/*
 * Fills the board with the room's players, or with made-up ones under the overlay while no room is
 * set. Show puts the rows up as sorted, while ShowClimb first puts the player at the old place and
 * lets the animator move the row to the new one. Both go through Fill, which also updates the
 * header and yields nothing without event data.
 */
#include "quizzes/daily_quiz/panels/DailyQuizLeaderboard.h"

#include "party/leaderboard/DailyQuizMockLeaderboard.h"
#include "party/leaderboard/Standings.h"
#include "quizzes/daily_quiz/DailyQuizService.h"

namespace vexmo::quizzes {

constexpr float OwnRowInView = 0.45f;

void DailyQuizLeaderboard::ShowHeader() {
  if (const auto event = DailyQuizService::Instance().GetEventData(_instanceId)) _header->UpdateUI(*event);
}

std::shared_ptr<party::PartyEventLeaderboardData> DailyQuizLeaderboard::Fill(int forcedPosition) {
  const DailyQuizService& service = DailyQuizService::Instance();
  const auto event = service.GetEventData(_instanceId);
  if (!event) return nullptr;  // logged out
  _header->UpdateUI(*event);
  _lockedOverlay->SetActive(!event->RoomIsSet());

  // The overlay and the choice of players hang on the same check, so made-up players are never
  // shown uncovered.
  const auto players = event->RoomIsSet() ? service.GetAllParticipantsSorted(_instanceId)
                                          : party::DailyQuizMockLeaderboard::CreateMockParticipants();
  const auto model = std::make_shared<party::PartyLeaderboardViewModel>();
  model->LeaderboardData = std::make_shared<party::PartyEventLeaderboardData>(false, players, event->GetRewards(),
                                                                              forcedPosition, nullptr, true);
  model->HideShowAllMedalsOnProfilePopup = true;
  _board->SetModel(model);
  return model->LeaderboardData;
}

void DailyQuizLeaderboard::Show(const std::string& instanceId) {
  _instanceId = instanceId;
  const auto rows = Fill(AsSorted);
  // The made-up list is not scrolled, as the player has no place to look for there.
  if (rows && !_lockedOverlay->IsActive()) _board->JumpToRow(rows->GetMergedIndexForLocalUser(), OwnRowInView);
}

void DailyQuizLeaderboard::ShowClimb(const std::string& instanceId, party::LeaderboardAnimationModel model) {
  _instanceId = instanceId;
  const auto sorted = DailyQuizService::Instance().GetAllParticipantsSorted(instanceId);
  // Both places are looked up in the same current list, one by the score before the game and one
  // by the score after it.
  model.PositionBeforeGame = party::Standings::PlaceOf(sorted, model.ScoreBeforeGame);
  model.PositionAfterGame = party::Standings::PlaceOf(sorted, model.ScoreAfterGame);
  Log::Information("+ + PositionBeforeGame = {}", model.PositionBeforeGame);
  Log::Information("+ + PositionAfterGame = {}", model.PositionAfterGame);
  Log::Information("+ + Num participants = {}", sorted.size());

  const auto rows = Fill(model.PositionBeforeGame);
  if (!rows) return;
  // The board's rows may be merged, so a place in the list has to be turned into a row before
  // jumping or animating.
  model.MergedPositionBeforeGame = rows->GetMergedIndexForEntryIndex(model.PositionBeforeGame);
  model.MergedPositionAfterGame = rows->GetMergedIndexForEntryIndex(model.PositionAfterGame);
  _board->JumpToRow(model.MergedPositionBeforeGame);
  // The model is captured by copy, since the parameter is gone when the animation starts. At its
  // end the board is filled again with the player at the new place.
  CallAfter(0, [this, model] {
    _animator->AnimateCell(model, {this, [this, model] { Fill(model.PositionAfterGame); }});
  });
}

const Register<DailyQuizLeaderboard> registered;

}  // namespace vexmo::quizzes
