#pragma once

#include <algorithm>
#include <vector>

namespace vexmo::solo {

// The last entry holds for all beyond it: rising prices, handicaps, chapters. The list isn't empty.
template <class T>
const T& AtOrLast(const std::vector<T>& list, int index) {
  return list.at(std::min(size_t(std::max(index, 0)), list.size() - 1));
}

}  // namespace vexmo::solo
