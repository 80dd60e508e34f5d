/*
 * Runs one level as a chain of states. LoadLevel lays the puzzle and enters Prepare, Begin drops
 * the pieces in, and from then on the table's two events lead on: OnStartMove finds a win as soon
 * as the rules have made a turn, OnAfterMove looks for a lack of moves once the pieces rest.
 * SetState is the one way into a state, and Act then does its work, often by starting a routine
 * that sets the next state when it ends.
 */
#include "solo/blaster/scene/LevelManager.h"

#include "connector/Transaction.h"
#include "economy/rewards/EntryFee.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/objects/World.h"
#include "services/audio/AudioManager.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/scene/PuzzleSettings.h"
#include "solo/blaster/scene/SoundMute.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/CrashReportModule.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::solo {

using services::AudioEnum;
using tracking::CrashReportModule;
using tracking::TrackingApi;
using tracking::TrackingParameters;

namespace {

constexpr double SkippingTimeScale = 100;

void Play(AudioEnum sound) {
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(sound);
}

void Stop(AudioEnum sound) {
  if (auto* audio = services::AudioManager::Instance()) audio->StopAudio(sound);
}

}  // namespace

LevelManager* LevelManager::Instance() { return World::Get().Find<LevelManager>(); }

void LevelManager::Start() {
  _pauseButton->OnClick.Add({this, &LevelManager::Pause});
  _skipButton->OnClick.Add({this, &LevelManager::SkipWin});
  _table->OnAfterMove.Add({this, &LevelManager::CheckMovesAndTargets});
  _table->OnStartMove.Add({this, &LevelManager::OnStartMove});
  SoundMute::SetMixer(BlockPuzzleBridge::SoundMuted(), BlockPuzzleBridge::MusicMuted());
  Play(_music);
  if (!BlasterModeService::Instance().SeenBlasterMode()) GiveStartingBoosts();
  BlockPuzzleBridge::GameOpened();
}

// The mixer and the clock are the whole game's.
void LevelManager::OnDestroy() {
  Stop(_music);
  SoundMute::SetMixer(false, false);
  Clock::SetTimeScale(1);
}

void LevelManager::GiveStartingBoosts() {
  const connector::Transaction together;  // or they would be given twice
  for (const BoostSettings& boost : PuzzleSettings::Instance().Boosts)
    BlockPuzzleBridge::SetBoostAmount(NameOf(boost.type), boost.startingAmount);
  BlockPuzzleBridge::SetSeenGameMode(true);
}

// The config may send a level number to another file and replace its moves and stars, and -1
// leaves a value alone. With levelNumber 12 for number 40, file 12 is read; with -1, or with no
// config, file 40. A missing config is reported but doesn't stop the level, and only a file that
// can't be loaded gives an empty result.
std::optional<puzzle::Level> LevelManager::ReadLevel(int number) {
  const BlasterModeLevelConfig* config = BlasterModeService::Instance().GetLevelConfigFromAggregatedLevel(number);
  if (!config) {
    CrashReportModule::Log(fmt::format("levelNumber = {}", number));
    CrashReportModule::LogException(std::runtime_error("BlasterMode: Level config missing"));
  }
  const int file = config && config->levelNumber != -1 ? config->levelNumber : number;
  std::optional<puzzle::Level> level = puzzle::Level::Load(file);
  if (!level) {
    CrashReportModule::Log(fmt::format("levelNumber = {} / toLoad = {}", number, file));
    CrashReportModule::LogException(std::runtime_error("BlasterMode: Level couldn't be loaded"));
  } else if (config) {
    if (config->numMoves != -1) level->moves = config->numMoves;
    // Star targets are taken as a full set or not at all: for three stars a list of two is
    // ignored, and of a list of four the first three count.
    if (config->starTargets.size() >= level->stars.size())
      std::copy_n(config->starTargets.begin(), level->stars.size(), level->stars.begin());
  }
  return level;
}

void LevelManager::LoadLevel(int number, int overrideColor) {
  _levelNum = number;
  _nodeNumber = BlasterModeService::Instance().GetCurrentLevel();
  const std::optional<puzzle::Level> level = ReadLevel(number);
  // Nothing else happens without a level: no state is set, so no round is tracked, and
  // OnLevelLoaded isn't raised.
  if (!level) return void(Instantiate(*_noMoreLevelsPopup, _popups));
  _level = *level;
  // 0 keeps the level's own number of colours. Anything else is brought into range, so 1 becomes
  // 2.
  if (overrideColor != 0) _level.colours = std::clamp(overrideColor, 2, puzzle::ColourCount);
  // Act reads the table's puzzle in every state, so the table has to be laid before the first
  // SetState. Listeners of OnLevelLoaded find it laid too.
  _table->Lay(_level, unsigned(Random::Whole(1 << 30)));
  OnLevelLoaded();
  SetState(GameState::Prepare);
}

void LevelManager::RestartLevel() { BlockPuzzleBridge::RestartLevel(); }

// ---- states

void LevelManager::SetState(GameState state) {
  Track(state);
  _gameState = state;
  _table->SetOpen(state == GameState::Playing || state == GameState::Tutorial);
  OnGamestateChanged(state);
  // Has to stay last. Act may call SetState again, as PrepareTutorial does to enter Tutorial, so a
  // line after it would run when a newer state is already set.
  Act();
}

// A round is opened by Prepare and closed by PreWin or GameOver, not by Win, which comes only
// after the finale. With 30 pieces to collect and 4 missing, a loss reports 26 of 30. A win
// reports nothing missing, even when CheatWinLevel brought it about with targets left.
void LevelManager::Track(GameState state) const {
  auto& stats = tracking::VXStatsService::Instance();
  const std::string boardType = fmt::format("{}x{}", _level.Width(), _level.Height());
  if (state == GameState::Prepare) {
    TrackingParameters::StartGameRound(boardType);
    TrackingApi::Trackhappening_tier2_started();
    TrackingApi::Trackgame_started(boardType);
    stats.TrackGameTier2Started(TrackingParameters::GetGameType());
  } else if (state == GameState::PreWin || state == GameState::GameOver) {
    const bool isWon = state == GameState::PreWin;
    int total = 0;
    for (const puzzle::Target& target : _level.targets) total += target.count;
    const int missing = isWon ? 0 : _table->Puzzle().Missing();
    TrackingApi::Trackgame_finished(boardType, total - missing, isWon, total, missing);
    TrackingApi::Trackhappening_tier2_finished(isWon);
    stats.TrackGameTier2Ended(TrackingParameters::GetGameType());
    tracking::AttributionEventTracking::TrackPlayedAnyGameMode();
    TrackingParameters::EndGameRound();
  }
}

void LevelManager::Act() {
  const puzzle::Puzzle& puzzle = _table->Puzzle();
  switch (_gameState) {
    case GameState::Prepare:
      Instantiate(*_startPopup, _popups);
      break;
    case GameState::CameraAnimation:
    case GameState::Tutorial:
      break;
    case GameState::PrepareTutorial:
      // The tip and the hint come after SetOpen has closed the table for this state, which wipes
      // both. Opening it for Tutorial leaves them standing.
      _table->Hud().Say(_level.tip);
      _table->ShowHint();
      SetState(GameState::Tutorial);
      break;
    case GameState::SwitchTutorial:
      SetState(GameState::Playing);
      break;
    case GameState::Playing:
      // A resting board is checked at once, as after a pause or a new deal. The move that ended
      // the tutorial is still being played at this point, and its check comes with OnAfterMove.
      if (_table->IsAtRest()) CheckMovesAndTargets();
      break;
    case GameState::Pause:
      Instantiate(*_pausePopup, _popups);
      break;
    case GameState::Regen:
      StartRoutine(Regenerate());
      break;
    case GameState::Prefailed:
      // Raised each time the moves run out, before the player decides whether to go on. One level
      // can therefore report several losses, and a win after them.
      WinLoseEvent(puzzle.Score(), Stars(), puzzle.Moves(), true);
      Instantiate(*_outOfMovesPopup, _popups);
      break;
    case GameState::GameOver:
      Log::Information("Lost level {}  score{} stars {}", _levelNum, puzzle.Score(), Stars());
      BlockPuzzleBridge::SpendLife();
      Stop(_music);
      Play(AudioEnum::MusicMatchLost);
      Instantiate(*_losePopup, _popups);
      break;
    case GameState::PreWin:
      // Booked before the celebration starts, so the win stands even if the scene is left during
      // the finale.
      BookWin();
      StartRoutine(Celebrate());
      break;
    case GameState::PreWinAnimation:
      WinLoseEvent(puzzle.Score(), Stars(), puzzle.Moves(), false);
      StartRoutine(CashIn());
      break;
    case GameState::Win:
      Log::Information("Win level {} score{} stars {} moves rest {}", _levelNum, puzzle.Score(), Stars(),
                       puzzle.Moves());
      Stop(_music);
      Play(AudioEnum::MusicMatchWon);
      Instantiate(*_winPopup, _popups);
      break;
  }
}

// A win is known, and booked, while the blocks still fall.
void LevelManager::OnStartMove() {
  const puzzle::Puzzle& puzzle = _table->Puzzle();
  // The win is looked for before the tutorial, so a first move that wins goes straight to PreWin.
  // That state closes the table, which then raises no OnAfterMove, and so a win with the last move
  // isn't taken for a failure.
  if (puzzle.IsWon()) {
    // Noted now, because CashIn will use up the spare moves.
    BlasterModeService::Instance().LastFinishedLevelMovesLeft = puzzle.Moves();
    SetState(GameState::PreWin);
  } else if (_gameState == GameState::Tutorial) {
    SetState(GameState::SwitchTutorial);
  }
}

void LevelManager::CheckMovesAndTargets() {
  const puzzle::Puzzle& puzzle = _table->Puzzle();
  // Moves are checked first: without any left, a new deal would be of no use.
  if (puzzle.Moves() < 1) {
    ++_failAttempts;
    SetState(GameState::Prefailed);
  } else if (!puzzle.Board().HasMove()) {
    SetState(GameState::Regen);
  }
}

// ---- what the player decides

void LevelManager::Begin(std::vector<puzzle::Boost> boosts) {
  SetState(GameState::CameraAnimation);
  StartRoutine(Introduce(std::move(boosts)));
}

// Not once the last move is made: a level that is as good as won can't be given up.
void LevelManager::Pause() {
  if (_table->AwaitsTap()) SetState(GameState::Pause);
}

void LevelManager::Resume() { SetState(GameState::Playing); }

void LevelManager::ContinueWithExtraMoves() {
  // The moves must be there before Resume, since entering Playing checks a resting board at once
  // and would fail the level again at 0.
  _table->AddMoves(PuzzleSettings::Instance().ExtraMoves);
  Resume();
}

void LevelManager::SkipWin() {
  // Works only while the spare moves are cashed in. CashIn sets the clock back when it ends, and
  // OnDestroy does so if the scene goes first.
  if (_gameState == GameState::PreWinAnimation) Clock::SetTimeScale(SkippingTimeScale);
}

void LevelManager::CheatWinLevel() {
  if (_table->AwaitsTap()) SetState(GameState::PreWin);
}

// Before the finale shows: a copy of the puzzle plays it at once, and ends with the same score.
void LevelManager::BookWin() const {
  const connector::Transaction together;
  economy::EntryFee::Keep();  // a booster may have won
  puzzle::Puzzle finale = _table->Puzzle();
  while (finale.Moves() > 0) finale.CashInMove();
  // Spare moves first, then the bonuses, in the same order as PuzzleTable::CashIn. A change to one
  // has to be made to the other, or the booked score would differ from the one on the screen.
  finale.SetOffBonuses();
  BlockPuzzleBridge::LevelWon(_level.StarsFor(finale.Score()), finale.Score());
}

// ---- what takes its time

Routine LevelManager::Introduce(std::vector<puzzle::Boost> boosts) {
  co_await _table->DropIn();
  co_await _table->Place(std::move(boosts));
  const bool teaches = !_level.tip.empty() && !BlockPuzzleBridge::HasSeenTutorial() && _level.moves > 0;
  SetState(teaches ? GameState::PrepareTutorial : GameState::Playing);
}

Routine LevelManager::Regenerate() {
  co_await _table->Deal();
  // This way of losing skips Prefailed, so no extra moves are offered.
  SetState(_table->Puzzle().Board().HasMove() ? GameState::Playing : GameState::GameOver);  // no block is left
}

Routine LevelManager::Celebrate() {
  // The win was found while the pieces were still falling, so the cheer waits for them.
  co_await _table->Rest();
  co_await Seconds{1};
  _cheer->SetActive(true);
  Play(AudioEnum::StreakComplete);
  co_await Tween::Scale(*_cheer, 1, 0.4).From(0).Ease(Ease::OutBack);
  co_await Tween::Scale(*_cheer, 0, 0.25).Delay(0.8).Ease(Ease::InBack);
  _cheer->SetActive(false);
  SetState(GameState::PreWinAnimation);
}

Routine LevelManager::CashIn() {
  _skipButton->Object().SetActive(true);
  co_await _table->CashIn();
  co_await Seconds{0.5};
  _skipButton->Object().SetActive(false);
  // Ends the speed that SkipWin may have set before Win is entered; without a skip it changes
  // nothing.
  Clock::SetTimeScale(1);
  SetState(GameState::Win);
}

const Register<LevelManager> registered;

}  // namespace vexmo::solo
