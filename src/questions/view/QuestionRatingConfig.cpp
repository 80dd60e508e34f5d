/*
 * Decides whether an app version gets the rating: an unreadable version on either side means no,
 * and an equal one is enough.
 */
#include "questions/view/QuestionRatingConfig.h"

#include "engine/core/Version.h"

namespace vexmo::questions {

bool QuestionRatingConfig::IsEnabled(std::string_view appVersion) const {
  const auto least = Version::Parse(MinVersion), own = Version::Parse(appVersion);
  return Enabled && least && own && *own >= *least;
}

}  // namespace vexmo::questions
