/*
 * Declares the full-screen view of a round, which owns the state and shares the event with the
 * components of its phases. The components don't know each other; they report back through
 * callbacks, and SetState alone decides what is shown next.
 */
#pragma once

#include "tracking/typed/GameMode.h"
#include "ui/views/UIViewController.h"

namespace vexmo::party {

class PartyEventData;
class PartyIntroViewComponent;
class PartyModeParticipantsView;
class PartyQuestionViewComponent;
class PartyResultViewComponent;

// One paid round, from its intro to the standings. The entry is given back when the room can't be joined.
class PartyGameViewController : public ui::UIViewController {
 public:
  // In the order of play, which StateNames repeats.
  enum class GameState { None, Intro, Question, Result, Leaderboard };

  static void Open(const std::shared_ptr<PartyEventData>& event, bool ticketScoreBoost);

  void SetModel(const ui::ViewModelRef& viewModel) override;
  std::string GetTrackingValue() const override;

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  // Answers whether it left; an event still running changes nothing.
  bool LeaveIfEventIsOver();

  static constexpr auto Fields() {
    using G = PartyGameViewController;
    return ExtendFields<UIViewController>(
        Field("intro", &G::_partyIntroViewComponent), Field("questions", &G::_partyQuestionViewComponent),
        Field("participants", &G::_partyParticipantsView), Field("result", &G::_partyResultViewComponent));
  }

 private:
  void SetState(GameState state);
  void OnIntroFinished(bool isSuccess);
  void OnResultFinished();
  void OnResume();
  void Closed();

  Ref<PartyIntroViewComponent> _partyIntroViewComponent;
  Ref<PartyQuestionViewComponent> _partyQuestionViewComponent;
  Ref<PartyModeParticipantsView> _partyParticipantsView;
  Ref<PartyResultViewComponent> _partyResultViewComponent;

  // Null until SetModel, and after a model of another kind.
  std::shared_ptr<PartyEventData> _eventData;
  tracking::GameMode _gameMode;  // until it is closed
  // Nothing sets it back to None, so being shown again can't start a second intro.
  GameState _gameState = GameState::None;
};

}  // namespace vexmo::party
