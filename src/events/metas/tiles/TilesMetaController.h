#pragma once

#include "events/framework/AbstractMetaController.h"
#include "events/metas/tiles/TilesModel.h"

namespace vexmo::events {

// A board of categories that the event score unlocks one by one. That score is the sum of their best games.
class TilesMetaController : public AbstractMetaController {
 public:
  void Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) override;
  void UpdateModel() override;
  void Show() override;
  void OnBackButton() override;
  void OnSessionResult(SessionResult& result) override;
  void SaveState() override;
  bool HasLeaderboard() const override { return true; }
  bool CanProgress() const override { return _state->Score >= _model->NeedForNext && _model->LockedCategoryExists(); }
  std::string GetBoardType(const EventParticipant* participant) const override;

 private:
  static constexpr int HighlightedLeaderboardSortingOrder = 4;

  float GetBarShare(int score) const;
  float GetPercentageToChestUnlock(int score) const;
  bool ShouldForceLeaderboard() const;
  bool CloseIfOver();
  void OnCategoryClicked(int category);
  void Unlock(int category);
  void OnKeyAnimationFinished(int category);
  void StartPurchaseEntry(int category);
  void StartGame(int category, const EventPurchaseData& purchase);
  void OnStateChanged(TilesState state);
  void OnLeaderBoardButton();
  void OnClaimReward();

  std::shared_ptr<TilesModel> _model;
  int _currentIndex = 0;  // the category that is played
  bool _popLeaderboard = false;
};

}  // namespace vexmo::events
