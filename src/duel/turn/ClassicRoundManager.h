#pragma once

#include "duel/lists/RoomService.h"
#include "duel/turn/IRoundManager.h"

namespace vexmo::duel {

// The player's turn in one duel. It works out from the room what kind of turn is due, collects it answer by answer,
// keeps it on the device after every step, and hands it to the listener when it is complete.
class ClassicRoundManager : public IRoundManager {
 public:
  // Goes on with the turn that the store holds of this room, if it still fits.
  ClassicRoundManager(RoomService& roomService, std::shared_ptr<connector::IPersistence> store,
                      std::shared_ptr<IPayloadReadyListener> listener, std::string roomId);

  GameBehaviourType Type() const override { return GameBehaviourType::ClassicDefault; }

  void StartTurn() override;
  void SelectCategoryById(const std::string& categoryId) override;
  void PreAnswerCurrentQuestion(int answerIndex, float elapsedTime, int attemptsOnThisQuestion) override;
  void AnswerCurrentQuestion(int answerIndex, float elapsedTime) override;
  void UpdateBehaviour(bool onRefresh) override;
  void CleanUp() override;

  // As of the last update or the last turn sent.
  bool IsLocalUserTurn() const override;
  bool IsFinalRound() const override;
  bool IsGameActive() const override;
  ClassicGameStatusEnum GetGameStatus() const override;
  std::vector<PlayerTurnModel> GetAllPlayedTurns() const;
  std::optional<account::VexmoUser> GetLocalUser() const override;
  std::optional<account::VexmoUser> GetOpponentUser() const override;
  int64_t GetOpponentUserId() const override;
  std::string GetOpponentName() const override;
  bool DidLocalUserGiveUp() const override;
  bool DidOpponentUserGiveUp() const override;

  int GetCurrentCategory() const override;
  const SubmitAnswersPayload* GetFirstTurnPayload() const override { return _first ? &*_first : nullptr; }
  const SubmitAnswersPayload* GetSecondTurnPayload() const override { return _second ? &*_second : nullptr; }
  const SelectCategoryPayload* GetChosenCategoryPayload() const override { return _category ? &*_category : nullptr; }

  // Throws std::out_of_range for a turn of a round that this one hasn't reached.
  FullRounds GetFullRounds() const override;
  std::shared_ptr<QuestionViewModel> GetQuestions() const override;

  std::string ToString() const override;

 private:
  multiplayer::RoomPtr Room() const { return _roomService ? _roomService->TryGetRoom(_roomId) : nullptr; }  // as of now
  RoundFlowState DeriveFlow(const multiplayer::IRoom& room) const;
  int CountAnswersOfRound() const;

  std::optional<int> GetCurrentQuestionId() const;
  void Record(const Answer& answer);
  bool IsTurnComplete() const;
  void FinishRound();
  void SendTurn();
  void UpdateCategoryStatistics(const SubmitAnswersPayload& answers) const;

  std::string SaveName() const { return "room" + _roomId; }
  void Save();
  void Restore(const multiplayer::IRoom& room);

  Ref<RoomService> _roomService;
  std::shared_ptr<connector::IPersistence> _store;
  std::string _roomId;
  multiplayer::RoomPtr _room;
  std::optional<SubmitAnswersPayload> _first, _second;
  std::optional<SelectCategoryPayload> _category;
};

}  // namespace vexmo::duel
