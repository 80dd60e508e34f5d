/*
 * The league variant of the event leaderboard, with a carousel, a tutorial and a claim button on
 * top of the inherited board. SetModel decides between the claim period and normal play, and the
 * inherited Start then asks TryShowOnboarding whether the tutorial goes first. A claim runs from
 * OnClaimClick through the popup to CloseOrRejoinEvent.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "events/views/leaderboard/GameEventLeaderboardView.h"
#include "events/views/leagues/LeagueCarousel.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// The leaderboard of a league event. It explains the leagues to a newcomer, and at the end the event is claimed here.
class LeaguesLeaderboardView : public GameEventLeaderboardView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  // Starts the routine without looking at the saved league; TryShowOnboarding does that check.
  void ShowOnboarding();  // also to one who has seen it
  void Awake() override;

  static constexpr auto Fields() {
    using V = LeaguesLeaderboardView;
    return ExtendFields<GameEventLeaderboardView>(
        Field("carousel", &V::_carousel), Field("carouselCanvas", &V::_carouselCanvas),
        Field("claimGround", &V::_claimGround), Field("description", &V::_description),
        Field("claimButton", &V::_claimButton), Field("onboarding", &V::_blockingBackground),
        Field("speechBubble", &V::_speechBubble), Field("speech", &V::_speech), Field("nextButton", &V::_nextButton),
        Field("demonstrationRow", &V::_demonstrationRow), Field("fadeDuration", &V::_fadeDuration),
        Field("highlightSortingOrder", &V::_highlightSortingOrder));
  }

 protected:
  bool TryShowOnboarding() override;
  bool HasButtons() const override { return _isClaimPeriod || GameEventLeaderboardView::HasButtons(); }

 private:
  void OnClaimClick();
  void CloseOrRejoinEvent();
  Routine Onboard();
  // Ends at the next press of the button, and lets input through only until then.
  Routine WaitForNext();
  void FinishOnboarding();

  Ref<LeagueCarousel> _carousel;
  Ref<vexmo::Canvas> _carouselCanvas;
  Ref<GameObject> _claimGround, _demonstrationRow;
  Ref<Text> _description, _speech;
  Ref<ui::VXButton> _claimButton, _nextButton;
  Ref<CanvasGroup> _blockingBackground, _speechBubble;
  float _fadeDuration = 0.2f;
  int _highlightSortingOrder = 4;
  bool _isClaimPeriod = false;
  // From the press until the popup is abandoned; it also holds back the close on refresh.
  bool _isClaiming = false;
};

}  // namespace vexmo::events
