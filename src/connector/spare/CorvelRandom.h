/*
 * Steps a 32-bit linear congruential generator whose whole state is its last number, so a result
 * depends on the seed and on how many draws came before.
 */
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

namespace vexmo::connector {

// The same numbers for the same seed on every device.
class CorvelRandom {
 public:
  explicit CorvelRandom(int64_t seed) : _lastSeed(uint32_t(seed)) {}

  uint32_t Next() { return _lastSeed = _lastSeed * 1664525 + 1013904223; }
  double NextSample() { return Next() * (1.0 / 4294967295); }  // 0 to 1, both included
  int NextInt(int maxValue) {
    if (maxValue <= 0) throw std::out_of_range("maxValue has to be greater than 0, got " + std::to_string(maxValue));
    return int(Next() % uint32_t(maxValue));
  }
  template <class List>
  void Shuffle(List& list) {
    for (int left = int(list.size()); left > 1;) {
      // With five items this draws 0 to 4 and lowers left to 4, so the swap settles list[4], which
      // later turns leave alone.
      const int chosen = NextInt(left--);
      std::swap(list[chosen], list[left]);
    }
  }

 private:
  uint32_t _lastSeed;
};

}  // namespace vexmo::connector
