/*
 * Makes statistic names from parts or from the server's text, with "default" for an empty suffix.
 */
#include "backend/statistics/StatisticName.h"

#include "engine/core/Strings.h"

namespace vexmo::backend {

StatisticName StatisticName::Of(std::string prefix, std::string suffix) {
  return {std::move(prefix), suffix.empty() ? StatisticSuffix().String : std::move(suffix)};
}

// "score:quiz" has the suffix "quiz", "score" alone gets "default".
StatisticName StatisticName::FromName(std::string_view text) {
  const auto pieces = Split(text, ":");
  return Of(pieces.at(0), pieces.size() == 2 ? pieces[1] : "");
}

}  // namespace vexmo::backend
