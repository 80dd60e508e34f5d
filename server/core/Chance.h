#pragma once

#include <algorithm>
#include <cstdint>
#include <random>

namespace vexmo::server {

// The server's own chance, which a test can seed. Nothing secret comes from it.
class Chance {
 public:
  void Seed(uint64_t seed) { _generator.seed(seed); }

  int64_t Between(int64_t least, int64_t most) {  // both belong to it
    return std::uniform_int_distribution<int64_t>(least, std::max(least, most))(_generator);
  }
  bool Happens(double probability) { return std::generate_canonical<double, 53>(_generator) < probability; }
  template <class List>
  const auto& OneOf(const List& list) {
    return list.at(size_t(Between(0, int64_t(list.size()) - 1)));
  }
  template <class List>
  void Shuffle(List& list) {
    std::shuffle(list.begin(), list.end(), _generator);
  }

 private:
  std::mt19937_64 _generator{std::random_device()()};
};

}  // namespace vexmo::server
