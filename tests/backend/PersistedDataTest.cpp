/*
 * Checks values that live in memory and in a file, and the cache that decides when such a value is
 * fetched again. The first tests set, update, clear and reload a stored profile, with a simulated
 * end of the process in between. The later ones hand the cache promises that the test settles
 * itself, so that it controls when a fetch ends and how. Where age matters, a manual clock moves
 * across the ten seconds for which an answer counts as fresh.
 */
#include <gmock/gmock.h>

#include "backend/CacheManager.h"
#include "backend/PersistedData.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/core/Guarded.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::backend {
namespace {

struct Profile {
  std::string name;

  static constexpr auto Fields() { return FieldTable(Field("name", &Profile::name)); }
};
class ProfileData : public VantorPersistedData<Profile> {};
class ScoresData : public VantorPersistedData<std::vector<int>> {};

std::filesystem::path FileOf(const std::string& name) { return Folders::Data() / "vantor" / name; }

TEST(PersistedDataTest, KeepsItsValueOverARestart) {
  auto* data = &Assets::Make<ProfileData>("profile", {{"fileName", "profile"}});
  EXPECT_FALSE(data->IsSet());
  EXPECT_EQ(data->GetOrCreateNew()->name, "");
  // Creating a value on demand leaves the disk alone; a file appears when a value is set.
  EXPECT_FALSE(Files::Exists(FileOf("profile")));

  std::vector<std::string> heard;
  // The old value is still in place when this runs, so a listener can compare the two. On the
  // first Set there is none, hence no "over" part for Ada.
  data->OnBeforeUpdate.Add([&](const Profile& profile) {
    heard.push_back("before " + profile.name + (data->IsSet() ? " over " + data->Get()->name : ""));
  });
  data->OnUpdated.Add([&](const Profile& profile) { heard.push_back("after " + profile.name); });
  data->Set({"Ada"});
  data->Set({"Grace"});
  EXPECT_THAT(heard, testing::ElementsAre("before Ada", "after Ada", "before Grace over Ada", "after Grace"));
  data->UpdateData([](Profile& profile) { profile.name += " H."; });

  EndProcess();
  // The asset is made anew after the process has ended, so the old pointer must not be used again.
  // That is why a pointer is kept here and not a reference.
  data = &Assets::Make<ProfileData>("profile", {{"fileName", "profile"}});
  EXPECT_EQ(data->Get()->name, "Grace H.");
  // Clearing memory alone leaves the file; removing both takes the other call.
  data->ClearMemory();
  EXPECT_FALSE(data->IsSet());
  EXPECT_TRUE(Files::Exists(FileOf("profile")));
  data->ClearMemoryAndFile();
  EXPECT_FALSE(Files::Exists(FileOf("profile")));
}

TEST(PersistedDataTest, EachEnvironmentHasFilesOfItsOwn) {
  Assets::Make<VantorConfig>("VantorConfig", {{"environment", "Beta"}});
  Assets::Make<ProfileData>("profile", {{"fileName", "profile"}}).Set({"Ada"});
  EXPECT_TRUE(Files::Exists(Folders::Data() / "Beta" / "vantor" / "profile"));
}

TEST(PersistedDataTest, AFailedWriteLeavesTheNewValueInForce) {
  auto& data = Assets::Make<ProfileData>("profile", {{"fileName", "profile"}});
  // A folder with something in it stands where the file should go, so the write can't succeed.
  std::filesystem::create_directories(FileOf("profile") / "in the way");
  data.Set({"Ada"});
  EXPECT_EQ(data.Get()->name, "Ada");
}

TEST(CacheManagerTest, FetchesOnceAndAnswersFromTheCacheWhileThatIsFresh) {
  ManualClock clock;
  Clock::Use(&clock);
  auto& scores = Assets::Make<ScoresData>("scores", {{"fileName", "scores"}});
  CacheManager<std::vector<int>> cache("Scores");
  std::vector<Promise<std::vector<int>>> fetches;
  // Each fetch leaves its promise in the list, and the test settles it there later. The size of
  // the list is thus the number of fetches made.
  const auto get = [&](bool force = false) { return cache.Get([&] { return fetches.emplace_back(); }, scores, force); };

  const auto first = get();
  // While a fetch is out, a second caller gets the same promise instead of a new fetch.
  EXPECT_EQ(get(), first);
  clock.Advance(4);
  fetches[0].Resolve({1, 2});
  EXPECT_THAT(first.Get(), testing::ElementsAre(1, 2));
  // 4 + 5.9 makes 9.9 seconds since the fetch began, just short of ten. Counted from its answer,
  // the limit would come four seconds later.
  clock.Advance(5.9);
  EXPECT_THAT(get().Get(), testing::ElementsAre(1, 2));
  EXPECT_EQ(fetches.size(), 1);

  clock.Advance(0.2);  // ten seconds since the first refresh started
  const auto second = get();
  // An empty answer reaches the caller but doesn't overwrite the two stored scores.
  fetches.at(1).Resolve({});
  EXPECT_TRUE(second.Get().empty());
  EXPECT_EQ(scores.Get()->size(), 2);

  // Forced, as the second fetch began only this moment and its answer still counts as fresh.
  const auto third = get(true);
  fetches.at(2).Reject(std::runtime_error("no server"));
  EXPECT_THROW(third.Get(), std::runtime_error);
  EXPECT_THAT(get().Get(), testing::ElementsAre(1, 2));  // a failed one counts too

  // With neither a stored value nor a way to fetch one, the promise is rejected under the cache's
  // name.
  scores.ClearMemory();
  EXPECT_EQ(MessageOf(cache.Get(nullptr, scores).Error()),
            "Scores - The refreshPromise is null and there's no cached data");
}

TEST(CacheManagerTest, ARefreshThatThrowsOrNeverEndsBlocksNoOther) {
  CacheManager<int> cache("Score");
  // An exception from the callback becomes a rejected promise, so callers have one way to learn of
  // a failure, and the next fetch can start.
  EXPECT_TRUE(cache.Get([]() -> Promise<int> { throw std::runtime_error("no request"); }, {}, {}).IsRejected());
  EXPECT_TRUE(cache.Get([] { return Promise<int>(); }, {}, {}).IsPending());
  // Forgets the fetch that doesn't end. Without this the next caller would be handed its pending
  // promise.
  cache.Dispose();
  EXPECT_TRUE(cache.Get([] { return Promise<int>::Resolved(3); }, {}, {}).IsResolved());
}

}  // namespace
}  // namespace vexmo::backend
