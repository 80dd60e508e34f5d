#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::events {

// A game mode's own configuration of one level.
struct ExampleGameLevelConfig {
  std::string tag = "notInitialized";
  int scoreToWin = 100;

  static constexpr auto Fields() {
    using C = ExampleGameLevelConfig;
    return FieldTable(Field("tag", &C::tag), Field("scoreToWin", &C::scoreToWin));
  }
};

struct ExampleGameViewModel : ui::IViewModel {
  ExampleGameLevelConfig LevelConfig;
};

}  // namespace vexmo::events
