/*
 * Tests statistics from the arithmetic of single entries up to transactions, leaderboards and
 * batched reads against a real server. Small structs declare which statistic fills which member. A
 * transaction fills such a struct, commits it and hands the states before and after to whoever
 * waits for a period, while a query fills the same kind of struct from the server's answer. The
 * fixture logs the player in first, and other players send their scores as plain requests. The
 * last tests need no server.
 */
#include <gmock/gmock.h>

#include "backend/spare/StatisticRecords.h"
#include "backend/statistics/StatisticMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::backend {
namespace {

using enum StatisticAggregationPeriod;

// A transaction supplies the suffix, so Points becomes "Score:quiz" when the suffix is "quiz".
// Points keeps the highest value and Games adds up. Monthly is the only period listed for Points,
// which decides what a transaction can be asked to wait for.
struct Score : StatTransaction {
  StatisticEntry Points, Games;

  static StatEntries<Score> Statistics() {
    const StatFetchOptions monthly{true, true, StatisticTimeType::Utc, {Monthly}};
    return {{{.Prefix = "Score", .AggregateType = StatisticAggregateType::Max}, &Score::Points, monthly},
            {{.Prefix = "Games"}, &Score::Games}};
  }
};

// Reads the statistic that Score writes, matched by the prefix "Score". The same prefix ties the
// leaderboard to View, so value and rank arrive together.
struct ScoreBoard : Stats {
  StatisticEntry Points;
  std::optional<LeaderboardView> View;

  static StatEntries<ScoreBoard> Statistics() { return {{{.Prefix = "Score"}, &ScoreBoard::Points}}; }
  static LeaderboardEntries<ScoreBoard> Leaderboards() { return {{"Score", &ScoreBoard::View}}; }
};

// Played takes the suffix of the question, but OfScience names its own and stays on "7" whatever
// is asked.
struct Games : Stats {
  StatisticEntry Played, OfScience;

  static StatEntries<Games> Statistics() {
    return {{{.Prefix = "Games"}, &Games::Played}, {{.Prefix = "Games", .Suffix = "7"}, &Games::OfScience}};
  }
};

struct Rivalry : Stats, StatTransaction {
  StatisticEntry Won;

  static StatEntries<Rivalry> Statistics() { return {{{.Prefix = "Won", .Rivalry = true}, &Rivalry::Won}}; }
};

class StatisticMethodsTest : public testing::Test {
 protected:
  // The members are built before this body runs, so the server, the module and the client all
  // exist when the login starts.
  StatisticMethodsTest() { EXPECT_TRUE(_game.LogIn()); }

  void Commit(int games, const std::string& suffix) {
    auto transaction = _statistics.CreateNewStatisticTransaction<Score>({.Suffix = {suffix}});
    // The slot has to stay on the left of the sum, as it carries the name and the rule. Three
    // games add up to 3 in the slot and go out in one commit.
    auto& slot = transaction.GetStatTransaction().Games;
    for (int i = 0; i < games; ++i) slot = slot + StatisticEntry::CreateOne();
    support::Await(_game, transaction.Commit());
  }
  void PlayAs(int64_t userId, int points) {
    support::Player player(_game.clock, _server.ApiUrl(), userId);
    connector::RequestUpdateStatistics request;
    request.statisticUpdates = {ToUpdate({"Score", "quiz"}, {.Value = points})};
    player.Ask(request);
  }

  // The order of these members matters: the client needs the server's address and looks up the
  // module "statistics" by name, so both come before it.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  StatisticMethods& _statistics = Assets::Make<StatisticMethods>("statistics");
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"statistics"}}}};
};

TEST_F(StatisticMethodsTest, ARunsLastScoreDoesntWaitForTheOthers) {
  std::vector<int> booked;
  for (const int points : {10, 20, 30})
    _statistics.UpdateStatistics({ToUpdate({"Score", "quiz"}, {.Value = points})}, {})
        .OnSettled([&booked, points](const std::exception_ptr&) { booked.push_back(points); });
  EXPECT_TRUE(_game.RunUntil([&] { return booked.size() == 3; }));
  EXPECT_EQ(booked.front(), 30);
}

TEST_F(StatisticMethodsTest, AScoreMovesThePlayerUpTheLeaderboard) {
  // The rivals hold 30, 20 and 10. Ada's 5 therefore ranks fourth, and her 25 ranks second.
  for (const auto& [user, points] : {std::pair(901, 30), {902, 20}, {903, 10}}) PlayAs(user, points);

  const auto commit = [&](int points) {
    auto transaction = _statistics.CreateNewStatisticTransaction<Score>({.Suffix = {"quiz"}});
    auto& slot = transaction.GetStatTransaction().Points;
    slot = slot + StatisticEntry::Create(points, {{{"username", "Ada"}}});
    // Both promises are requested before the commit and must be settled once it has finished,
    // which is why they can be read below without waiting.
    const auto monthly = transaction.OnMonthlyUpdated<ScoreBoard>();
    const auto all = transaction.OnUpdatesReceived<ScoreBoard>();
    // Score lists no daily period for its statistics, so waiting for one is refused at once
    // instead of never being answered.
    EXPECT_THROW(transaction.OnDailyUpdated<ScoreBoard>(), std::invalid_argument);
    support::Await(_game, transaction.Commit());
    EXPECT_TRUE(monthly.IsResolved());
    EXPECT_EQ(all.Get().at(0).After.Points, monthly.Get().After.Points);
    return monthly.Get();
  };
  // A view gives its entry only after it was asked whether it is online and exists, so these
  // checks must come first. Rank 0 stands for a player without an entry.
  const auto rankOf = [](const ScoreBoard& board) {
    EXPECT_TRUE(board.View->IsOnline() && board.View->DoesExist());
    return board.View->GetEntry() ? board.View->GetEntry()->Rank : 0;
  };
  auto change = commit(5);
  EXPECT_TRUE(change.Before.Points.Null);
  EXPECT_EQ(rankOf(change.Before), 0);
  EXPECT_EQ(rankOf(change.After), 4);
  change = commit(25);
  EXPECT_EQ(change.Before.Points.Value, 5);
  EXPECT_EQ(rankOf(change.Before), 4);
  EXPECT_EQ(rankOf(change.After), 2);
  EXPECT_TRUE(change.After.View->IsChanged());
  // Max keeps 25 against the new 7, so neither the value nor the view changes.
  change = commit(7);  // the best one counts
  EXPECT_EQ(change.After.Points.Value, 25);
  EXPECT_FALSE(change.After.View->IsChanged());

  const auto boards = support::Await(
      _game, _statistics.GetLeaderboards<ScoreBoard>(GetUserStatisticLeaderboardParameters{.Retention = Monthly,
                                                                                           .Suffix = {"quiz"},
                                                                                           .TopEntriesLimit = 3,
                                                                                           .AboveEntriesLimit = 5,
                                                                                           .BelowEntriesLimit = 1}));
  const LeaderboardView& view = *boards.at(0).View;
  // This view is fresh and nobody has asked about its state yet, so even a good entry is withheld.
  // The call to rankOf below lifts that.
  EXPECT_THROW(view.GetEntry(), std::logic_error);
  EXPECT_EQ(rankOf(boards[0]), 2);
  EXPECT_EQ(view.GetEntry()->ValueMetadata.at("username"), "Ada");
  const auto values = [](const LeaderboardEntryList& rows) {
    std::vector<int> all;
    for (const auto& row : rows) all.push_back(row.Value);
    return all;
  };
  EXPECT_THAT(values(view.GetTopEntries()), testing::ElementsAre(30, 25, 20));
  // The limits are upper bounds. Five rows above were allowed but only the 30 is there, and the
  // single row below is the nearest one, 20, not 10.
  EXPECT_THAT(values(view.GetAboveEntries()), testing::ElementsAre(30));
  EXPECT_THAT(values(view.GetBelowEntries()), testing::ElementsAre(20));
  EXPECT_TRUE(view.IsInTopList());
  // A range is cut to the rows that were fetched: three, although four players are on the board.
  EXPECT_EQ(view.GetTopEntries().RequestRange(50).size(), 3);
  EXPECT_TRUE(view.GetTopEntries().RequestRange(0).empty());

  const auto position = support::Await(
      _game, _statistics.GetLeaderboardPosition(view.GetLeaderboardInfo()->fullLeaderboardId, "903", "user"));
  // User 903 has 10 points, behind 30, 25 and 20.
  EXPECT_EQ(position.positions->entry->rank, 4);
}

TEST_F(StatisticMethodsTest, WhoeverWaitsForAPeriodHearsBeforeTheCommit) {
  auto transaction = _statistics.CreateNewStatisticTransaction<Score>();
  transaction.GetStatTransaction().Points = StatisticEntry::Create(1);
  std::string order;
  const Promise<> committed = transaction.Commit().Then([&] { order += "commit"; });
  // This listener is added after Commit was called and after the commit's own continuation, yet it
  // must run first. Code that continues after a commit can then count on the period listeners
  // having run.
  transaction.OnMonthlyUpdated<ScoreBoard>().Then([&](const auto&) { order += "month, "; });
  support::Await(_game, committed);
  EXPECT_EQ(order, "month, commit");
}

TEST_F(StatisticMethodsTest, EachQuestionGetsItsOwnAnswer) {
  Commit(2, "default");
  Commit(3, "7");
  Commit(5, "8");
  // A list of questions gives one answer for each, in the same order, and every answer is itself a
  // list of periods. The empty question means the suffix "default", and an offset of -1 means the
  // day before.
  const auto answers =
      support::Await(_game, _statistics.GetUserStatistics<Games>(std::vector<GetUserStatsParameters>{
                                {}, {.Suffix = {"8"}}, {.AggregationPeriod = Daily, .AggregationOffset = -1}}));
  std::vector<std::pair<int, int>> games;
  for (const auto& periods : answers) games.emplace_back(periods.at(0).Played.Value, periods[0].OfScience.Value);
  // The pairs are Played and OfScience. Suffix "8" changes the first from 2 to 5, while the second
  // stays at 3 because its suffix is fixed. Nothing was played yesterday, so the last pair is
  // zero.
  EXPECT_THAT(games, testing::ElementsAre(std::pair(2, 3), std::pair(5, 3), std::pair(0, 0)));
  EXPECT_TRUE(answers[2][0].Played.Null);
  // A day's period ends where the next day begins, so yesterday's end is today's date.
  EXPECT_EQ(answers[2][0].To, _game.clock.UtcNow().Date());

  // Moves the server one day ahead, 86,400,000 milliseconds, so that the games committed above
  // become yesterday's.
  _server.ShiftClock(int64_t(24) * 3600 * 1000);
  const auto yesterday = support::Await(_game, _statistics.GetUserStatistics<Games>(GetUserStatsParameters{
                                                   .AggregationPeriod = Daily, .AggregationOffset = -1}));
  EXPECT_EQ(yesterday.at(0).Played.Value, 2);
  EXPECT_THAT(ToString(yesterday[0]), testing::HasSubstr("\n  Games:default=Name: Games:default, Value: 2, "));
}

TEST_F(StatisticMethodsTest, ARivalryNeedsARival) {
  // A missing rival is reported by the call itself, not through the promise, so nobody has to wait
  // to learn of it.
  EXPECT_THROW(_statistics.GetUserStatistics<Rivalry>(GetUserStatsParameters()), std::invalid_argument);
  EXPECT_THROW(_statistics.CreateNewStatisticTransaction<Rivalry>().Commit(), std::invalid_argument);

  PlayAs(42, 0);
  const auto rival = StatisticOwner::FromUserId(42);
  auto transaction = _statistics.CreateNewStatisticTransaction<Rivalry>({.Rival = rival});
  transaction.GetStatTransaction().Won = StatisticEntry::Create(2);
  support::Await(_game, transaction.Commit());
  EXPECT_EQ(support::Await(_game, _statistics.GetUserStatistics<Rivalry>(GetUserStatsParameters{.Rival = rival}))
                .at(0)
                .Won.Value,
            2);

  // A hundred equal questions must still give a hundred answers. Duplicates are not folded
  // together in the result.
  const std::vector<GetUserStatsParameters> asManyAsFriends(100, {.Rival = rival});
  EXPECT_EQ(support::Await(_game, _statistics.GetUserStatistics<Rivalry>(asManyAsFriends)).size(), 100);
}

TEST_F(StatisticMethodsTest, StatisticsCanBeReadByNameAlone) {
  // The update isn't awaited, yet the read that follows must already see the 4.
  _statistics.UpdateMyStatistics({{{"Games", "default"}, 4, {}}});
  std::vector<Promise<StatisticMethods::PlainStatistics>> results;
  UserStatisticsParametersInBatch parameters;
  parameters.StatisticNames = {{"Games", "default"}};
  // Called once for each set of parameters with a promise for its result, so passing the same set
  // twice fills two places.
  parameters.ResultAction = [&](const auto& result) { results.push_back(result); };
  support::Await(_game, _statistics.GetUserStatisticsBatch({parameters, parameters}));
  EXPECT_EQ(results.at(1).Get().at(0).Entries.at({"Games", "default"}).Value, 4);
  EXPECT_TRUE(_statistics.GetUserStatisticsBatch({}).IsResolved());
}

TEST(StatisticName, IsReadFromItsText) {
  // A missing suffix becomes "default". A text with more than two parts keeps only the first and
  // gets "default" as well.
  for (const auto& [text, name] :
       {std::pair("Score", "Score:default"), {"QuestionsAnswered:7", "QuestionsAnswered:7"}, {"a:b:c", "a:default"}})
    EXPECT_EQ(StatisticName::FromName(text).ToString(), name);
}

TEST(StatisticEntry, ValuesCombineByTheirRule) {
  using enum StatisticAggregateType;
  using Metadata = std::optional<StatisticMetadata>;
  // The minute decides which side is the later one, and updates counts how many changes the value
  // already holds.
  struct Side {
    int value, minute;
    int64_t updates = 1;
    Metadata metadata = {};
  };
  // Add sums values and updates and wraps around on overflow. Set takes the later value, and on
  // equal minutes the left one, so 3 and 4 give 3. Max and Min return the winning side whole, with
  // its own time and count: 5 with three updates stays as it is beside another 5.
  struct Case {
    StatisticAggregateType rule;
    Side left, right, sum;
  };
  const int huge = std::numeric_limits<int>::max();
  // Avg weighs by updates: 10 and 20 with two each give 60 / 4 = 15. A mean of 2.5 becomes 2 and
  // -2.5 becomes -2, and without updates the result is 0 instead of a division by zero. Streak
  // adds later values, 3 + 1 = 4, and raises "max". A zero sets it back to 0 but keeps a "max" of
  // 5. A right side marked "r" replaces the streak, so 3 and 2 give 2. On equal minutes the left
  // side counts as the later one, so 0 and 2 give 0.
  const Case cases[] = {
      {Add, {3, 1, 2}, {4, 2, 5}, {7, 2, 7}},
      {Add, {huge, 1}, {1, 1}, {-huge - 1, 1, 2}},
      {Set, {3, 1, 2, {{{"a", "b"}}}}, {4, 1}, {3, 1, 3, {{{"a", "b"}}}}},
      {Set, {3, 1}, {4, 2}, {4, 2, 2}},
      {Max, {5, 1, 3}, {5, 2}, {5, 1, 3}},
      {Max, {2, 1}, {9, 2, 4}, {9, 2, 4}},
      {Min, {2, 1}, {9, 2}, {2, 1}},
      {Avg, {10, 1, 2}, {20, 2, 2}, {15, 2, 4}},
      {Avg, {2, 1}, {3, 2}, {2, 2, 2}},
      {Avg, {-2, 1}, {-3, 2}, {-2, 2, 2}},
      {Avg, {2, 1, 0}, {3, 2, 0}, {0, 2, 0}},
      {Streak, {3, 1, 1, {{{"max", "3"}}}}, {1, 2}, {4, 2, 2, {{{"max", "4"}}}}},
      {Streak, {3, 1, 1, {{{"max", "5"}}}}, {0, 2}, {0, 2, 2, {{{"max", "5"}, {"r", "1"}}}}},
      {Streak, {3, 1}, {2, 2, 1, {{{"r", "1"}}}}, {2, 2, 2, {{{"max", "2"}, {"r", "1"}}}}},
      {Streak, {0, 1}, {2, 2}, {2, 2, 2, {{{"max", "2"}, {"r", "1"}}}}},
      {Streak, {0, 1}, {2, 1}, {0, 1, 2, {{{"max", "0"}, {"r", "1"}}}}},
  };
  for (const auto& [rule, left, right, sum] : cases) {
    const auto entry = [rule = rule](const Side& side) {
      return StatisticEntry{{{"a", "b"}}, GetImpl(rule), side.value, DateTime(2026, 1, 1, 0, side.minute),
                            side.updates, side.metadata};
    };
    EXPECT_EQ(entry(left) + entry(right), entry(sum)) << (entry(left) + entry(right)).ToString();
  }
  // An empty slot passes its name and rule on to the sum. That is why adding 5 to the 7 still
  // gives 7, as Max demands.
  const StatisticEntry slot{.Name = {{"Score", "quiz"}}, .AggregateTypeImpl = GetImpl(Max), .Null = true};
  const StatisticEntry sum = slot + StatisticEntry::Create(7);
  EXPECT_EQ(sum.Name, slot.Name);
  EXPECT_EQ((sum + StatisticEntry::Create(5)).Value, 7);
  EXPECT_THROW(GetImpl(StatisticAggregateType(6)), std::invalid_argument);
}

TEST(LeaderboardView, SaysWhyItShowsNothing) {
  const auto messageOf = [](const LeaderboardView& view) -> std::string {
    EXPECT_FALSE(view.IsInTopList());
    EXPECT_THROW(view.GetEntry(), std::logic_error);
    // The answers are ignored on purpose. Asking is what allows GetEntry, and if it still throws
    // afterwards, its message gives the real reason.
    view.IsOnline();
    view.DoesExist();
    try {
      view.GetEntry();
    } catch (const std::logic_error& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(messageOf({true, true}), "");
  EXPECT_EQ(messageOf({false, true}), "leaderboard offline");
  EXPECT_EQ(messageOf({true, false}), "leaderboard does not exist");
}

TEST(LeaderboardParametersTest, AUserOwnsByTheDigitsOfTheId) {
  // The id is 2^53 + 1, which a double can't hold: on the way through one it would end in 2
  // instead of 3.
  const auto asked = GetLeaderboardsParameters::CreateForUser(9007199254740993, {}, Monthly, 1, 2, 3);
  EXPECT_EQ(std::tie(asked.OwnerType, asked.OwnerId), std::tuple("user", "9007199254740993"));
  EXPECT_EQ(std::tie(asked.AboveEntriesLimit, asked.BelowEntriesLimit, asked.TopEntriesLimit), std::tuple(1, 2, 3));
}

}  // namespace
}  // namespace vexmo::backend
