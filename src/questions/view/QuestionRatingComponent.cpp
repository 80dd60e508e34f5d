/*
 * Asks for a thumb up or down, by chance, and sends the choice to the statistics. TryShow makes
 * the checks and keeps the revision that OnThumbs reports later. Show and Hide both go through
 * Prepare, which clears away what the other may have left running.
 */
#include "questions/view/QuestionRatingComponent.h"

#include "backend/HubModules.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"
#include "social/statistics/VexmoStatisticsMethods.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::questions {

void QuestionRatingComponent::Awake() {
  _thumbsUpButton->OnClick.Add({this, [this] { OnThumbs(true); }});
  _thumbsDownButton->OnClick.Add({this, [this] { OnThumbs(false); }});
}

QuestionRatingConfig QuestionRatingComponent::GetConfig() {
  return backend::ClientProperty<QuestionRatingConfig>(QuestionRatingConfig::QuestionRatingKey);
}

bool QuestionRatingComponent::IsEnabled() { return GetConfig().IsEnabled(platform::Device::Get().AppVersion()); }

// With 0.25, a fraction of 0.2 passes and one of 0.7 doesn't.
bool QuestionRatingComponent::Probability(float probability) { return probability >= Random::Fraction(); }

void QuestionRatingComponent::TryShow(int64_t revisionId) {
  const QuestionRatingConfig config = GetConfig();
  if (!IsEnabled() || !Probability(config.ShowProbability)) return;
  // The locale has to match an entry exactly. Without one there is nothing to ask, so the
  // component stays as it is.
  const auto message = std::ranges::find(config.LocalizedMessages, services::VXLanguageHelper::GetCurrentLocale(),
                                         &LocalizedQuestionRatingMessage::Locale);
  if (message == config.LocalizedMessages.end()) return;
  _revisionId = revisionId;
  _message->Content = message->Message;
  Show();
}

// Scale runs on the object and alpha on the canvas group, so both are stopped. Otherwise the end
// of an earlier Hide could switch off the object that Show has just switched on.
void QuestionRatingComponent::Prepare(bool isInteractable) {
  _canvasGroup->IsInteractable = isInteractable;
  Tween::StopAllOf(Object());
  Tween::StopAllOf(*_canvasGroup);
}

void QuestionRatingComponent::Show() {
  Prepare(true);
  Object().SetActive(true);
  Tween::Scale(Object(), 1, 0.25).From(0).Ease(Ease::OutBack);
  Tween::Alpha(*_canvasGroup, 1, 0.3).From(0).Delay(0.1);
}

void QuestionRatingComponent::Hide() {
  // The buttons go dead before the fade starts, so a second tap during it doesn't report another
  // rating.
  Prepare(false);
  Tween::Scale(Object(), 0, 0.15).Delay(0.2);
  Tween::Alpha(*_canvasGroup, 0, 0.15).OnComplete({this, [this] { Object().SetActive(false); }});
}

void QuestionRatingComponent::OnThumbs(bool isUp) {
  tracking::TrackingApi::TrackQuestionRated(isUp);
  // Nothing waits for the report: the thumbs hide at once, and a failure is just logged.
  social::VexmoStatisticsMethods::Instance()
      .ReportQuestionRating(_revisionId, isUp ? "UP" : "DOWN")
      .Catch([](const std::exception& error) { Log::Error("The rating of a question was lost: {}", error.what()); });
  Hide();
}

const Register<QuestionRatingComponent> registered;

}  // namespace vexmo::questions
