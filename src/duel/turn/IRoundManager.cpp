/*
 * Stores a new state before announcing it, so listeners that ask the manager find the state they
 * were told.
 */
#include "duel/turn/IRoundManager.h"

#include "services/audio/GameSounds.h"

namespace vexmo::duel {

void IRoundManager::Dispose() {
  OnStateChanged.Clear();
  OnAnswerSelected.Clear();
  OnPayloadsReady.Clear();
}

void IRoundManager::SetViewState(RoundViewState view, RoundCompletionState completion) {
  if (_roundState.ViewState != view) SetState({_roundState.FlowState, view, completion});
}

void IRoundManager::SetState(ClassicRoundState state) {
  _roundState = state;
  OnStateChanged(state);
}

void IRoundManager::ShowQuestions() {
  services::GameSounds::PlayQuestionCategoryCardDrop(0);
  services::GameSounds::PlayStartGameScreenSwipe();
  SetViewState(RoundViewState::QuestionView, RoundCompletionState::Ongoing);
}

bool IRoundManager::HandOver(ClassicGamePayloadType type, const GamePayloads& payloads) {
  // A listener may end this manager during the call. The Ref notices that, and the event, a
  // member, is then not touched; the copied pointer keeps the listener alive meanwhile.
  const Ref self(this);
  std::shared_ptr(_listener)->OnPayloadsReady(type, payloads);
  if (self) OnPayloadsReady(type, payloads);
  return bool(self);
}

}  // namespace vexmo::duel
