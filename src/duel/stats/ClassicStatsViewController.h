/*
 * Ties the widgets of the stats view to the state they are drawn from. UpdateView is the way in
 * for refreshes from outside, while the private helpers each fill one part of the screen out of
 * _viewModel and the round manager.
 */
#pragma once

#include "duel/stats/RoundStatsComponent.h"
#include "duel/stats/StatsViewModel.h"
#include "duel/view/GameSubView.h"
#include "economy/RemoveAdsWithCoinsButton.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::duel {

// The overview between turns: the score, whose move it is, a row for each round, and what the player can do next. It
// follows the opponent's moves while it shows.
class ClassicStatsViewController : public GameSubView {
 public:
  // The model passed in is ignored; CatchUp takes its data from the game's round manager.
  void SetModel(const ui::ViewModelRef&) override { CatchUp(); }
  void UpdateView();

  void Awake() override;
  void OnEnable() override;

  static constexpr auto Fields() {
    using V = ClassicStatsViewController;
    return ExtendFields<UIViewController>(
        Field("rounds", &V::_roundStats), Field("score", &V::_scoreText), Field("turn", &V::_turnIndicatorText),
        Field("squareButton", &V::_squareButton), Field("continueButton", &V::_continueButton),
        Field("rematchIcon", &V::_iconRematch), Field("removeAds", &V::_buttonRemoveAds),
        Field("adTexts", &V::_adTextsContainer), Field("adsText", &V::_adsText), Field("noAdsText", &V::_noAdsText),
        Field("readStats", &V::_accessibilityStatsButton));
  }

 private:
  // Tells SetButton which of the two main buttons to show; the other one is hidden.
  enum class ButtonType { Square, Long };

  void CatchUp();
  RoundStatsComponent::Data GetRowData(int roundIndex) const;
  std::string GetTurnIndicatorText() const;
  void UpdateContinueButton();
  void SetButton(ButtonType type, const std::string& text, Action<> onClick);
  void ShowAdFreeOffer(bool isShown);
  void PlayWithoutAds();
  void ReadStats();

  // The position in this list is the round index, so the order in the view file decides which row
  // shows which round.
  std::vector<Ref<RoundStatsComponent>> _roundStats;
  Ref<Text> _scoreText, _turnIndicatorText;
  Ref<ui::VXButton> _squareButton, _continueButton, _accessibilityStatsButton;
  Ref<economy::RemoveAdsWithCoinsButton> _buttonRemoveAds;
  Ref<GameObject> _iconRematch, _adTextsContainer;
  Ref<Text> _adsText, _noAdsText;

  // Replaced as a whole by CatchUp, and read later by ReadStats without a new refresh.
  StatsViewModel _viewModel;
};

}  // namespace vexmo::duel
