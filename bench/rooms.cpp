// What a refresh of 200 duels costs beside the bare parse of their states. The store writes its texts to nowhere:
// what the disk takes for a file is measured in connector.cpp.
#include <benchmark/benchmark.h>

#include "multiplayer/client/RoomCache.h"
#include "multiplayer/rooms/MultiplayerGameStateUtils.h"
#include "multiplayer/rooms/RefreshResult.h"
#include "tests/multiplayer/SampleRooms.h"

namespace vexmo::multiplayer {
namespace {

using namespace samples;
using Answer = connector::MultiplayerRefreshResponse;

constexpr int Duels = 200;

// Counts the texts it is given and drops them, but keeps the values that come through Remember.
// Contains and Remove go by those values, so a name that was merely written with PutRaw isn't
// found.
class CountingStore : public connector::IPersistence {
 public:
  int writes = 0;

  std::optional<std::string> GetRaw(const std::string&) override { return std::nullopt; }
  // The count is above zero after the increment, so this reports success.
  bool PutRaw(const std::string&, std::string_view) override { return ++writes; }
  bool Remove(const std::string& name) override { return _values.erase(name); }
  bool Contains(const std::string& name) override { return _values.contains(name); }
  std::vector<std::string> Keys() override { return {}; }

 protected:
  bool HasMemory() const override { return true; }
  // Points into the map, so it holds until the value is removed; remembering the name again
  // changes what it points to.
  const std::any* Recall(const std::string& name) const override {
    const auto found = _values.find(name);
    return found == _values.end() ? nullptr : &found->second;
  }
  void Remember(const std::string& name, std::any value) override { _values[name] = std::move(value); }

 private:
  std::map<std::string, std::any> _values;
};

// The members are built in this order, each from the one before: the cache on the store, the rooms
// on the cache.
struct Device {
  std::shared_ptr<CountingStore> store = std::make_shared<CountingStore>();
  connector::CorvelCache cache{store};
  RoomCache rooms{cache};

  // That cache is shared by all devices. Without clearing it, a new device could find states that
  // an earlier one had left there.
  Device() { MultiplayerGameStateUtils::ClearCache(); }
  void Refresh(const Answer& answer) { benchmark::DoNotOptimize(RefreshResult(*rooms.MergeRefreshAnswer(answer))); }
};

Json Question(int id) {
  return {{"id", id},
          {"type", "TEXT"},
          {"question", "Which river flows through more capital cities than any other?"},
          {"correct", "The Danube"},
          {"wrong1", "The Rhine"},
          {"wrong2", "The Nile"},
          {"wrong3", "The Mekong"},
          {"statistics", {{"percentCorrect", 61}}}};
}

// Six rounds of three categories with three questions, 54 in all. The first question of each
// category has the duel's own id, and the other two are the same in all duels. Times rise through
// the history: in round 1 the category is chosen at 4, and users 7 and 8 answer at 5 and 6. The
// last time is 18.
Json Duel(int number) {
  const Json answer = {{"answer", 0}, {"questionRevisionId", 101}};
  Json rounds;
  std::vector<Json> history;
  for (int round = 0; round < 6; ++round) {
    Json categories;
    for (int id = 0; id < 3; ++id)
      categories.push_back(
          {{"id", id}, {"name", "Geography"}, {"questions", {Question(number), Question(1), Question(2)}}});
    rounds.push_back({{"roundIndex", round}, {"categories", categories}});
    history.push_back(Invocation("select_category", 3 * round + 1, 7, {{"roundIndex", round}, {"categoryId", 1}}));
    for (const int user : {7, 8})
      history.push_back(Invocation("submit_answers", 3 * round + user - 5, user,
                                   {{"roundIndex", round}, {"answers", {answer, answer, answer}}}));
  }
  return Room(std::to_string(number), State(history, {{"rounds", rounds}}), {7, 8});
}

// Goes through text, so the rooms are read into records as an answer from a server would be. They
// stay in the order of their numbers.
Answer AnswerOf(const std::function<Json(int)>& room) {
  std::vector<Json> rooms;
  for (int number = 0; number < Duels; ++number) rooms.push_back(room(number));
  return FromText<Answer>(JsonText(Rooms(rooms)));
}

void BareParseOfTheStates(benchmark::State& state) {
  const Answer whole = AnswerOf(Duel);
  for (auto _ : state)
    for (const auto& room : *whole.rooms) benchmark::DoNotOptimize(Json::parse(*room->gameState->json));
}
BENCHMARK(BareParseOfTheStates)->Unit(benchmark::kMillisecond);

// Under twice the bare parse.
void WholeDuels(benchmark::State& state) {
  const Answer whole = AnswerOf(Duel);
  // A new device each time, so no duel is known from before. Making and destroying it is part of
  // the time.
  for (auto _ : state) Device().Refresh(whole);
}
BENCHMARK(WholeDuels)->Unit(benchmark::kMillisecond);

// Under a tenth of that, and one file: the duel's.
void OneChangedDuel(benchmark::State& state) {
  Device device;
  // Makes all the duels known first. The writes this causes are taken off again by the reset
  // below.
  device.Refresh(AnswerOf(Duel));
  Answer news = AnswerOf([](int number) { return Unchanged(std::to_string(number)); });
  device.store->writes = 0;
  // Beyond 18, the last time in the histories, so each reroll is newer than all that the device
  // has.
  int64_t time = 100;
  for (auto _ : state) {
    // Holds just the one new invocation, not the whole history. Duel 0 is the front room, the one
    // that the delta is read into, while the other 199 stay marked as unchanged.
    Json delta = Room("0", State({Invocation("reroll", ++time)}), {});
    delta["cacheTimestamp"] = std::to_string(time);
    FromJson(delta, news.rooms->front());
    device.Refresh(news);
  }
  state.counters["files"] = benchmark::Counter(device.store->writes, benchmark::Counter::kAvgIterations);
}
BENCHMARK(OneChangedDuel)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace
}  // namespace vexmo::multiplayer
