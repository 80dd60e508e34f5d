/*
 * Runs a meters event for the event framework: its overrides and private steps work on one shared
 * MetersViewModel, which holds the config, the player's progress and the state. That model has to
 * exist before the progress or the leaderboard can be asked for, since both are read through it.
 */
#pragma once

#include "events/framework/AbstractMetaController.h"
#include "events/metas/meters/MetersViewModel.h"

namespace vexmo::economy {
struct RewardClaim;
}

namespace vexmo::events {

// Meters that are filled one after the other, each by a single game, and pay a reward. Behind the last one the player
// plays for the leaderboard.
class MetersMetaController : public AbstractMetaController {
 public:
  static bool GetHasLeaderboard(const MetersConfig& config, const MetersCustomPlayerState& progress);

  void Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) override;
  bool PreShow() override;
  void Show() override;
  void UpdateModel() override;
  void OnBackButton() override;
  void OnSessionResult(SessionResult& result) override;
  void ReadState() override;
  void SaveState() override;
  // The static form needs no controller and no model, so the same rule can be applied to a config
  // and progress from elsewhere.
  bool HasLeaderboard() const override { return GetHasLeaderboard(_viewModel->MetersConfig, Progress()); }
  bool CanBeClaimed(const EventData& event) const override;
  bool CanProgress() const override { return true; }
  std::string GetBoardType(const EventParticipant* participant) const override;

 private:
  static MetersCustomPlayerState ReadProgress(const EventPlayerState& state, const MetersConfig& config);

  // Hands out a changeable reference even from a const method, so what is written through it is at
  // once what the view reads.
  MetersCustomPlayerState& Progress() const { return _viewModel->CustomPlayerState; }
  void OnStateChanged(MetersState state);
  void OnCurrentMeterAnimatedIn();
  economy::RewardClaim GiftOf(int meter) const;
  void ShowClaim();
  void ShowLeaderboard();
  void OnPurchaseEntryResult(EventPurchaseData purchase);

  std::shared_ptr<MetersViewModel> _viewModel;
};

}  // namespace vexmo::events
