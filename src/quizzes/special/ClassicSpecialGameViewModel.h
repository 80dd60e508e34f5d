#pragma once

#include <optional>
#include <string>

#include "duel/turn/PendingPayToRetryData.h"
#include "duel/view/GameViewModel.h"
#include "engine/core/DateTime.h"

namespace vexmo::shell {
enum class GameType;
}

namespace vexmo::quizzes {

class SpecialQuizDataModel;

// Opens the duel's screen for a special quiz.
struct ClassicSpecialGameViewModel : duel::IGameViewModel {
  std::string QuizId;
  shell::GameType GameType;
  DateTime StartTime;
  std::optional<duel::PendingPayToRetryData> PendingPayToRetryData;  // an offer that was open when the player left

  explicit ClassicSpecialGameViewModel(const SpecialQuizDataModel& quiz);

  duel::GameBehaviourType Type() const override { return duel::GameBehaviourType::ClassicSpecial; }
  bool IsValid() const override { return !QuizId.empty(); }
  std::string ToString() const override { return "[GameViewModel] Type:ClassicSpecial"; }
};

}  // namespace vexmo::quizzes
