// What reading a record adds to parsing its text.
#include "engine/data/Fields.h"

#include <benchmark/benchmark.h>

namespace vexmo {
namespace {

struct Answer {
  int64_t questionId = 0;
  int chosen = 0;
  double seconds = 0;
  bool isRight = false;

  // Pairs each name in the JSON with the member it fills. A new member needs an entry here, or the
  // text and the reading pass it by.
  static constexpr auto Fields() {
    return FieldTable(Field("questionId", &Answer::questionId), Field("chosen", &Answer::chosen),
                      Field("seconds", &Answer::seconds), Field("isRight", &Answer::isRight));
  }
};

struct Player {
  int64_t userId = 0;
  std::string username;
  std::optional<std::string> email;
  std::string avatarCode;
  std::vector<Answer> answers;

  static constexpr auto Fields() {
    return FieldTable(Field("userId", &Player::userId), Field("username", &Player::username),
                      Field("email", &Player::email), Field("avatarCode", &Player::avatarCode),
                      Field("answers", &Player::answers));
  }
};

// 50 players with 18 answers each, 900 answers in all. The ids go up to 49 << 40, about 5.4e13, so
// they need more than 32 bits. The email stays empty in all of them, which covers the optional
// field without a value.
std::string Room() {
  std::vector<Player> players(50);
  for (size_t i = 0; i < players.size(); ++i) {
    players[i] = {static_cast<int64_t>(i) << 40, "player " + std::to_string(i), std::nullopt, "00000000", {}};
    for (int k = 0; k < 18; ++k) players[i].answers.push_back({k * 10001, k % 4, 3.25 + k, k % 3 == 0});
  }
  return ToText(players);
}

void ParseText(benchmark::State& state) {
  const std::string text = Room();
  for (auto _ : state) benchmark::DoNotOptimize(ParseJson(text));
}
BENCHMARK(ParseText)->Unit(benchmark::kMicrosecond);

// Reads the same text as ParseText, so the difference between the two times is the cost of filling
// the records.
void ReadRecord(benchmark::State& state) {
  const std::string text = Room();
  for (auto _ : state) benchmark::DoNotOptimize(FromText<std::vector<Player>>(text));
}
BENCHMARK(ReadRecord)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace vexmo
