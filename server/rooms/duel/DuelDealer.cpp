/*
 * Deals the rounds of a duel: shuffled categories, each filled with questions, stored as the
 * room's shared data. Deal and DealAgainFor both go through DealBehind, which calls DealRound
 * until the rounds are complete. Reroll deals a single round and only returns it, so the caller
 * has to record it. One shrinking list of categories and one RoomQuestions pass through all rounds
 * of a deal, so a category taken for one round is gone for the next.
 */
#include "server/rooms/duel/DuelDealer.h"

namespace vexmo::server {

using connector::QuestionWithDifficulty;

namespace {

// As if a thousand had answered: one wrong answer tempts more than the others.
duel::Statistics StatisticsOf(const QuestionWithDifficulty& question) {
  const int percent = question.Stats->PercentCorrect, wrong = 100 - percent;
  // With 70 percent correct there are 700 right answers and 30 times 5, 3 and 2, so 150, 90 and 60
  // wrong ones: 1000 in all. RevisionId decides which option gets the largest share, so a question
  // with the same percentage shows the same figures each time.
  const auto count = [&](int option) { return wrong * std::array{5, 3, 2}[size_t(question.RevisionId + option) % 3]; };
  return {percent * 10, count(1), count(2), count(3), percent};
}

questions::ImageReference ReferenceTo(const connector::QuestionImage& image) {
  return {.ID = image.Id,
          .Credit = image.Credit.value_or(""),
          .IsLogo = image.IsLogo,
          .UrlLdpi = image.UrlLdpi.value_or(""),
          .UrlMdpi = image.UrlMdpi.value_or(""),
          .UrlHdpi = image.UrlHdpi.value_or(""),
          .UrlXhdpi = image.UrlXhdpi.value_or("")};
}

duel::Question ForDuel(const QuestionWithDifficulty& drawn, const QuestionPool& pool) {
  duel::Question question{drawn.RevisionId, drawn.Type,   drawn.Question, drawn.Correct,
                          drawn.Wrong1,     drawn.Wrong2, drawn.Wrong3};
  if (drawn.Image) question.Image = ReferenceTo(*drawn.Image);
  question.Stats = StatisticsOf(drawn);
  if (const StoredQuestion* stored = pool.Find(drawn.id); stored && !stored->explanation.empty())
    question.Explanation = {.Text = stored->explanation, .LinkUrl = stored->source};
  return question;
}

// Takes firstRound up to but not including endRound, as offered after rerolls, and counts backups
// too, since they may be asked instead.
std::set<int> QuestionsIn(const Room& room, int firstRound, int endRound) {
  std::set<int> ids;
  for (int round = firstRound; round < endRound; ++round)
    for (const duel::Category& category : OfferOf(room, round).Categories)
      for (const duel::Question& question : category.Questions) {
        ids.insert(question.ID);
        if (question.BackupQuestion) ids.insert(question.BackupQuestion->ID);
      }
  return ids;
}

}  // namespace

DuelDealer::DuelDealer(Handlers& handlers)
    : _pool(handlers.Shared<QuestionPool>()), _categories(handlers.DataFile<Categories>("categories.json")) {}

void DuelDealer::Deal(Call& call, Room& room, const std::vector<int64_t>& players) const {
  DealBehind(room, {}, ShuffledWithout(call, {}), {call, _pool, room, players});
}

void DuelDealer::DealAgainFor(Call& call, Room& room, int64_t userId) const {
  const std::set<int> met = RoomQuestions::MetBy(call, userId);
  if (std::ranges::none_of(QuestionsIn(room, 1, Duel::Rounds), [&](int id) { return met.contains(id); })) return;
  RoomQuestions::Release(call, room);
  const duel::RoundData played = OfferOf(room, 0);
  // OfferOf prefers a reroll_outcome in the history to the data stored here, so a new deal shows
  // only in rounds that were never rerolled. That holds for these, as a lone player gets no turn
  // after the first round.
  DealBehind(room, {played}, ShuffledWithout(call, played.Categories),
             {call, _pool, room, room.Players(), QuestionsIn(room, 0, 1)});
}

bool DuelDealer::WouldRepeatFor(Call& call, const Room& room, int64_t userId) {
  const std::set<int> met = RoomQuestions::MetBy(call, userId);
  // This needs an opened first round, or at(0) throws; FindMatch checks WaitsForOpponent before it
  // asks.
  return std::ranges::any_of(QuestionsOf(room, 0, Duel(room).rounds.at(0).categoryId),
                             [&](const duel::Question& question) { return met.contains(question.ID); });
}

duel::RoundData DuelDealer::Reroll(Call& call, const Room& room) const {
  const Duel duel(room);
  // This is the newest offer, so a second reroll rules out the categories of the first reroll but
  // may bring back the original ones.
  Categories used = OfferOf(room, duel.CurrentRound()).Categories;
  // An ID is enough here, because ShuffledWithout compares nothing else.
  for (const Duel::Round& round : duel.rounds) used.push_back({round.categoryId});
  Categories categories = ShuffledWithout(call, used);
  std::vector<int64_t> players = duel.joined;
  if (duel.invitee) players.push_back(duel.invitee);
  RoomQuestions questions(call, _pool, room, players, QuestionsIn(room, 0, Duel::Rounds));
  return DealRound(room, duel.CurrentRound(), categories, questions);
}

DuelDealer::Categories DuelDealer::ShuffledWithout(Call& call, const Categories& used) const {
  Categories categories = _categories;
  std::erase_if(categories,
                [&](const auto& each) { return std::ranges::count(used, each.ID, &duel::Category::ID) > 0; });
  call.chance.Shuffle(categories);
  return categories;
}

void DuelDealer::DealBehind(Room& room, std::vector<duel::RoundData> rounds, Categories categories,
                            RoomQuestions questions) const {
  while (rounds.size() < Duel::Rounds) rounds.push_back(DealRound(room, int(rounds.size()), categories, questions));
  room.SetShared(ToJson(duel::QuizGameInfo{TextOf(room.State().clientParameters, "locale"), std::move(rounds)}));
}

// Takes its categories off the list.
duel::RoundData DuelDealer::DealRound(const Room& room, int index, Categories& categories,
                                      RoomQuestions& questions) const {
  const Parameters& parameters = room.State().clientParameters;
  const auto percent = [&](const char* name, int otherwise) {
    return std::clamp(NumberOf(parameters, name, otherwise), 0, 100);
  };
  // The second parameter is the fallback for the first, and without either the chance is 0.
  const int pictures = percent("chanceToGetImageQuestion", percent("imageQuestionsPercentage", 0));
  connector::QuestionsWithDifficulty wanted;
  wanted.QuestionCount = Duel::QuestionsPerRound;
  // Difficulty is turned round into the share of people who know the answer: a difficultyMax of 40
  // without a difficultyMin gives 60 to 100.
  wanted.QuestionLevel = {100 - percent("difficultyMax", 100), 100 - percent("difficultyMin", 0)};

  duel::RoundData round{index};
  while (round.Categories.size() < Duel::CategoriesPerRound) {
    // Once the list is empty, size() - 1 wraps round and at() throws, which ends a search that
    // can't be satisfied.
    duel::Category category = categories.at(categories.size() - 1);
    categories.pop_back();
    wanted.CategoryId = category.ID;
    for (const auto& [question, backup] : questions.Draw(wanted, pictures / 100.0)) {
      category.Questions.push_back(ForDuel(question, _pool));
      if (backup) category.Questions.back().BackupQuestion = std::make_shared<duel::Question>(ForDuel(*backup, _pool));
    }
    // A category that yields too few questions is dropped and stays off the list, and the next one
    // is tried.
    if (category.Questions.size() == Duel::QuestionsPerRound) round.Categories.push_back(std::move(category));
  }
  return round;
}

}  // namespace vexmo::server
