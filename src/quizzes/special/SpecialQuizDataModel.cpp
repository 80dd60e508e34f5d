/*
 * Derives what the duel needs from a special quiz's data: questions by round, the country's turns
 * as the opponent, and the rounds played so far. Questions and answers are two flat lists, both
 * cut into rounds of QuestionsPerRound by position, so answer n belongs to question n.
 * GetFullRound() joins the player's answers with GetOpponentTurn() and GetCategoryForRound(), and
 * GetFullRounds() builds on it. Progress is read through the virtual methods, so a subclass that
 * keeps its answers elsewhere gets its rounds the same way.
 */
#include "quizzes/special/SpecialQuizDataModel.h"

#include <algorithm>

#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::quizzes {

using namespace questions;
using duel::FullRoundModel;
using duel::PlayerTurnModel;
using services::TextureDownloadUtils;

namespace {

struct SpecialQuizEffectConfig {
  std::vector<std::string> QuizIds;

  static constexpr auto Fields() { return FieldTable(Field("QuizIds", &SpecialQuizEffectConfig::QuizIds)); }
};

// A question without statistics doesn't count towards the country's score.
bool IsKnownToMost(const QuestionDataModel& question) {
  return question.questionStatistics && question.questionStatistics->GetChosenOptionIndex() == AnswerIndex::Correct;
}

}  // namespace

std::string SpecialQuizDataModel::ToString() const {
  return fmt::format(
      "[SpecialQuizDataModel] valid: {} id: {} name: {} type: {} country score: {} numberOfPlayers: {} questions: {} "
      "finished: {}",
      services::TrueOrFalse(IsValid()), quizId, name, type, std::ranges::count_if(questions, IsKnownToMost),
      numberOfPlayers, questions.size(), services::TrueOrFalse(HasCompleted()));
}

bool SpecialQuizDataModel::IsValid() const {
  // all_of is true for an empty list, hence the separate test.
  return !questions.empty() && std::ranges::all_of(questions, &QuestionDataModel::IsValid);
}

SpecialQuizType SpecialQuizDataModel::GetSpecialQuizType() const {
  if (type == "monthly") return SpecialQuizType::Monthly;
  return type == "special" ? SpecialQuizType::Special : SpecialQuizType::Invalid;
}

std::string SpecialQuizDataModel::GetExpiresInText() const {
  return services::TimeExtensions::GetExpiresInShortText(GetExpireTime());
}

float SpecialQuizDataModel::GetRankingPercentage() const {
  // Without the casts, integer division would turn rank 25 of 100 into 0 instead of 0.25.
  return numberOfPlayers > 0 ? float(ranking) / float(numberOfPlayers) : 0;
}

Colour SpecialQuizDataModel::GetColor() const { return ParseColour(color).value_or(Colour{}); }

bool SpecialQuizDataModel::ShowEffect() const {
  const auto config = backend::ClientProperty<SpecialQuizEffectConfig>("SpecialQuizEffectConfig");
  return std::ranges::count(config.QuizIds, quizId) > 0;
}

std::string SpecialQuizDataModel::GetCardImageUriForResolution() const {
  return TextureDownloadUtils::GetUriForResolution(cardImage);
}

bool SpecialQuizDataModel::HasOpponentAvatar() const {
  // One invalid picture rules out the whole avatar.
  return !opponentAvatar.empty() && std::ranges::all_of(opponentAvatar, &BaseImageDataModel::IsValid);
}

std::string SpecialQuizDataModel::TryGetOpponentAvatarUrl() const {
  return TextureDownloadUtils::GetUriForResolution(opponentAvatar);
}

account::VexmoUser SpecialQuizDataModel::GetOpponentUser() const {
  account::VexmoUser country;
  country.userId = OpponentUserId;
  country.username = opponentName.empty() ? Terms::COUNTRY_NAME() : opponentName;
  // avatarCode holds a picture's address or, failing that, the current locale.
  country.avatarCode = HasOpponentAvatar() ? TryGetOpponentAvatarUrl() : services::VXLanguageHelper::GetCurrentLocale();
  return country;
}

int SpecialQuizDataModel::GetCustomAnswerIndexForIndex(int position) const {
  // A negative position turns into a huge size_t, fails both range checks and comes out as
  // Correct.
  const auto place = size_t(position);
  if (_customConfig && place < _customConfig->Answers.size()) return _customConfig->Answers[place].Index;
  if (place >= questions.size() || !questions[place].questionStatistics) return AnswerIndex::Correct;
  return questions[place].questionStatistics->GetChosenOptionIndex();
}

int SpecialQuizDataModel::TryGetCurrentRoundIndex() const {
  // With 7 answers the round to play is 7 / 3 = 2; with 18 it is 6, one past the last.
  return HasProgress() ? GetAnswersCount() / QuestionsPerRound : -1;
}

QuestionList SpecialQuizDataModel::GetQuestionsForRound(int roundIndex) const {
  // Questions that don't fill a round can't be reached: 18 questions give rounds 0 to 5, and 20
  // would give the same.
  if (roundIndex < 0 || roundIndex >= int(questions.size()) / QuestionsPerRound) {
    Log::Error("[ClassicSpecialGameViewModel] Invalid roundIndex: {} or questions model - count: {}", roundIndex,
               questions.size());
    return {};
  }
  const auto first = questions.begin() + roundIndex * QuestionsPerRound;
  return {first, first + QuestionsPerRound};
}

CategoryDataModel SpecialQuizDataModel::GetCategoryForRound(int roundIndex) const {
  CategoryDataModel category("", name, color);
  // Each question is wrapped in an entry of its own. A bad round index leaves the category without
  // questions.
  for (const QuestionDataModel& question : GetQuestionsForRound(roundIndex)) category.questions.push_back({{question}});
  return category;
}

PlayerTurnModel SpecialQuizDataModel::GetOpponentTurn(int roundIndex) const {
  PlayerTurnModel turn{.User = GetOpponentUser(), .RoundIndex = roundIndex};
  // The lookup takes the position in the whole quiz, while the answer keeps the one in its round:
  // round 4 with i = 1 reads position 13 and stores 1.
  for (int i = 0; i < QuestionsPerRound; ++i)
    turn.Answers.push_back(
        {.index = GetCustomAnswerIndexForIndex(roundIndex * QuestionsPerRound + i), .questionIndex = i});
  return turn;
}

std::vector<PlayerTurnModel> SpecialQuizDataModel::GetOpponentTurns(int maxRoundIndex) const {
  std::vector<PlayerTurnModel> turns;
  for (int round = 0; round < maxRoundIndex; ++round) turns.push_back(GetOpponentTurn(round));
  return turns;
}

std::vector<PlayerTurnModel> SpecialQuizDataModel::GetPlayedTurnsForBothPlayers() const {
  std::vector<PlayerTurnModel> turns;
  // GetFullRound() sets both turns, so they can be dereferenced. They alternate, the player's
  // first.
  for (const FullRoundModel& round : GetFullRounds())
    turns.insert(turns.end(), {*round.playerATurn, *round.playerBTurn});
  return turns;
}

FullRoundModel SpecialQuizDataModel::GetFullRound(int roundIndex, std::vector<AnswerDataModel> ownAnswers) const {
  // The status is that of the whole quiz, so the finished rounds of an ongoing quiz say OnGoing
  // too.
  return {HasCompleted() ? duel::ClassicGameStatusEnum::Finished : duel::ClassicGameStatusEnum::OnGoing,
          PlayerTurnModel{.User = account::VexmoUserExtensions::GetLocalUser(),
                          .RoundIndex = roundIndex,
                          .Answers = std::move(ownAnswers)},
          GetOpponentTurn(roundIndex), GetCategoryForRound(roundIndex)};
}

std::vector<FullRoundModel> SpecialQuizDataModel::GetFullRounds() const {
  std::vector<FullRoundModel> rounds;
  std::vector<AnswerDataModel> own;
  for (const SpecialQuizAnswerDataModel& given : GetAnswers()) {
    // own.size() is read before the push, which numbers the answers 0 to 2 within their round.
    own.push_back({.index = given.answer, .questionIndex = int(own.size()), .elapsedTime = given.time});
    // A partly answered round is left out: 7 answers give two rounds.
    if (own.size() == QuestionsPerRound) rounds.push_back(GetFullRound(int(rounds.size()), std::exchange(own, {})));
  }
  return rounds;
}

std::vector<FullRoundModel> SpecialQuizDataModel::GetFullRounds(const duel::PlayedTurnPayload& unsent) const {
  std::vector<FullRoundModel> rounds = GetFullRounds();
  // Added if the quiz's answers don't hold that round yet: with two rounds there, index 2 is
  // appended and index 1 ignored.
  if (unsent.RoundIndex >= std::ssize(rounds)) rounds.push_back(GetFullRound(unsent.RoundIndex, unsent.Answers));
  return rounds;
}

}  // namespace vexmo::quizzes
