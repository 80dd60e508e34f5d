/*
 * Reports the progress of one open game to tracking, from its opening through turns and rounds to
 * its end. It is built from the game's screen and keeps the round manager, room and quiz beside it
 * for the reports to draw on. The reports are const and return nothing; EnterGameMode hands a mode
 * back instead.
 */
#pragma once

#include <optional>
#include <string>

#include "multiplayer/rooms/IRoom.h"
#include "questions/models/CategoryDataModel.h"
#include "tracking/typed/GameMode.h"

namespace vexmo::quizzes {
class SpecialQuizDataModel;
}

namespace vexmo::duel {

struct ClassicGameStats;
class ClassicGameViewController;
class IRoundManager;

// Tells tracking how the game on the duel's screen goes: GameAnalytics(game).RoundStarted(). Not to be kept.
class GameAnalytics {
 public:
  explicit GameAnalytics(const ClassicGameViewController& game);

  tracking::GameMode EnterGameMode() const;
  void GameOpened() const;
  void TurnStarted() const;
  void RoundStarted() const;
  void RoundFinished() const;
  void FinalRoundFinished() const;  // of a duel
  void GameFinished(const ClassicGameStats& stats) const;
  void QuizFinished() const;

 private:
  void DuelRoundFinished() const;
  void QuizRoundFinished() const;
  void WholeQuizFinished() const;
  std::optional<questions::CategoryDataModel> GetClassicCategory() const;
  int64_t OpponentId() const;  // -1 for none
  std::string OpponentScore() const;

  // A reference, so the screen has to outlive this object. The manager below is a bare pointer
  // that isn't freed here.
  const ClassicGameViewController& _game;
  IRoundManager* _manager;
  multiplayer::RoomPtr _room;
  std::shared_ptr<const quizzes::SpecialQuizDataModel> _quiz;
};

}  // namespace vexmo::duel
