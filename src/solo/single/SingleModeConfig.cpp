/*
 * Works out how many answers a question hides, and forwards the config queries to
 * SingleModeService.
 */
#include "solo/single/SingleModeConfig.h"

#include "solo/single/SingleModeService.h"

namespace vexmo::solo {

int QuestionRunConfig::GetAmountOfAnswersToHide(int questionIndex) const {
  const size_t index = std::max(questionIndex, 0);
  // With {0, 1, 5}, question 2 gives 2 and question 3, past the end, gives 0. A negative index
  // counts as 0.
  return index < hideAnswers.size() ? std::clamp(hideAnswers[index], 0, 2) : 0;
}

std::shared_ptr<const SingleModeConfig> SingleModeConfigHelper::Config() {
  return SingleModeService::Instance().Config();
}

std::shared_ptr<const SingleModeEventConfig> SingleModeConfigHelper::GetCurrentEventConfig() {
  return SingleModeService::Instance().GetCurrentEventConfig();
}

TimeSpan SingleModeConfigHelper::GetCurrentEventTimeLeft() {
  const auto event = GetCurrentEventConfig();
  return event ? event->GetTimeLeft() : TimeSpan();
}

}  // namespace vexmo::solo
