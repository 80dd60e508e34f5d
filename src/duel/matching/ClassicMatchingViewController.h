/*
 * Declares the matching screen, which expects its calls in a set order. SetModel clears the
 * previous search, showing the view starts the shuffle, and OnMatchMakingComplete hands in the
 * result. A result given before SetModel is lost.
 */
#pragma once

#include "account/VexmoUser.h"
#include "duel/view/GameSubView.h"
#include "engine/canvas/Button.h"
#include "social/avatar/HeaderAvatar.h"

namespace vexmo::duel {

// Shuffles faces while an opponent is looked for, and shows the one who was found.
class ClassicMatchingViewController : public GameSubView {
 public:
  void SetModel(const ui::ViewModelRef&) override;
  // An empty opponent is a valid result. onComplete waits until the reveal has been on screen.
  void OnMatchMakingComplete(std::optional<account::VexmoUser> opponent, Action<> onComplete);

  void Awake() override;

  static constexpr auto Fields() {
    using M = ClassicMatchingViewController;
    return ExtendFields<UIViewController>(Field("minDuration", &M::_minMatchingDuration),
                                          Field("spinner", &M::_spinner), Field("back", &M::_backButton),
                                          Field("player", &M::_playerAvatar), Field("opponent", &M::_opponentAvatar));
  }

 private:
  Routine Match();
  void ShuffleOpponent();
  void RevealOpponent();
  void OnBack();

  // In seconds, counted from when the shuffle starts.
  float _minMatchingDuration = 1;
  Ref<Graphic> _spinner;
  Ref<Button> _backButton;
  Ref<social::HeaderAvatar> _playerAvatar, _opponentAvatar;

  std::optional<account::VexmoUser> _opponent;
  Action<> _onComplete;
  // Kept apart from _opponent, which may be empty even when the search is over.
  bool _isMatchMakingComplete = false;
};

}  // namespace vexmo::duel
