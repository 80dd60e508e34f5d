/*
 * Builds topic names that differ by locale and environment.
 */
#include "shell/push/TopicNames.h"

#include "backend/VantorConfig.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::shell {

std::string TopicNames::InThisMarket(const std::string& subject) {
  const bool isStaging = backend::VantorConfig::Instance().GetEnvironment() == backend::Environment::Staging;
  // With locale "en", "daily-quiz" becomes "daily-quiz-en", or "daily-quiz-en-test" on staging.
  return subject + "-" + services::VXLanguageHelper::GetCurrentLocale() + (isStaging ? "-test" : "");
}

}  // namespace vexmo::shell
