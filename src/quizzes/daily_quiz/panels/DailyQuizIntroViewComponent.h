#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"
#include "party/SingleModeViewComponent.h"
#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "quizzes/daily_quiz/panels/DailyQuizLeaderboard.h"

namespace vexmo::quizzes {

// Before and after each tier: today's stars, the leaderboard, and the ways into the next tier.
class DailyQuizIntroViewComponent : public party::SingleModeViewComponent {
 public:
  Function<economy::Offer()> OfferEntry;
  Action<> OnVideoWatched;

  void Show(const DailyQuizGameData& data, bool celebratesWin);
  void UpdateButtons();

  void Awake() override;

  static constexpr auto Fields() {
    using I = DailyQuizIntroViewComponent;
    return ExtendFields<SingleModeViewComponent>(
        Field("video", &I::_videoButton), Field("coins", &I::_coinButton), Field("price", &I::_priceText),
        Field("play", &I::_playButton), Field("inactivePlay", &I::_inactivePlay), Field("nextTry", &I::_nextTry),
        Field("stars", &I::_stars), Field("bonusStars", &I::_bonusStars), Field("finished", &I::_finishedMessage),
        Field("leaderboard", &I::_leaderboard));
  }

 private:
  void ShowStars(bool animateLast);
  Routine KeepUpToDate();

  Ref<ui::VXButton> _coinButton, _playButton;
  Ref<ui::VXButton> _nextTry;  // rests in the free button's place, so that no price comes up there
  Ref<ads::VideoButton> _videoButton;
  Ref<Text> _priceText;
  Ref<GameObject> _inactivePlay, _finishedMessage;
  Ref<DailyQuizStarsCounter> _stars, _bonusStars;
  Ref<DailyQuizLeaderboard> _leaderboard;
  economy::Offer _entry;
  std::string _instanceId;
  int _shownTiers = 0;
  bool _isInRoom = false;
};

}  // namespace vexmo::quizzes
