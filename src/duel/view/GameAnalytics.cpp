/*
 * Reports the course of a game to the tracking services. An instance is made from the controller
 * for a given moment and takes over the manager, the room and the quiz as they are then, so the
 * manager must exist already. A room marks a duel and a cached quiz marks a special quiz, and the
 * methods branch on these two. Duel figures come from the room and from turn payloads that may not
 * be in it yet; quiz figures are summed from the quiz's own rounds. Some events take the round
 * index and others the index plus 1, so the two mustn't be mixed up.
 */
#include "duel/view/GameAnalytics.h"

#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/Commands.h"
#include "duel/view/ClassicGameStats.h"
#include "duel/view/ClassicGameViewController.h"
#include "engine/core/Guarded.h"
#include "questions/models/QuestionsDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::duel {

using account::VexmoUserExtensions;
using tracking::AttributionEventTracking;
using tracking::Tracking;
using tracking::TrackingApi;
using tracking::TrackingParameters;
namespace {

constexpr int RoundCount = DuelRules::FinalRoundIndex + 1;
// Passed where the event expects a streak, since none is counted here.
constexpr int NoStreak = -1;
constexpr float TopShare = 0.1f;
constexpr int TopRanks = 100;

// Takes a pointer to a member of the service, so that the game type is supplied in one place for
// all these counters.
void Count(void (tracking::VXStatsService::*moment)(const std::string&)) {
  (tracking::VXStatsService::Instance().*moment)(TrackingParameters::GetGameType());
}

void TrackGameStarted() {
  TrackingApi::Trackgame_started("");
  Count(&tracking::VXStatsService::TrackGameStarted);
}

void TrackGameFinished(std::string_view boardType, const ClassicGameStats& stats) {
  TrackingApi::Trackgame_finished(boardType, stats.LocalUserScore, stats.IsVictory(), stats.OpponentUserScore,
                                  stats.WinLoseMargin());
}

Tracking::QuestionIds IdsOf(const questions::QuestionList& questions) {
  Tracking::QuestionIds ids;
  for (const auto& question : questions) ids.push_back(question.id);
  return ids;
}

// Covers the rounds from `from` up to but not including `end`: 2 and 3 give round 2 alone, 0 and 3
// the first three. A round the player hasn't played is left out for both sides, and a missing turn
// of the opponent counts 0.
ClassicGameStats ScoresOfRounds(const quizzes::SpecialQuizDataModel& quiz, int from, int end) {
  ClassicGameStats stats;
  for (const FullRoundModel& round : quiz.GetFullRounds()) {
    if (!round.playerATurn || round.playerATurn->RoundIndex < from || round.playerATurn->RoundIndex >= end) continue;
    stats.LocalUserScore += round.playerATurn->GetScore();
    stats.OpponentUserScore += round.playerBTurn ? round.playerBTurn->GetScore() : 0;
  }
  return stats;
}

}  // namespace

// The manager is kept as a plain pointer that most methods use without a test, so an instance
// shouldn't outlive the call it was made for.
GameAnalytics::GameAnalytics(const ClassicGameViewController& game)
    : _game(game),
      _manager(game.RoundManager()),
      _room(game.TryGetCurrentRoom()),
      _quiz(backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()->TryGetQuizFromCache(game.Model()->Id())) {}

void GameAnalytics::GameOpened() const {
  tracking::CrashReportModule::SetKey("Opponent",
                                      _quiz ? "SQ" + _quiz->quizId : std::to_string(_manager->GetOpponentUserId()));
  // A random game that hasn't begun isn't reported on opening; TurnStarted does that when the
  // first turn starts, so it is counted once.
  if (!_room || _manager->GetGameStatus() == ClassicGameStatusEnum::RandomUnstarted) return;
  // The duel model can be used untested here, because a room is found only through one.
  if (_game.DuelModel()->StartSource == ClassicDefaultGameViewModel::StartReasons::Continue)
    TrackingApi::Trackgame_continued("");
  else
    TrackGameStarted();
}

tracking::GameMode GameAnalytics::EnterGameMode() const {
  const std::string id = _game.Model()->Id();
  tracking::RuntimeParameters mode{.GameId = fmt::format("{}:{}", id, VexmoUserExtensions::GetLocalUser().userId),
                                   .RoomId = id,
                                   .GameModeTier1 = _room ? "Classic" : "Special",
                                   .OpponentType = _room ? "Human" : "Country",
                                   .TotalRounds = RoundCount,
                                   .GetRoundId = [id, manager = Ref(_manager)] {
                                     // Evaluated later, whenever a round id is wanted, and so it
                                     // tests whether the manager still exists. For id "abc" it
                                     // gives "abc:3" in round 3 and "abc:" once the manager is
                                     // gone.
                                     return id + ":" + (manager ? std::to_string(manager->RoundIndex()) : "");
                                   }};
  if (_room) {
    mode.StartReason = _game.DuelModel()->StartSource;
    // OpponentId gives -1 while nobody has joined, and the field then stays unset.
    if (OpponentId() > 0) mode.OpponentUserId = std::to_string(OpponentId());
    mode.IsFriend = social::VexmoFriendMethods::Instance().UserIsFriend(OpponentId());
  } else {
    mode.HappeningTypeTier1 = "Special";
    mode.HappeningTypeTier2 = id;
    mode.StartTime = _game.Model()->StartTime;
  }
  return TrackingParameters::EnterGameMode(std::move(mode));
}

void GameAnalytics::TurnStarted() const {
  // Only the very first turn of a game matters here, and only if it is the local player's.
  if (_manager->RoundIndex() != 0 || !_manager->IsLocalUserTurn()) return;
  if (_quiz) {
    TrackingApi::Trackhappening_started();
    // For a quiz only the counter is raised at this point; its game_started event follows in
    // RoundStarted at index 0.
    Count(&tracking::VXStatsService::TrackGameStarted);
  } else if (_manager->GetGameStatus() == ClassicGameStatusEnum::RandomUnstarted) {
    TrackGameStarted();
  }
}

void GameAnalytics::RoundStarted() const {
  const int roundIndex = _manager->RoundIndex();
  if (_quiz) {
    Tracking::TrackSpecialRoundStarted(_quiz->quizId, _quiz->name, roundIndex + 1);
    TrackingApi::Trackhappening_tier1_started();
    // A quiz reports each later round as a continued game, so the start is sent for index 0 alone.
    roundIndex == 0 ? TrackingApi::Trackgame_started(_quiz->quizId) : TrackingApi::Trackgame_continued(_quiz->quizId);
  } else if (const auto category = GetClassicCategory()) {
    Tracking::TrackClassicRoundStarted(_room->Id, OpponentId(), roundIndex + 1, category->id);
    tracking::VXStatsService::Instance().TrackQCategorySelected(category->id);
  }
  Count(&tracking::VXStatsService::TrackGameTier1Started);
}

void GameAnalytics::RoundFinished() const {
  if (_room) DuelRoundFinished();
  if (_quiz) Guarded("Failed to track special quiz round finished", [this] { QuizRoundFinished(); });
}

void GameAnalytics::DuelRoundFinished() const {
  const auto* second = _manager->GetSecondTurnPayload();
  // The second turn's answers are the more recent ones and win if they are ready; otherwise those
  // of the first turn are used.
  const auto* answers = second && second->IsReady ? second : _manager->GetFirstTurnPayload();
  const auto category = GetClassicCategory();
  if (!answers || !category) return;

  // The room may already stand at the next round: then these answers have been sent, and its score has them.
  const int roundIndex = answers->RoundIndex;
  const int roundScore = answers->GetScore();
  const auto opponentRoundScore = Duel::GetScoreForRound(*_room, OpponentId(), roundIndex);
  // If the room already has a score for this round, its total includes it. With a total of 7 and a
  // round score of 2, the running score is 7 when counted and 9 when not; adding without this test
  // would count the round twice.
  const bool isCounted = Duel::GetScoreForRound(*_room, VexmoUserExtensions::GetLocalUserId(), roundIndex).has_value();
  const int runningScore = Duel::GetLocalPlayerScore(*_room) + (isCounted ? 0 : roundScore);
  Tracking::TrackClassicRoundFinished(_room->Id, OpponentId(), roundIndex + 1, category->id, roundScore,
                                      social::VexmoFriendMethods::Instance().UserIsFriend(OpponentId()),
                                      IdsOf(category->GetQuestions()));
  AttributionEventTracking::TrackClassicRoundFinished();
  // An opponent who hasn't played this round yet is reported with a score of -1.
  TrackingApi::Trackgame_round_finished(category->id, roundIndex, OpponentScore(), opponentRoundScore.value_or(-1),
                                        opponentRoundScore ? 2 : 1, std::to_string(runningScore), roundScore, NoStreak);
  Count(&tracking::VXStatsService::TrackGameTier1Ended);
  // Index 0 restricts this to the first round of a game.
  if (roundIndex == 0) AttributionEventTracking::TrackPlayedAnyGameMode();
}

void GameAnalytics::QuizRoundFinished() const {
  // The manager already stands at the next round, so its index equals the number of rounds played.
  // At 3, the round just finished is index 2, taken as the range 2 to 3, and the running totals
  // cover 0 to 3.
  const int played = _manager->RoundIndex();
  const ClassicGameStats round = ScoresOfRounds(*_quiz, played - 1, played),
                         running = ScoresOfRounds(*_quiz, 0, played);
  Tracking::TrackSpecialRoundFinished(_quiz->quizId, _quiz->name, played, round.LocalUserScore,
                                      IdsOf(_quiz->GetQuestionsForRound(played - 1)));
  // True only if the round's score equals the number of questions in it.
  TrackingApi::Trackhappening_tier1_finished(round.LocalUserScore == DuelRules::QuestionsPerRound);
  TrackingApi::Trackgame_round_finished(_quiz->quizId, played, std::to_string(running.OpponentUserScore),
                                        round.OpponentUserScore, 1, std::to_string(running.LocalUserScore),
                                        round.LocalUserScore, NoStreak);
  Count(&tracking::VXStatsService::TrackGameTier1Ended);
  if (played == 1) AttributionEventTracking::TrackPlayedAnyGameMode();
  // The end of the quiz as a game is reported here with the last round; WholeQuizFinished sends
  // the remaining events and doesn't repeat this one.
  if (played == RoundCount) TrackGameFinished(_quiz->quizId, running);
}

void GameAnalytics::FinalRoundFinished() const {
  // A quiz has its last round reported by QuizRoundFinished. For a duel the figures below come
  // from the room and not from the payloads.
  if (!_room) return;
  const auto opponentRoundScore = Duel::GetScoreForRound(*_room, OpponentId(), _manager->RoundIndex());
  TrackingApi::Trackgame_round_finished(std::to_string(_manager->GetCurrentCategory()), _manager->RoundIndex(),
                                        OpponentScore(), opponentRoundScore.value_or(-1), opponentRoundScore ? 2 : 1,
                                        std::to_string(Duel::GetLocalPlayerScore(*_room)),
                                        Duel::GetScoreForLastRound(*_room), NoStreak);
  Count(&tracking::VXStatsService::TrackGameTier1Ended);
}

// Doesn't guard against being called twice; ShowMatchResultView decides whether the end still has
// to be reported.
void GameAnalytics::GameFinished(const ClassicGameStats& stats) const {
  TrackGameFinished("", stats);
  Count(&tracking::VXStatsService::TrackGameEnded);
}

void GameAnalytics::QuizFinished() const {
  if (_quiz) Guarded("Failed to track special quiz finished", [this] { WholeQuizFinished(); });
}

void GameAnalytics::WholeQuizFinished() const {
  const ClassicGameStats stats = ScoresOfRounds(*_quiz, 0, RoundCount);
  Tracking::TrackSpecialQuizFinished(_quiz->quizId, _quiz->name, stats.LocalUserScore);
  TrackingApi::Trackhappening_finished();
  Count(&tracking::VXStatsService::TrackGameEnded);
  // The opponent's side of a quiz stands for the country, so a tie with it isn't enough.
  if (stats.IsVictory()) TrackingApi::Trackmagic("better_than_average_in_sp_quiz", "");
  // Without this test an absent ranking of 0 would pass as one of the first 100 below.
  const bool isRanked = _quiz->ranking > 0 && _quiz->numberOfPlayers > 0;
  // Either limit suffices: rank 80 qualifies whatever share of the players that is.
  if (isRanked && (_quiz->GetRankingPercentage() <= TopShare || _quiz->ranking <= TopRanks))
    TrackingApi::Trackmagic("top_percentile_in_sp_quiz", "");
}

std::optional<questions::CategoryDataModel> GameAnalytics::GetClassicCategory() const {
  const SelectCategoryPayload* choice = _manager->GetChosenCategoryPayload();
  // Falls back on the last choice recorded in the room when the manager has none that is ready.
  if (!choice || !choice->IsReady)
    choice = Duel::GetLastPayloadFromCommand<SelectCategoryPayload>(*_room, SelectCategoryCommand::Name);
  const auto game = Duel::GetQuestionsData(*_room);
  // The index comes from a payload, so both ends are checked before it is used on the rounds.
  if (!choice || choice->RoundIndex < 0 || choice->RoundIndex >= int(game.rounds.size())) return std::nullopt;
  const auto* category = game.rounds[choice->RoundIndex].GetCategoryById(std::to_string(choice->CategoryId));
  // Returned as a copy, because the pointer was obtained from `game`, which ends with this method.
  return category ? std::optional(*category) : std::nullopt;
}

// Needs a room. The -1 stands for an opponent who hasn't been found yet.
int64_t GameAnalytics::OpponentId() const { return Duel::HasOpponent(*_room) ? Duel::GetOpponentId(*_room) : -1; }

std::string GameAnalytics::OpponentScore() const {
  // Empty text keeps a missing opponent apart from one who has scored 0.
  return Duel::HasOpponent(*_room) ? std::to_string(Duel::GetOpponentScore(*_room)) : "";
}

}  // namespace vexmo::duel
