#pragma once

#include <optional>

#include "duel/turn/IRoundManager.h"
#include "duel/turn/PendingPayToRetryData.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"

namespace vexmo::quizzes {

// The player's way through a special quiz, where it is always their turn and there is no category to choose. A
// half-played round is kept on the device, and a wrong answer is held back while they may pay for another try.
class SpecialRoundManager : public duel::IRoundManager {
 public:
  // Throws when the module doesn't hold the quiz.
  SpecialRoundManager(const std::string& quizId, VexmoSpecialQuizzesMethods& quizzes,
                      std::shared_ptr<connector::IPersistence> store,
                      std::shared_ptr<duel::IPayloadReadyListener> listener);

  duel::GameBehaviourType Type() const override { return duel::GameBehaviourType::ClassicSpecial; }

  void StartTurn() override;
  void SelectCategoryById(const std::string&) override {}
  void PreAnswerCurrentQuestion(int answerIndex, float elapsedTime, int attemptsOnThisQuestion) override;
  void AnswerCurrentQuestion(int answerIndex, float elapsedTime) override;
  void UpdateBehaviour(bool onRefresh) override;  // to the first round that no device has played, also of a new run
  void CleanUp() override;

  bool IsRoundOpen() const;  // no longer once another device has played it
  const std::optional<duel::PendingPayToRetryData>& PendingPayToRetryData() const { return _pending; }
  void PayToRetry();              // the answer stays held back until the next one takes its place
  void ContinueToNextQuestion();  // without paying: the answer counts, and AnswerCurrentQuestion moves on

  bool IsLocalUserTurn() const override { return true; }
  bool IsFinalRound() const override { return _roundIndex == duel::DuelRules::FinalRoundIndex; }
  bool IsGameActive() const override;
  duel::ClassicGameStatusEnum GetGameStatus() const override { return _quizzes->GetGameStatus(_quiz->quizId); }

  std::optional<account::VexmoUser> GetLocalUser() const override;
  std::optional<account::VexmoUser> GetOpponentUser() const override { return _quiz->GetOpponentUser(); }
  int64_t GetOpponentUserId() const override { return SpecialQuizDataModel::OpponentUserId; }
  std::string GetOpponentName() const override { return _quiz->GetOpponentUser().username.value_or(""); }
  bool DidLocalUserGiveUp() const override { return false; }
  bool DidOpponentUserGiveUp() const override { return false; }

  int GetCurrentCategory() const override;  // throws
  const duel::PlayedTurnPayload* GetFirstTurnPayload() const override { return &_turn; }
  const duel::PlayedTurnPayload* GetSecondTurnPayload() const override { return nullptr; }
  const duel::SelectCategoryPayload* GetChosenCategoryPayload() const override;

  duel::FullRounds GetFullRounds() const override;
  std::shared_ptr<duel::QuestionViewModel> GetQuestions() const override;

  std::string ToString() const override;

 protected:
  void SetState(duel::ClassicRoundState state) override;

 private:
  QuizRef Quiz() const { return _quizzes->TryGetQuizFromCache(_quiz->quizId); }  // with what came since; may be none
  duel::RoundFlowState FlowOfRound() const;
  void GoToOpenRound();
  bool Accept(const questions::AnswerDataModel& answer);
  std::string SaveName() const { return "quiz" + _quiz->quizId; }
  void Save();

  Ref<VexmoSpecialQuizzesMethods> _quizzes;
  QuizRef _quiz;
  std::shared_ptr<connector::IPersistence> _store;
  duel::PlayedTurnPayload _turn;
  std::optional<duel::PendingPayToRetryData> _pending;
};

}  // namespace vexmo::quizzes
