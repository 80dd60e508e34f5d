/*
 * Checks the object pools and the timed caches without real waiting. Pooled rows write each
 * lifecycle call into a shared trace, which the tests read and empty step by step. The cache tests
 * run on a manual clock and hold the promise behind each refresh, so they decide when time passes
 * and when an answer arrives or fails. A counter of refresh calls shows whether a cache really
 * asked again.
 */
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "services/caching/Pool.h"
#include "services/caching/PromiseListCaching.h"
#include "services/spare/DataCaching.h"

namespace vexmo::services {
namespace {

std::string trace;

struct Row : IPoolable {
  int number = 0;
  void Note(const char* what) { trace += std::to_string(number) + what + " "; }
  void OnInstantiated() override { Note("made"); }
  void OnFetched() override { Note("out"); }
  void OnReturned() override { Note("in"); }
  void Dispose() override { Note("gone"); }
};
using RowRef = std::shared_ptr<Row>;

class Pools : public testing::Test {
 protected:
  Pools() { trace.clear(); }
  // Emptying the trace on each read means every expectation covers only what happened since the
  // one before.
  static std::string Trace() { return std::exchange(trace, ""); }

  // Numbers a row before the pool sees it, so OnInstantiated can already write "1made".
  std::function<RowRef()> make = [this] {
    auto row = std::make_shared<Row>();
    row->number = ++made;
    return row;
  };
  int made = 0;
};

TEST_F(Pools, LendWhatTheyHaveBeforeTheyMakeMore) {
  EXPECT_THROW(Pool<RowRef>(0, make), std::invalid_argument);
  EXPECT_THROW(Pool<RowRef>(1, {}), std::invalid_argument);
  Pool<RowRef> pool(
      2, make, [](const RowRef&) { trace += "back "; }, true);
  EXPECT_EQ(Trace(), "1made 2made ");
  // A braced list is evaluated from left to right. The two rows made in advance come out last
  // first, 2 then 1, and the empty pool then makes row 3.
  const std::vector rows = {pool.Fetch(), pool.Fetch(), pool.Fetch()};
  EXPECT_EQ(Trace(), "2out 1out 3made 3out ");
  // A null row is ignored: the count below is 3, from the three real rows alone.
  pool.Return(RowRef());
  pool.Return(rows);
  EXPECT_EQ(pool.Count(), 3);
  EXPECT_EQ(Trace(), "2in back 1in back 3in back ");
  pool.Dispose();
  // The second call must do nothing, as each row is noted as gone once. The pool stays usable and
  // makes row 4 afterwards.
  pool.Dispose();
  EXPECT_EQ(Trace(), "3gone 1gone 2gone ");
  EXPECT_EQ(pool.Fetch()->number, 4);
}

TEST_F(Pools, AreSharedByTheirKind) {
  using Rows = PoolFactory<RowRef>;
  // No pool of this kind exists yet, so the returned row isn't kept.
  Rows::Return(std::make_shared<Row>());
  EXPECT_EQ(Rows::Count(), 0);
  const RowRef row = Rows::Fetch(make, {}, 3, true);
  // The pool already exists with its 3 rows, so the 50 has no effect. Two rows are out now, and
  // returning one leaves 1 + 1 = 2.
  Rows::Fetch(make, {}, 50, true);
  EXPECT_EQ(made, 3);
  Rows::Return(row);
  EXPECT_EQ(Rows::Count(), 2);
  Rows::Dispose();
  EXPECT_EQ(Rows::Count(), 0);
  Rows::Fetch(make, {}, 1, false);
  EXPECT_EQ(made, 4);
}

class Caches : public testing::Test {
 protected:
  using Cache = PromiseListCaching<int>;

  Caches() { Clock::Use(&clock); }
  static Cache::List ListOf(std::vector<int> items) { return std::make_shared<std::vector<int>>(std::move(items)); }

  ManualClock clock;
  Cache cache{60, "board"};
  int asked = 0;
  Promise<Cache::List> answer;
  // Keeps the promise it hands out in answer, so a test can settle the very one the cache is
  // waiting for.
  Cache::Refresh refresh = [this] {
    ++asked;
    return answer = Promise<Cache::List>();
  };
};

TEST_F(Caches, AskOnceUntilTheListIsOld) {
  EXPECT_TRUE(cache.Get(false, {}).Catch([](const std::exception&) {}).IsRejected());
  const auto first = cache.Get(false, refresh);
  // Even a forced Get joins the refresh that is under way instead of starting another.
  EXPECT_EQ(cache.Get(true, refresh), first);
  EXPECT_EQ(asked, 1);
  answer.Resolve(ListOf({1, 2}));
  EXPECT_EQ(*first.Get(), (std::vector{1, 2}));
  EXPECT_FALSE(cache.IsRefreshing());
  clock.Advance(59.9);
  EXPECT_EQ(*cache.Get(false, refresh).Get(), (std::vector{1, 2}));
  EXPECT_EQ(asked, 1);
  // 59.9 seconds still counted as fresh. This brings the age to exactly 60, which is already too
  // old.
  clock.Advance(0.1);
  const auto second = cache.Get(false, refresh);
  EXPECT_EQ(asked, 2);
  answer.Resolve(ListOf({}));
  EXPECT_TRUE(second.Get()->empty());
  EXPECT_EQ(cache.GetCachedData()->size(), 2u) << "an empty answer isn't kept";
  cache.Get(true, refresh);
  answer.Reject(std::runtime_error("offline"));
  // After the failed refresh the old list is still served, and without a fourth request.
  EXPECT_EQ(*cache.Get(false, refresh).Get(), (std::vector{1, 2}));
  EXPECT_EQ(asked, 3);
}

TEST_F(Caches, TakeAnAnswerThatIsThereAlready) {
  // The promise is settled before the cache receives it, so the cache must not go on believing
  // that a refresh is running.
  const auto got = cache.Get(false, [&] { return Promise<Cache::List>::Resolved(ListOf({1})); });
  EXPECT_TRUE(got.IsResolved());
  EXPECT_FALSE(cache.IsRefreshing());
}

TEST_F(Caches, ChangeSingleItems) {
  const auto is = [](int number) { return [number](int each) { return each == number; }; };
  EXPECT_TRUE(cache.TryAddNewItem(1, is(1)));
  EXPECT_FALSE(cache.TryAddNewItem(1, is(1)));
  EXPECT_TRUE(cache.OverwriteItem(2, is(1)));
  EXPECT_FALSE(cache.OverwriteItem(3, is(1)));
  cache.Get(true, refresh);
  // While a refresh is running, changes are refused unless the last argument forces them.
  EXPECT_FALSE(cache.OverwriteItem(3, is(2)));
  EXPECT_TRUE(cache.OverwriteItem(3, is(2), true));
  EXPECT_FALSE(cache.Overwrite(ListOf({9})));
  // The next refresh assigns a new promise to answer, so the old one is kept here. Clear lets a
  // second request start, yet the late first answer is still stored.
  const auto forgotten = answer;
  cache.Clear();
  cache.Get(false, refresh);
  EXPECT_EQ(asked, 2);
  forgotten.Resolve(ListOf({5}));
  EXPECT_EQ(*cache.GetCachedData(), std::vector{5});
}

TEST_F(Caches, KeepOneValue) {
  DataCaching<int> value(10, "value");
  const auto five = [&] { return ++asked, std::make_shared<int>(5); };
  EXPECT_EQ(value.Get(false, {}), nullptr);
  EXPECT_EQ(*value.Get(false, five), 5);
  value.Get(false, five);
  EXPECT_EQ(asked, 1);
  clock.Advance(10);
  // A null result doesn't replace the value that is held, even though it is 10 seconds old.
  EXPECT_EQ(*value.Get(false, [] { return std::shared_ptr<int>(); }), 5);
  value.Clear();
  value.Get(false, five);
  EXPECT_EQ(asked, 2);
}

}  // namespace
}  // namespace vexmo::services
