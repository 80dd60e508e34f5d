#pragma once

#include "engine/core/Event.h"
#include "events/model/ComponentConfigs.h"
#include "questions/models/CategoryDataModel.h"
#include "questions/models/QuestionDataModel.h"
#include "ui/views/IViewModel.h"

namespace vexmo::events {

enum class GameModeState { Load, Play, Result };

// What a game mode's controller shares with its screen.
class EventGameViewModel : public ui::IViewModel {
 public:
  events::LevelConfig LevelConfig;
  GlobalGameModeConfig GlobalConfig;
  questions::QuestionList Questions;
  std::vector<questions::BaseCategoryDataModel> CategoryModels;
  // Whether it was won, and the score. The first comes with each answer, since the game may be closed in the middle of
  // a run; the second when the player goes on, and opens the meta.
  Action<bool, int> OnScored, OnRegisterResult;
  Action<> QuestionsReceived;
  Event<GameModeState> OnGameStateChanged;

  GameModeState State() const { return _state; }
  void SetState(GameModeState state) { OnGameStateChanged(_state = state); }

 private:
  GameModeState _state = GameModeState::Load;
};

struct TimeBasedScoreConfig {
  int BaseScore = 0;
  int TimeCoefficient = 0;
  int MaxScore = 0;

  static constexpr auto Fields() {
    using C = TimeBasedScoreConfig;
    return FieldTable(Field("BaseScore", &C::BaseScore), Field("TimeCoefficient", &C::TimeCoefficient),
                      Field("MaxScore", &C::MaxScore));
  }
};

}  // namespace vexmo::events
