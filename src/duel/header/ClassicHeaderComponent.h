#pragma once

#include "account/VexmoUser.h"
#include "duel/chat/ChatButton.h"
#include "duel/header/HeaderRoundInfo.h"
#include "duel/turn/ClassicRoundState.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/motion/Animator.h"
#include "social/avatar/HeaderAvatar.h"

namespace vexmo::duel {

class ClassicGameViewController;
struct QuestionViewModel;

// The band above all stages of a duel: both faces, the round, each player's dots, and the overview's buttons.
class ClassicHeaderComponent : public Component {
 public:
  void UpdateState();    // for a new stage
  void UpdatePlayers();  // and the buttons that depend on how the duel stands
  void ClearHeader() { Animate("ClearAll"); }
  void AnimateOut();
  void SetInToplists() { Animate("Idle"); }

  void SetRoundIndex(int index);
  void SetCategoryImage(const SpriteRef& sprite);
  void SetQuestionViewModel(std::shared_ptr<const QuestionViewModel> model);

  // The opponent's dot follows, unless the player may still pay for another try.
  void SetRoundQuestionState(int questionIndex, QuestionState state, bool deniedPayToRetry);
  void UpdateOpponentRoundInfo();  // shows those of the questions that the player has behind them

  void Awake() override;
  void LateUpdate() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    using H = ClassicHeaderComponent;
    return FieldTable(Field("localPlayer", &H::_localPlayerAvatar), Field("opponent", &H::_opponentAvatar),
                      Field("playerRound", &H::_playerRoundInfo), Field("opponentRound", &H::_opponentRoundInfo),
                      Field("round", &H::_roundText), Field("categoryIcon", &H::_categoryIcon),
                      Field("chat", &H::_chatButton), Field("giveUp", &H::_giveUpButton),
                      Field("back", &H::_backButton), Field("animator", &H::_animator));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("SetInToplists", &ClassicHeaderComponent::SetInToplists));
  }

 private:
  void Animate(std::string trigger);
  void UpdateUI(RoundViewState previous);
  void ShowOwnAnswers();
  void ShowOpponentAnswer(int questionIndex);
  void OnProfileTapped();

  Ref<social::HeaderAvatar> _localPlayerAvatar, _opponentAvatar;
  Ref<HeaderRoundInfo> _playerRoundInfo, _opponentRoundInfo;
  Ref<Text> _roundText;
  Ref<Image> _categoryIcon;
  Ref<Button> _giveUpButton, _backButton;
  Ref<ChatButton> _chatButton;
  Ref<Animator> _animator;

  Ref<ClassicGameViewController> _gameVC;
  RoundViewState _currentViewState = RoundViewState::None;
  std::shared_ptr<const QuestionViewModel> _questionViewModel;
  std::optional<account::VexmoUser> _opponent;
  std::string _trigger;
  bool _isTriggerDue = false;
  bool _isBackShown = false;
};

}  // namespace vexmo::duel
