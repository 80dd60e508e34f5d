#pragma once

#include <optional>
#include <string>

#include "account/VexmoUser.h"
#include "duel/GameBehaviourType.h"
#include "duel/GameType.h"
#include "duel/room/ClassicGameStatus.h"
#include "engine/core/DateTime.h"
#include "engine/core/Function.h"

namespace vexmo::duel {

// The section of the list in which a game stands.
enum class ClassicCellType { LocalUserTurn, OpponentUserTurn, Completed, Invite, Event };

// What the home page shows of one game.
struct HomeViewGameData {
  GameBehaviourType Type = GameBehaviourType::Invalid;
  int RoundIndex = 0;
  bool HasPlayedARound = false;
  int64_t LastRoundUserId = 0;
  int LastOpponentRoundScore = 0;
  std::optional<account::VexmoUser> LocalUser;
  std::optional<account::VexmoUser> OpponentUser;
  bool CountsUnread = true;  // of the opponent's messages; one game does
  ClassicGameStatusEnum GameStatus = ClassicGameStatusEnum::NotSet;
  int64_t LastUpdated = 0;  // milliseconds since 1970
  std::string TimeText;
  std::string HeaderText;
  std::string InfoText;
  bool IsLocalUserTurn = false;
  bool HideScoreForLastRound = false;
  vexmo::Action<const std::string&> Action;  // a tap, with the room's id
  bool IsLocalUserInviter = false;
  bool DidLocalUserGiveUp = false;
  bool IsExpired = false;
  std::string RoomID;
  duel::GameType GameType = duel::GameType::Classic;
  ClassicCellType CellType = ClassicCellType::LocalUserTurn;

  // For the labels of games that are no duels.
  bool MonthlyQuizExpired = false;
  int Level = 0;
  bool Finished = false;
  bool HasAvatarURL = false;
  int DailyQuizCurrentTier = 0;
  bool IsOngoing = false;
  DateTime StartTime;
};

}  // namespace vexmo::duel
