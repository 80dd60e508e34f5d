#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>

#include "engine/core/Geometry.h"

namespace vexmo {

class Random {
 public:
  static double Fraction();                     // 0 to 1, both included
  static float Between(float low, float high);  // both included
  static int Whole(int from, int end);          // the end excluded; equal ones give the number itself
  static int Whole(int end) { return Whole(0, end); }
  static bool Chance(double probability) { return Fraction() < probability; }
  static Vector2 InUnitDisc();

  template <class List>
  static decltype(auto) Choice(List& list) {  // the list isn't empty
    return list[Whole(int(list.size()))];
  }
  template <class List>
  static void Shuffle(List& list) {
    for (int left = int(list.size()); left > 1; --left) std::swap(list[left - 1], list[Whole(left)]);
  }

  // The same numbers again, or others in place of them, each from 0 to 1; until the process is reset.
  static void Seed(uint64_t seed);
  static void Use(std::function<double()> fractions);

  // Never to be foreseen, whatever the seed.
  static std::string SecureBytes(size_t count);
  static std::string Guid();       // 36 characters in lower case
  static std::string ShortGuid();  // 22 characters that may stand in an address
};

}  // namespace vexmo
