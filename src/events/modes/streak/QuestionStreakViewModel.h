#pragma once

#include "engine/canvas/Sprite.h"
#include "events/framework/EventGameViewModel.h"

namespace vexmo::events {

struct CustomQuestionStreakConfig {
  std::string GoalIcon, HighscoreIcon;  // addresses

  static constexpr auto Fields() {
    using C = CustomQuestionStreakConfig;
    return FieldTable(Field("GoalIcon", &C::GoalIcon), Field("HighscoreIcon", &C::HighscoreIcon));
  }
};

struct CustomStreakConfig {
  std::string CategoryName;

  static constexpr auto Fields() { return FieldTable(Field("CategoryName", &CustomStreakConfig::CategoryName)); }
};

class QuestionStreakViewModel : public EventGameViewModel {
 public:
  CustomQuestionStreakConfig Custom;
  std::optional<TimeBasedScoreConfig> TimeBasedConfig;  // else every right answer is one point

  // A run that mixes categories goes by the event's name and icon.
  bool MultipleCategories = false;
  std::string AlternativeName;
  SpriteRef AlternativeSprite;
};

}  // namespace vexmo::events
