/*
 * Lets a view made for party rounds read a solo game. The overrides turn a slot into the player's
 * or the boss's answers and keep no scores of their own, so Init must set the game data first.
 */
#pragma once

#include "party/round/PartyModeParticipantsView.h"
#include "solo/single/SingleModeGameData.h"
#include "solo/single/boss/SingleModeParticipantController.h"

namespace vexmo::solo {

// The boss and the player side by side, as the players of a party stand.
class SingleModeParticipantsView : public party::PartyModeParticipantsView {
 public:
  void Init(SingleModeGameData& gameData);

 protected:
  party::PartyAnswerData AnswerOf(int slot, int questionIndex) const override;
  int TotalOf(int slot, int questionIndex) const override {
    return PlayerAt(slot).GetAccumulatedScoreAtQuestion(questionIndex);
  }
  int LocalPosition(int questionIndex) const override {
    return _gameData->GetPositionForLocalPlayerForQuestion(questionIndex);
  }
  int OpponentCount() const override { return 1; }

 private:
  // With a single opponent, the boss is slot 0; at() throws for a slot that has no opponent.
  const SingleModeGamePlayerData& PlayerAt(int slot) const {
    return slot == LocalSlot ? _gameData->LocalPlayerData : _gameData->Opponents.at(slot);
  }

  Ref<SingleModeGameData> _gameData;
};

}  // namespace vexmo::solo
