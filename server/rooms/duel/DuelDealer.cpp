#include "server/rooms/duel/DuelDealer.h"

namespace vexmo::server {

using connector::QuestionWithDifficulty;

namespace {

// As if a thousand had answered: one wrong answer tempts more than the others.
Json StatisticsOf(const QuestionWithDifficulty& question) {
  const int percent = question.Stats->PercentCorrect, wrong = 100 - percent;
  const auto share = [&](int option) { return wrong * std::array{5, 3, 2}[size_t(question.RevisionId + option) % 3]; };
  return {{"correctCount", percent * 10},
          {"wrong1Count", share(1)},
          {"wrong2Count", share(2)},
          {"wrong3Count", share(3)},
          {"percentCorrect", percent}};
}

Json ImageOf(const QuestionWithDifficulty& question) {
  if (!question.Image) return nullptr;
  const connector::QuestionImage& image = *question.Image;
  return {{"id", image.Id},
          {"created", 0},
          {"credit", ToJson(image.Credit)},
          {"is_logo", image.IsLogo},
          {"url_ldpi", ToJson(image.UrlLdpi)},
          {"url_mdpi", ToJson(image.UrlMdpi)},
          {"url_hdpi", ToJson(image.UrlHdpi)},
          {"url_xhdpi", ToJson(image.UrlXhdpi)}};
}

Json Write(const QuestionWithDifficulty& question, const std::optional<QuestionWithDifficulty>& backup) {
  return {{"id", question.RevisionId},
          {"type", question.Type},
          {"question", question.Question},
          {"correct", question.Correct},
          {"wrong1", question.Wrong1},
          {"wrong2", question.Wrong2},
          {"wrong3", question.Wrong3},
          {"explanation", nullptr},
          {"image", ImageOf(question)},
          {"statistics", StatisticsOf(question)},
          {"backup", backup ? Write(*backup, std::nullopt) : Json()}};
}

std::set<int> QuestionsIn(const Json& rounds, size_t first, size_t end) {
  std::set<int> ids;
  for (size_t round = first; round < end; ++round)
    for (const Json& category : rounds.at(round).at("categories"))
      for (const Json& question : category.at("questions")) {
        ids.insert(int(question.at("id")));
        if (!question.at("backup").is_null()) ids.insert(int(question.at("backup").at("id")));
      }
  return ids;
}

}  // namespace

DuelDealer::DuelDealer(Handlers& handlers)
    : _pool(handlers.Shared<QuestionPool>()),
      _categories(handlers.DataFile<std::vector<Category>>("categories.json")) {}

void DuelDealer::Deal(Call& call, Room& room, const std::vector<int64_t>& players) const {
  DealBehind(room, Json::array(), ShuffledWithout(call, {}), {call, _pool, room, players});
}

void DuelDealer::DealAgainFor(Call& call, Room& room, int64_t userId) const {
  const Duel duel(room);
  const std::set<int> met = RoomQuestions::MetBy(call, userId);
  if (std::ranges::none_of(QuestionsIn(duel.offers, 1, Duel::Rounds), [&](int id) { return met.contains(id); })) return;
  RoomQuestions::Release(call, room);
  DealBehind(room, Json::array({room.State().dictionary.at("rounds").at(0)}),
             ShuffledWithout(call, duel.CategoriesOf(0)),
             {call, _pool, room, room.Players(), QuestionsIn(duel.offers, 0, 1)});
}

Json DuelDealer::Reroll(Call& call, const Room& room) const {
  const Duel duel(room);
  std::vector<int> used = duel.CategoriesOf(duel.CurrentRound());
  for (const Duel::Round& round : duel.rounds) used.push_back(round.categoryId);
  std::vector<Category> categories = ShuffledWithout(call, used);
  std::vector<int64_t> players = duel.joined;
  if (duel.invitee) players.push_back(duel.invitee);
  RoomQuestions questions(call, _pool, room, players, QuestionsIn(duel.offers, 0, Duel::Rounds));
  return DealRound(room, duel.CurrentRound(), categories, questions);
}

std::vector<DuelDealer::Category> DuelDealer::ShuffledWithout(Call& call, const std::vector<int>& ids) const {
  std::vector<Category> categories = _categories;
  std::erase_if(categories, [&](const Category& each) { return std::ranges::count(ids, each.id) > 0; });
  call.chance.Shuffle(categories);
  return categories;
}

void DuelDealer::DealBehind(Room& room, Json rounds, std::vector<Category> categories, RoomQuestions questions) const {
  while (rounds.size() < Duel::Rounds) rounds.push_back(DealRound(room, int(rounds.size()), categories, questions));
  room.SetShared({{"locale", TextOf(room.State().clientParameters, "locale")}, {"rounds", std::move(rounds)}});
}

// Takes its categories off the list.
Json DuelDealer::DealRound(const Room& room, int index, std::vector<Category>& categories,
                           RoomQuestions& questions) const {
  const Parameters& parameters = room.State().clientParameters;
  const auto percent = [&](const char* name, int otherwise) {
    return std::clamp(NumberOf(parameters, name, otherwise), 0, 100);
  };
  const int pictures = percent("chanceToGetImageQuestion", percent("imageQuestionsPercentage", 0));
  connector::QuestionsWithDifficulty wanted;
  wanted.QuestionCount = Duel::QuestionsOfRound;
  wanted.QuestionLevel = {100 - percent("difficultyMax", 100), 100 - percent("difficultyMin", 0)};

  Json offered = Json::array();
  while (offered.size() < Duel::CategoriesOfRound) {
    const Category category = categories.at(categories.size() - 1);
    categories.pop_back();
    wanted.CategoryId = category.id;
    Json offer = ToJson(category);
    for (const auto& [question, backup] : questions.Draw(wanted, pictures / 100.0))
      offer["questions"].push_back(Write(question, backup));
    if (offer["questions"].size() == Duel::QuestionsOfRound) offered.push_back(std::move(offer));
  }
  return {{"roundIndex", index}, {"categories", std::move(offered)}};
}

}  // namespace vexmo::server
