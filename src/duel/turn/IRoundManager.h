#pragma once

#include <optional>
#include <string>

#include "duel/GameBehaviourType.h"
#include "duel/room/PlayerTurnModel.h"
#include "duel/turn/ClassicRoundState.h"
#include "duel/turn/IPayloadReadyListener.h"
#include "engine/core/Event.h"

namespace vexmo::duel {

struct QuestionViewModel;

using GameBehaviourStateChangedEvent = Event<const ClassicRoundState&>;
using AnswerSelectedEvent = Event<const questions::AnswerDataModel&>;
using GameBehaviourPayloadsReadyEvent = Event<ClassicGamePayloadType, const GamePayloads&>;

// The player's turn in a duel or a special quiz: the screens report what the player does, and it says which screen is
// next. Its events and its listener run inside these calls, and may end it.
class IRoundManager : public Owner {
 public:
  GameBehaviourStateChangedEvent OnStateChanged;
  AnswerSelectedEvent OnAnswerSelected;
  GameBehaviourPayloadsReadyEvent OnPayloadsReady;

  virtual GameBehaviourType Type() const = 0;
  int RoundIndex() const { return _roundIndex; }
  int RoundQuestionIndex() const { return _roundQuestionIndex; }  // of the next one; 3 after the last
  ClassicRoundState& RoundState() { return _roundState; }
  const ClassicRoundState& RoundState() const { return _roundState; }

  virtual void StartTurn() = 0;
  virtual void SelectCategoryById(const std::string& categoryId) = 0;
  // The moment an answer is given; the last one of a turn hands the turn over.
  virtual void PreAnswerCurrentQuestion(int answerIndex, float elapsedTime, int attemptsOnThisQuestion) = 0;
  // Once it has been revealed.
  virtual void AnswerCurrentQuestion(int answerIndex, float elapsedTime) = 0;
  // Catches up with the game, silently. After a refresh a turn that is under way is left alone.
  virtual void UpdateBehaviour(bool onRefresh) = 0;
  virtual void CleanUp() = 0;  // forgets the turn that is under way
  void Dispose();              // nobody listens any more

  virtual bool IsLocalUserTurn() const = 0;
  virtual bool IsFinalRound() const = 0;
  virtual bool IsGameActive() const = 0;
  virtual ClassicGameStatusEnum GetGameStatus() const = 0;

  virtual std::optional<account::VexmoUser> GetLocalUser() const = 0;
  virtual std::optional<account::VexmoUser> GetOpponentUser() const = 0;
  virtual int64_t GetOpponentUserId() const = 0;
  virtual std::string GetOpponentName() const = 0;
  virtual bool DidLocalUserGiveUp() const = 0;
  virtual bool DidOpponentUserGiveUp() const = 0;

  virtual int GetCurrentCategory() const = 0;  // its place among those of its round
  // The turn so far, or none. Good until the next call that changes it.
  virtual const IClassicGameRoundPayload* GetFirstTurnPayload() const = 0;
  virtual const IClassicGameRoundPayload* GetSecondTurnPayload() const = 0;
  virtual const SelectCategoryPayload* GetChosenCategoryPayload() const = 0;

  // Up to the current one, with the answers that haven't been sent yet.
  virtual FullRounds GetFullRounds() const = 0;
  // Of the current round. None when the game is gone.
  virtual std::shared_ptr<QuestionViewModel> GetQuestions() const = 0;

  virtual std::string ToString() const = 0;

 protected:
  explicit IRoundManager(std::shared_ptr<IPayloadReadyListener> listener) : _listener(std::move(listener)) {}

  void SetViewState(RoundViewState view, RoundCompletionState completion);  // nothing when that view is shown
  virtual void SetState(ClassicRoundState state);
  void ShowQuestions();
  // False when those who heard of it have ended this manager.
  bool HandOver(ClassicGamePayloadType type, const GamePayloads& payloads);

  int _roundIndex = 0;
  int _roundQuestionIndex = 0;
  ClassicRoundState _roundState;

 private:
  std::shared_ptr<IPayloadReadyListener> _listener;
};

}  // namespace vexmo::duel
