/*
 * Declares the progress bar of the daily question and the parts of its gifts, which templates fill
 * in by the names in the Fields tables. The maximum and the score are kept so that the bar and its
 * gifts are measured alike.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

// The days answered, with a gift to tap for each reward.
class DailyQuestionProgressBar : public Component {
 public:
  struct RewardButton {
    Ref<ui::VXButton> Button;
    Ref<Text> Score;
    Ref<GameObject> Locked, Unlocked, Claimed;

    static constexpr auto Fields() {
      using B = RewardButton;
      return FieldTable(Field("button", &B::Button), Field("score", &B::Score), Field("locked", &B::Locked),
                        Field("unlocked", &B::Unlocked), Field("claimed", &B::Claimed));
    }
  };

  void Init(int maxScore, int score);
  void UpdateProgress(int score);

  void Awake() override;

  static constexpr auto Fields() {
    using B = DailyQuestionProgressBar;
    return FieldTable(Field("bar", &B::_bar), Field("rewards", &B::_rewardButtons), Field("duration", &B::_duration));
  }

 private:
  // 12 of 30 gives 0.4 and 45 of 30 stops at 1. A maximum of 0 gives 0 and avoids the division.
  float ShareOf(int score) const { return _maxScore > 0 ? std::min(float(score) / float(_maxScore), 1.f) : 0; }
  void UpdateButtons();

  Ref<Image> _bar;
  // In the order of the service's rewards.
  std::vector<RewardButton> _rewardButtons;
  float _duration = 1;
  int _maxScore = 0, _score = 0;
};

}  // namespace vexmo::quizzes
