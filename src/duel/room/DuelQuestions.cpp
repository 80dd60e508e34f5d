/*
 * Converts the room's question data and submitted answers into the models that views take.
 * GetQuestionsData reads the rounds from the game state, converts them level by level down to the
 * single question, and then puts rerolled rounds in place of the first ones. GetAllPlayedTurns
 * replays the command stack against that result, so each turn refers to the questions as they
 * stand after the rerolls. The order of rounds and categories has to be kept throughout, because
 * their positions serve as indices.
 */
#include "duel/room/DuelQuestions.h"

#include "account/VexmoUserExtensions.h"
#include "duel/room/DuelHistory.h"
#include "duel/room/DuelPlayers.h"
#include "duel/room/QuizGameInfo.h"
#include "engine/core/Log.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::duel {

using multiplayer::IRoom;
using namespace questions;

namespace {

// The room names a category in the language of its questions, which need not be the reader's.
std::string ShownName(const Category& category) {
  const std::string id = std::to_string(category.ID);
  // The helper's name only serves as a test of whether the category is known here; if it isn't,
  // the room's own name is shown and the mapper is not asked.
  return CategoriesHelper::GetCategoryName(id).empty() ? category.Name
                                                       : CategorySpriteMapper::Instance().GetMap(id)->GetName();
}

CategoryDataModel CreateCategory(const Category& category) {
  CategoryDataModel model(std::to_string(category.ID), ShownName(category), category.Color);
  for (const Question& question : category.Questions) {
    // Each question becomes one position, with its backup as a second variant: three questions,
    // one of them with a backup, give three positions and four variants. The reference holds
    // because nothing is added to model.questions before the next pass.
    QuestionList& variants = model.questions.emplace_back().questions;
    variants.push_back(DuelQuestions::CreateQuestion(question));
    if (question.BackupQuestion) variants.push_back(DuelQuestions::CreateQuestion(*question.BackupQuestion));
  }
  return model;
}

QuestionsRoundDataModel CreateRound(const RoundData& round) {
  QuestionsRoundDataModel model{round.RoundIndex};
  for (const Category& category : round.Categories) model.categories.push_back(CreateCategory(category));
  return model;
}

// The game passed in must have its rerolls applied, or the answers to a rerolled round would be
// looked up among questions that nobody was shown.
std::vector<AnswerDataModel> CreateAnswers(const SubmitAnswersPayload& submitted, const QuestionsDataModel& game) {
  std::vector<AnswerDataModel> answers;
  for (const Answer& answer : submitted.Answers)
    answers.push_back({.questionId = answer.QuestionRevisionId,
                       .index = answer.AnswerIndex,
                       .questionIndex = AnswerDataModel::GetQuestionGlobalIndex(game, answer.QuestionRevisionId)});
  return answers;
}

}  // namespace

QuestionsDataModel DuelQuestions::GetQuestionsData(const IRoom& room, bool includeRerolls) {
  const auto* info = room.RequireGameState().GenericState().GetPayloadOrNull<QuizGameInfo>();
  if (!info) return {};
  QuestionsDataModel game = NewEngineDataToQuestionsModel(info->Rounds);
  // A reroll replaces the whole round, categories included. The counter is both the position in
  // the vector and the RoundIndex to look for, so the rounds must be stored in order from 0.
  for (int round = 0; includeRerolls && round < int(game.rounds.size()); ++round)
    if (const auto* reroll = GetLastRerollForRound(room, round))
      game.rounds[round] = CreateRound(reroll->RerolledRoundData);
  return game;
}

const RerollOutcomePayload* DuelQuestions::GetLastRerollForRound(const IRoom& room, int roundIndex) {
  const RerollOutcomePayload* last = nullptr;
  for (const auto& invocation : DuelHistory::GetCommandStack(room).GetAllAvailableInvocations()) {
    if (invocation.Command != RerollOutcomeCommand::Name) continue;
    const auto* reroll = invocation.GenericPayload.GetPayloadOrNull<RerollOutcomePayload>();
    // Later matches overwrite earlier ones, so after two rerolls of a round the second outcome is
    // returned.
    if (reroll && reroll->RoundIndex == roundIndex) last = reroll;
  }
  return last;
}

QuestionsDataModel DuelQuestions::NewEngineDataToQuestionsModel(const std::vector<RoundData>& rounds) {
  QuestionsDataModel game;
  for (const RoundData& round : rounds) game.rounds.push_back(CreateRound(round));
  return game;
}

QuestionDataModel DuelQuestions::CreateQuestion(const Question& question) {
  // A question without an explanation still gets an explanation model, filled from a default one,
  // whereas missing statistics stay unset.
  const Explanation explanation = question.Explanation.value_or(Explanation());
  QuestionDataModel model{
      .id = question.ID,
      .type = question.QuestionType,
      .image = ImageDataModel::FromImageReference(question.Image),
      .question = question.QuestionText,
      .correct = question.CorrectAnswer,
      .wrong1 = question.Wrong1Answer,
      .wrong2 = question.Wrong2Answer,
      .wrong3 = question.Wrong3Answer,
      .questionExplanation = QuestionExplanationModel{explanation.Text, explanation.LinkText, explanation.LinkUrl}};
  if (question.Stats) model.questionStatistics.emplace().correctAnswerPercent = question.Stats->PercentCorrect;
  return model;
}

const QuestionDataModel* DuelQuestions::GetShownVariant(const QuestionTypeContainerDataModel& position) {
  const QuestionDataModel* chosen = position.GetQuestion();
  // The picture variant is returned untested, so callers have to check for null.
  return chosen ? chosen : position.TryGetImageQuestion();
}

int DuelQuestions::GetCategoryOptionIndex(const QuestionsDataModel& game, int roundIndex, int categoryId) {
  // The round index can come from a command, so it is checked before it is used on the vector.
  if (roundIndex < 0 || roundIndex >= int(game.rounds.size())) return PlayerTurnModel::NoCategoryOption;
  const QuestionsRoundDataModel& round = game.rounds[roundIndex];
  const CategoryDataModel* category = round.GetCategoryById(std::to_string(categoryId));
  // The pointer leads into round.categories, so its distance from the start is the position: the
  // third category gives 2. This works only while round is a reference and not a copy.
  return category ? int(category - round.categories.data()) : PlayerTurnModel::NoCategoryOption;
}

std::vector<PlayerTurnModel> DuelQuestions::GetAllPlayedTurns(const IRoom& room) {
  // A player who can't be found becomes a default user, so the turns can still be built.
  const auto localPlayer = DuelPlayers::GetLocalPlayer(room).value_or(account::VexmoUser());
  const auto opponent = DuelPlayers::GetOpponent(room).value_or(account::VexmoUser());
  const QuestionsDataModel game = GetQuestionsData(room);
  std::vector<PlayerTurnModel> turns;
  // Carried from a category choice to the submits after it: a choice followed by two submits gives
  // both turns the same option. A submit before any choice gets 0.
  int option = 0;
  for (const auto& invocation : DuelHistory::GetCommandStack(room).GetAllAvailableInvocations()) {
    // GetPayload below hands out a reference and so needs a payload to be there.
    if (invocation.GenericPayload.Empty()) continue;
    if (invocation.Command == SelectCategoryCommand::Name) {
      const auto& choice = invocation.GenericPayload.GetPayload<SelectCategoryPayload>();
      option = GetCategoryOptionIndex(game, choice.RoundIndex, choice.CategoryId);
      if (option == PlayerTurnModel::NoCategoryOption)
        Log::Warning("round {} of room {} doesn't offer category {}", choice.RoundIndex, room.Id, choice.CategoryId);
    } else if (invocation.Command == SubmitAnswersCommand::Name) {
      const auto& submitted = invocation.GenericPayload.GetPayload<SubmitAnswersPayload>();
      const bool isLocal = account::VexmoUserExtensions::IsLocalUser(invocation.InvokerUserId);
      // Any invoker who isn't the local user is taken for the opponent.
      turns.push_back({isLocal ? localPlayer : opponent, option, submitted.RoundIndex, CreateAnswers(submitted, game)});
    }
  }
  return turns;
}

std::vector<AnswerDataModel> DuelQuestions::GetOpponentAnswersForRound(const IRoom& room, int roundIndex) {
  std::vector<AnswerDataModel> answers;
  // The invoker isn't checked, so these are the opponent's answers only while the opponent was the
  // last to submit. When the newest submit is for another round, the list stays empty. Only the
  // chosen index is carried over; the other fields are 0.
  if (const SubmitAnswersPayload* last = DuelHistory::GetLastSubmit(room); last && last->RoundIndex == roundIndex)
    for (const Answer& answer : last->Answers)
      answers.push_back({.questionId = 0, .index = answer.AnswerIndex, .questionIndex = 0, .elapsedTime = 0});
  return answers;
}

}  // namespace vexmo::duel
