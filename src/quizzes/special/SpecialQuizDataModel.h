/*
 * Holds one special quiz as data and works out the opponent, the rounds and the state of play from
 * it. The public fields are listed by name in Fields(), and the methods compute from them at the
 * time of the call, so no derived value has to be kept in step. The virtual methods let a subclass
 * keep progress or expiry elsewhere; HasProgress() and TryGetCurrentRoundIndex() are built on
 * them. A custom config is held apart from the fields and overrides the opponent's answers.
 */
#pragma once

#include "account/VexmoUser.h"
#include "duel/config/SpecialQuizConfig.h"
#include "duel/room/PlayerTurnModel.h"
#include "duel/turn/Payloads.h"
#include "questions/models/CategoryDataModel.h"
#include "questions/models/QuizPublicationRange.h"
#include "questions/models/SpecialQuizAnswersDataModel.h"
#include "questions/models/SpecialQuizEndCardDataModel.h"

namespace vexmo::quizzes {

// Invalid stands for a type text that is neither of the other two.
enum class SpecialQuizType { Invalid, Monthly, Special };

using QuizAnswers = std::vector<questions::SpecialQuizAnswerDataModel>;

// A special quiz as the server sends it. It is played against the player's country, which answers as most players did.
class SpecialQuizDataModel {
 public:
  using Pictures = std::vector<questions::BaseImageDataModel>;  // one in several densities

  static constexpr int QuestionsPerRound = 3;
  // Six rounds of three. Progress tracking reports a quiz as finished at this count.
  static constexpr int QuestionsPerQuiz = 18;
  // Takes the place of a user id in the country's turns.
  static constexpr int64_t OpponentUserId = -1;

  std::string quizId;
  // "monthly" or "special"; other text makes the type Invalid.
  std::string type;
  std::string color;
  std::string name;
  std::optional<std::string> subName;
  // The lower end gives the start and the month in the heading, the upper end the expiry.
  vexmo::questions::QuizPublicationRange publicationDateRange;
  vexmo::questions::QuestionList questions;
  Pictures cardImage;
  // Empty falls back to the country's name.
  std::string opponentName;
  Pictures opponentAvatar;
  int numberOfPlayers = 0;
  int ranking = 0;
  // None counts as no answers, not completed and not given up.
  std::optional<vexmo::questions::SpecialQuizAnswersDataModel> answers;
  std::optional<vexmo::questions::SpecialQuizEndCardDataModel> quizEndCard;
  Pictures quizEndCardImage;

  // The class has to stay polymorphic, as callers tell kinds of quiz apart by dynamic_cast.
  virtual ~SpecialQuizDataModel() = default;

  std::string ToString() const;
  bool IsValid() const;
  // Has to agree with GetAnswers(): the index of the round to play comes from this count, the
  // finished rounds from those answers.
  virtual int GetAnswersCount() const { return answers ? int(answers->answers.size()) : 0; }
  virtual bool IsAvailable() const { return publicationDateRange.IsAvailable(); }
  virtual bool IsExpired() const { return publicationDateRange.IsExpired(); }
  virtual bool HasCompleted() const { return answers && answers->HasCompleted(); }
  virtual QuizAnswers GetAnswers() const { return answers ? answers->answers : QuizAnswers(); }
  virtual DateTime GetExpireTime() const { return publicationDateRange.upper; }

  SpecialQuizType GetSpecialQuizType() const;
  bool HasProgress() const { return GetAnswersCount() > 0; }
  // Looks at the answers field itself, whatever a subclass overrides.
  bool HasGivenUp() const { return answers && answers->giveUp; }
  std::string GetExpiresInText() const;
  float GetRankingPercentage() const;  // a fraction; 0 without players

  Colour GetColor() const;
  bool ShowEffect() const;
  std::string GetCardImageUriForResolution() const;
  bool HasOpponentAvatar() const;
  std::string TryGetOpponentAvatarUrl() const;
  account::VexmoUser GetOpponentUser() const;

  // The config isn't in Fields(), so it has to be set here, apart from the quiz's data.
  void SetCustomConfig(std::optional<duel::SpecialQuizCustomConfig> config) { _customConfig = std::move(config); }
  const std::optional<duel::SpecialQuizCustomConfig>& GetCustomConfig() const { return _customConfig; }
  bool HasCustomConfig() const { return _customConfig.has_value(); }
  // What the opponent answers: as configured, and where nothing is, as most players did.
  int GetCustomAnswerIndexForIndex(int position) const;

  int TryGetCurrentRoundIndex() const;  // the one to play next; -1 before the first answer
  // The reference points into the quiz and must not outlive it.
  const vexmo::questions::QuestionList& GetAllQuestions() const { return questions; }
  vexmo::questions::QuestionList GetQuestionsForRound(int roundIndex) const;  // all three or none
  vexmo::questions::CategoryDataModel GetCategoryForRound(int roundIndex) const;

  duel::PlayerTurnModel GetOpponentTurn(int roundIndex) const;
  std::vector<duel::PlayerTurnModel> GetOpponentTurns(int maxRoundIndex) const;  // of the rounds before it
  // Of the rounds that the player has finished.
  std::vector<duel::PlayerTurnModel> GetPlayedTurnsForBothPlayers() const;
  std::vector<duel::FullRoundModel> GetFullRounds() const;
  std::vector<duel::FullRoundModel> GetFullRounds(const duel::PlayedTurnPayload& unsent) const;

  static constexpr auto Fields() {
    using Q = SpecialQuizDataModel;
    return FieldTable(Field("quizId", &Q::quizId), Field("type", &Q::type), Field("color", &Q::color),
                      Field("name", &Q::name), Field("subName", &Q::subName),
                      Field("publicationDateRange", &Q::publicationDateRange), Field("questions", &Q::questions),
                      Field("cardImage", &Q::cardImage), Field("opponentName", &Q::opponentName),
                      Field("opponentAvatar", &Q::opponentAvatar), Field("numberOfPlayers", &Q::numberOfPlayers),
                      Field("ranking", &Q::ranking), Field("answers", &Q::answers),
                      Field("quizEndCard", &Q::quizEndCard), Field("quizEndCardImage", &Q::quizEndCardImage));
  }

 private:
  // Doesn't check that ownAnswers is complete, which lets an unsent round through as it stands.
  duel::FullRoundModel GetFullRound(int roundIndex, std::vector<vexmo::questions::AnswerDataModel> ownAnswers) const;

  std::optional<duel::SpecialQuizCustomConfig> _customConfig;
};

using QuizRef = std::shared_ptr<SpecialQuizDataModel>;

}  // namespace vexmo::quizzes
