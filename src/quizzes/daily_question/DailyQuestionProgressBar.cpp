/*
 * Fills a bar by the days answered and places a gift on it for each reward. The score comes from
 * the caller, while the rewards and what is claimed are read from the service at each update.
 * Button and reward belong together by their index, for display as for claiming.
 */
#include "quizzes/daily_question/DailyQuestionProgressBar.h"

#include "engine/motion/Tween.h"
#include "platform/ScreenReaderElement.h"
#include "quizzes/daily_question/DailyQuestionService.h"
#include "services/texts/Localisation.h"

namespace vexmo::quizzes {

void DailyQuestionProgressBar::Awake() {
  for (int index = 0; index < std::ssize(_rewardButtons); ++index)
    _rewardButtons[index].Button->OnClick.Add([index] { DailyQuestionService::Instance().ClaimReward(index); });
}

// Sets the bar at once, without motion. It has to come before UpdateProgress, which needs the
// maximum to work out its share.
void DailyQuestionProgressBar::Init(int maxScore, int score) {
  _maxScore = maxScore;
  _score = score;
  Tween::StopAllOf(*_bar);
  _bar->SetFillAmount(ShareOf(score));
  UpdateButtons();
}

void DailyQuestionProgressBar::UpdateProgress(int score) {
  _score = score;
  // Stops a fill still under way, so that two don't pull at the bar together.
  Tween::StopAllOf(*_bar);
  Tween::Of(*_bar, &Image::FillAmount, &Image::SetFillAmount, ShareOf(score), _duration);
  UpdateButtons();
}

void DailyQuestionProgressBar::UpdateButtons() {
  DailyQuestionService& service = DailyQuestionService::Instance();
  const auto rewards = service.GetRewards();
  const DailyQuestionProgress* progress = service.GetProgress();
  for (int index = 0; index < std::ssize(_rewardButtons); ++index) {
    const RewardButton& parts = _rewardButtons[index];
    // Buttons beyond the rewards are hidden, and rewards beyond the buttons get none.
    parts.Button->Object().SetActive(index < std::ssize(rewards));
    if (index >= std::ssize(rewards)) continue;

    const int needed = rewards[index].Score;
    const bool isClaimed = progress && IsRewardClaimed(*progress, index);
    const bool isDue = !isClaimed && _score >= needed;
    RectTransform& place = parts.Button->Transform();
    // Both anchors move to the gift's share of the bar: 15 days of 30 put it at 0.5, where the
    // fill arrives with that score.
    place.AnchorMin.x = place.AnchorMax.x = ShareOf(needed);
    parts.Score->Content = std::to_string(needed);
    parts.Button->SetInteractable(isDue);
    parts.Button->GetComponent<platform::ScreenReaderElement>()->SpokenText =
        isDue ? fmt::format("{}, {}", needed, services::Localisation::Text("party_reward_collect")) : "";
    parts.Claimed->SetActive(isClaimed);
    parts.Unlocked->SetActive(isDue);
    // Claimed, due and locked exclude each other, so one of the three marks shows.
    parts.Locked->SetActive(!isClaimed && !isDue);
  }
}

const Register<DailyQuestionProgressBar> registered;

}  // namespace vexmo::quizzes
