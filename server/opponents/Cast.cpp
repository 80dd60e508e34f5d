/*
 * Sets up the synthesised players at server start and decides how well and how fast they play.
 * Each role of the data file gets the account id of its place in the list; a missing account is
 * registered and given a past, and then its look and abilities are written afresh. Skill and pace
 * go into a table of their own, which is joined with the players' current rating when a member is
 * read. That table also tells cast members from people.
 */
#include "server/opponents/Cast.h"

#include <cmath>

#include "account/state/Documents.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/UserStates.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"

namespace vexmo::server {

using std::chrono::milliseconds;

namespace {

constexpr int Categories = 21, QuestionsOfDuel = 18;

struct Role {
  std::string name, locale, avatarCode;
  std::optional<services::CosmeticsAvatarPublicData> avatar;
  double skill = 0, pace = 0;
  int level = 1, stars = 0, duels = 0;
  bool chats = true;

  static constexpr auto Fields() {
    return FieldTable(Field("name", &Role::name), Field("locale", &Role::locale),
                      Field("avatarCode", &Role::avatarCode), Field("avatar", &Role::avatar),
                      Field("skill", &Role::skill), Field("pace", &Role::pace), Field("level", &Role::level),
                      Field("stars", &Role::stars), Field("duels", &Role::duels), Field("chats", &Role::chats));
  }
};

struct CastFile {
  std::vector<std::string> rankedIn;  // locales
  std::vector<Role> players;          // an account's id comes from the place in this list

  static constexpr auto Fields() {
    return FieldTable(Field("rankedIn", &CastFile::rankedIn), Field("players", &CastFile::players));
  }
};

// The duels that they played before this server ran. Everybody has better and worse categories.
void WriteHistory(Call& call, int64_t userId, const Role& role, const std::vector<std::string>& rankedIn) {
  const auto count = [&](const std::string& name, double value) { CountForAllTime(call, userId, name, int(value)); };
  // With 120 duels and skill 0.6, 10 are tied; of the other 110 a share of 0.53 is won, so 58, and
  // 52 are lost. The clamp leaves even extreme skills some wins and some losses.
  const int tied = role.duels / 12, won = int((role.duels - tied) * std::clamp(1.45 * role.skill - 0.34, 0.05, 0.95));
  count("NumberOfGames:default", role.duels);
  count("WonGames:default", won);
  count("TiedGames:default", tied);
  count("LostGames:default", role.duels - won - tied);
  // The chance of knowing all 18 questions of a duel, times the duels.
  count("GamesWithMaxScore:default", role.duels * std::pow(role.skill, QuestionsOfDuel));

  int answered = 0, correct = 0;
  for (int category = 1; category <= Categories; ++category) {
    // Between -1 and 1, and the same whenever it is computed for this id and category, with no
    // random numbers stored.
    const double liking = std::sin(double(userId % 1000 * category));
    // With 84 duels a category has 72 questions before liking. A liking of 0.5 makes that 86, and
    // at skill 0.6 the known share is 0.66, so 56 are correct.
    const int asked = int(role.duels * QuestionsOfDuel / Categories * (1 + 0.4 * liking));
    const int known = int(asked * std::min(role.skill + 0.12 * liking, 0.98));
    count(fmt::format("QuestionsAnswered:{}", category), asked);
    count(fmt::format("QuestionsAnsweredCorrect:{}", category), known);
    answered += asked;
    correct += known;
  }
  // Sums of the rounded numbers above, so that the totals agree with the categories.
  count("QuestionsAnswered:default", answered);
  count("QuestionsAnsweredCorrect:default", correct);

  // Skill 0.5 and 120 duels give 600 + 345 + 5 = 950. The remainder sets equally skilled members a
  // little apart.
  const int rating = 600 + int(role.skill * 690) + role.duels % 23;
  call.database.Run("update players set rating = ? where user = ?", rating, userId);
  for (const std::string& locale : rankedIn) {
    SetDuelRating(call, userId, locale, rating);
    count("ClassicRank:" + locale, rating);
  }
}

void Register(Call& call, int64_t userId, const Role& role) {
  // Chosen only once: later starts leave the account's name alone, even if the file's name
  // changes.
  std::string name = role.name;
  while (AccountNamed(call, name)) name += '_';  // a person had it first
  call.database.Run("insert into accounts (id, name, email) values (?, ?, '')", userId, name);
  call.database.Run("insert into players (user) values (?)", userId);
}

// At every start, so that a change of the file shows.
void Dress(Call& call, int64_t userId, const Role& role) {
  // Built from the role alone, without reading the earlier state. As an example of the parties
  // below, 250 duels give 2 of them and medals 1, 2, 2; fewer than 100 duels give none.
  account::VexmoPublicUserState state;
  state.dataVersion = account::VexmoPublicUserState::CurrentDataVersion;
  state.userId = userId;
  state.CosmeticsPublicData.AvatarData = role.avatar;
  state.Progress->level = role.level;
  state.Progress->stars = role.stars;
  state.Progress->unlockedFeatures = {"chat"};
  // Whoever has played for long has won parties too.
  if (const int parties = role.duels / 100)
    state.partyCategoryProgressions = {
        {.Key = std::to_string(1 + userId % Categories), .Medals = {parties / 2, parties, parties}}};
  state.chatEnabled = role.chats;
  SetState(call, userId, backend::UserStateType::PublicClientReadWrite, ToText(state));
  call.database.Run("update players set locale = ?, avatar_code = ? where user = ?", role.locale, role.avatarCode,
                    userId);
  // Replaces the row of the previous start, as user is the primary key.
  call.database.Run("insert or replace into cast_members values (?, ?, ?)", userId, role.skill, role.pace);
}

const Area cast([](Handlers& handlers) {
  handlers.Table("cast_members (user integer primary key, skill real, pace real)");
  handlers.OnStart([file = handlers.DataFile<CastFile>("cast.json")](Call& call) {
    // Ids follow the order of the list, so new roles belong at its end. One put in between would
    // shift the later roles onto accounts that have another's name and history.
    int64_t userId = FirstCastId;
    for (const Role& role : file.players) {
      if (!HasAccount(call, userId)) {
        Register(call, userId, role);
        WriteHistory(call, userId, role, file.rankedIn);
      }
      Dress(call, userId++, role);
    }
  });
});

}  // namespace

// The odds of the player are multiplied by how much better those of the question are than the usual ones.
bool CastMember::Knows(int percentCorrect, Chance& chance) const {
  // On a question of 60 percent a member simply has their skill as chance; at skill 0.6, one of 80
  // percent gives 0.8. The clamp keeps the question's odds finite and above zero, but skill itself
  // must stay below 1.
  constexpr double usualEase = 0.6;
  const auto odds = [](double share) { return share / (1 - share); };
  const double own = odds(skill) * odds(std::clamp(percentCorrect, 2, 98) / 100.0) / odds(usualEase);
  return chance.Happens(own / (1 + own));
}

milliseconds CastMember::Takes(milliseconds least, milliseconds most, Chance& chance) const {
  // Pace moves a random span of half the range: between 10 and 30 seconds, pace 0 takes 10 to 20,
  // pace 0.5 takes 15 to 25, and pace 1 takes 20 to 30.
  const int64_t half = (most - least).count() / 2;
  return least + milliseconds(int64_t(pace * double(half)) + chance.Between(0, half));
}

std::vector<CastMember> Cast(Call& call) {
  std::vector<CastMember> members;
  for (const auto& [userId, skill, pace, rating] : call.database.Rows<int64_t, double, double, double>(
           "select user, skill, pace, rating from cast_members join players using (user) order by user"))
    members.push_back({userId, skill, pace, rating});
  return members;
}

std::optional<CastMember> CastMemberOf(Call& call, int64_t userId) {
  // At most one row, as user is the primary key.
  for (const auto& [skill, pace, rating] : call.database.Rows<double, double, double>(
           "select skill, pace, rating from cast_members join players using (user) where user = ?", userId))
    return CastMember{userId, skill, pace, rating};
  return std::nullopt;
}

std::optional<int64_t> CastMemberNamed(Call& call, const std::string& name) {
  // Compares with the account's name, which may have underscores that the file's lacks.
  return call.database.Value<int64_t>("select user from cast_members join accounts on id = user where name = ?", name);
}

}  // namespace vexmo::server
