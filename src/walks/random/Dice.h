#pragma once

#include <random>
#include <vector>

#include "engine/core/Geometry.h"

namespace vexmo::walks {

// The random player's own chance. The game's is seeded anew at every start, and the game draws from it too.
class Dice {
 public:
  explicit Dice(uint64_t seed) : _numbers(seed) {}

  double Between(double low, double high) { return std::uniform_real_distribution(low, high)(_numbers); }
  int Whole(int from, int end) { return std::uniform_int_distribution(from, end - 1)(_numbers); }
  bool OneIn(int times) { return Whole(0, times) == 0; }
  size_t Weighted(const std::vector<double>& weights) {
    return std::discrete_distribution<size_t>(weights.begin(), weights.end())(_numbers);
  }
  Vector2 Within(const Rect& area) {
    return area.Min() + area.Size() * Vector2{float(Between(0, 1)), float(Between(0, 1))};
  }
  template <class List>
  auto OneOf(const List& list) {
    return list[size_t(Whole(0, int(std::size(list))))];
  }

 private:
  std::mt19937_64 _numbers;
};

}  // namespace vexmo::walks
