#pragma once

#include "engine/objects/Template.h"
#include "services/audio/AudioEnum.h"
#include "solo/blaster/scene/PuzzleTable.h"

namespace vexmo::solo {

enum class GameState {
  Prepare,  // the start popup
  Playing,
  GameOver,
  Win,
  Pause,
  Prefailed,        // out of moves, and more are on offer
  PreWin,           // the targets are reached, and the win is booked
  PreWinAnimation,  // the spare moves become points
  Tutorial,
  Regen,            // a new deal
  PrepareTutorial,  // its tip comes up
  CameraAnimation,  // the pieces drop in
  SwitchTutorial,   // the first move has ended it
};

// Leads through one level of the block puzzle, and reports how it went. Every go has a scene of its own.
class LevelManager : public Component {
 public:
  static LevelManager* Instance();  // none outside that scene

  Event<GameState> OnGamestateChanged;  // before the state acts
  Event<> OnLevelLoaded;
  Event<int, int, int, bool> WinLoseEvent;  // score, stars, moves left, whether it is lost

  void LoadLevel(int number, int overrideColor = 0);  // by its running number; with so many colours
  void RestartLevel();
  void Begin(std::vector<puzzle::Boost> boosts);
  void ContinueWithExtraMoves();
  void Resume();
  void SetGameover() { SetState(GameState::GameOver); }
  void SkipWin();
  void CheatWinLevel();

  GameState State() const { return _gameState; }
  const puzzle::Level& Level() const { return _level; }
  PuzzleTable& Table() const { return *_table; }
  int NodeNumber() const { return _nodeNumber; }  // as the map shows it
  int FailAttempts() const { return _failAttempts; }
  int Stars() const { return _level.StarsFor(_table->Puzzle().Score()); }

  template <class Popup>
  Popup& Open(const GameObject& popup) {
    return *Instantiate(popup, _popups).GetComponent<Popup>();
  }

  void Start() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using L = LevelManager;
    return FieldTable(Field("table", &L::_table), Field("pauseButton", &L::_pauseButton),
                      Field("skipButton", &L::_skipButton), Field("cheer", &L::_cheer), Field("music", &L::_music),
                      Field("popups", &L::_popups), Field("startPopup", &L::_startPopup),
                      Field("pausePopup", &L::_pausePopup), Field("outOfMovesPopup", &L::_outOfMovesPopup),
                      Field("winPopup", &L::_winPopup), Field("losePopup", &L::_losePopup),
                      Field("noMoreLevelsPopup", &L::_noMoreLevelsPopup));
  }

 private:
  static std::optional<puzzle::Level> ReadLevel(int number);
  static void GiveStartingBoosts();

  void SetState(GameState state);
  void Track(GameState state) const;
  void Act();
  void OnStartMove();
  void CheckMovesAndTargets();
  void BookWin() const;
  void Pause();

  Routine Introduce(std::vector<puzzle::Boost> boosts);
  Routine Regenerate();
  Routine Celebrate();
  Routine CashIn();

  Ref<PuzzleTable> _table;
  Ref<Button> _pauseButton, _skipButton;
  Ref<GameObject> _cheer;
  services::AudioEnum _music{};
  Ref<GameObject> _popups;
  Ref<GameObject> _startPopup, _pausePopup, _outOfMovesPopup, _winPopup, _losePopup, _noMoreLevelsPopup;

  GameState _gameState = GameState::Prepare;
  puzzle::Level _level;
  int _levelNum = 1, _nodeNumber = 1;
  int _failAttempts = 0;
};

}  // namespace vexmo::solo
