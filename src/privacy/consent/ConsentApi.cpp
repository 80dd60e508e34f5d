/*
 * Leads the player through the consent flow. StartConsentSdk starts the service; CollectOrApply
 * then either shows the question or takes the consents already known, and both ways end in
 * ApplyConsent, which publishes the attribution consent and completes the flow. In an A/B test
 * without a listed variant the question is skipped. The state tells how far the start has come.
 */
#include "privacy/consent/ConsentApi.h"

#include <string_view>
#include <vector>

#include "platform/Analytics.h"
#include "platform/CrashReporter.h"
#include "privacy/hub/ZephCenter.h"
#include "services/core/CoreLogger.h"

namespace vexmo::privacy {

using platform::ConsentManagement;

namespace {

constexpr std::string_view AskedVariants[] = {"variantA", "variantB"};

void Note(std::string_view line) { services::CoreLogger::Log(line, ConsentApi::Tag); }
void Warn(std::string_view line) { services::CoreLogger::LogWarning(line, ConsentApi::Tag); }

}  // namespace

// A failed start ends in the state Failed, without completing the flow.
void ConsentApi::StartConsentSdk(bool isAbTest) {
  _state = CmpInitializationState::Initializing;
  Note(isAbTest ? "Start with A/B test" : "Start");
  ConsentManagement::Get()
      .Start()
      .Then(this,
            [this, isAbTest](const ConsentManagement::Status& status) {
              // Set before anything else, because the handler in Catch tells by it whether the
              // start failed or something that came after.
              _state = CmpInitializationState::Initialized;
              if (!isAbTest) return CollectOrApply(status);
              const std::string variant = ConsentManagement::Get().Variant();
              Note("VariantName: " + variant);
              // In a test "variantA" goes the usual way, while a name such as "variantC" counts as
              // no variant.
              if (std::find(std::begin(AskedVariants), std::end(AskedVariants), variant) != std::end(AskedVariants)) {
                Warn(variant + " selected (with %20 probability)");
                return CollectOrApply(status);
              }
              Warn("No variant selected, the consent dialog is skipped");
              EnableEssentialServices();
              Note("Attribution consent applied");
              // Where no question is asked, the attribution consent is published as given.
              _consentEventPub.PublishAttributionConsentChanged(true);
              CompleteFlow();
            })
      .Catch(this, [this, isAbTest](const std::exception& error) {
        // A bare throw passes the same exception on, which works only while the promise calls this
        // handler from within a catch block.
        if (_state == CmpInitializationState::Initialized) throw;  // a listener failed, not the service
        _state = CmpInitializationState::Failed;
        services::CoreLogger::LogError(fmt::format("{}init error: {}", isAbTest ? "AB tests " : "", error.what()), Tag);
      });
}

void ConsentApi::CollectOrApply(const ConsentManagement::Status& status) {
  Note(fmt::format("shouldCollectConsent: {}", status.shouldCollectConsent));
  if (status.shouldCollectConsent)
    ShowFirstLayer();
  else
    ApplyConsent(status.consents);
}

void ConsentApi::ShowFirstLayer() {
  ConsentManagement::Get().ShowFirstLayer().Then(this, [this](const ConsentManagement::Answer& answer) {
    ApplyConsent(answer.consents);
    Warn(fmt::format("User Interaction: {}", vexmo::NameOf(answer.interaction)));
  });
}

// Publishes only the entry for attribution; the others are just logged. Of two consents,
// attribution with the status false and one more, the listeners hear a single false. Without an
// entry for attribution nothing is published, but the flow is still completed.
void ConsentApi::ApplyConsent(const std::vector<platform::ServiceConsent>& consents) {
  Warn("Zeph center ApplyConsent");
  EnableEssentialServices();
  for (const auto& each : consents)
    Note(fmt::format("| templateId: {} | status: {} | dataProcessor: {} | version: {} | isEssential: {}",
                     each.templateId, each.status, each.dataProcessor, each.version, each.isEssential));
  for (const auto& each : consents) {
    if (each.templateId != AttributionTemplateId) {
      Warn("Service not found: " + each.templateId);
      continue;
    }
    services::CoreLogger::Log("Attribution consent applied");
    _consentEventPub.PublishAttributionConsentChanged(each.status);
  }
  CompleteFlow();
}

// Called before the answers are gone through, so it doesn't depend on them.
void ConsentApi::EnableEssentialServices() {
  Note("Essential services are switched on");
  SetAnalyticsCollection(true);
}

// Analytics and crash reports are switched together.
void ConsentApi::SetAnalyticsCollection(bool isOn) {
  platform::Analytics::Get().SetCollection(isOn);
  platform::CrashReporter::Get().SetCollection(isOn);
}

// Takes the refusal from the last answers without publishing it. A status of true clears the flag;
// without an entry for attribution it stays as it was.
void ConsentApi::RecallRefusal() {
  for (const auto& each : ConsentManagement::Get().LastAnswers())
    if (each.templateId == AttributionTemplateId) _consentEventPub.IsAttributionRefused = !each.status;
}

void ConsentApi::CompleteFlow() {
  Warn("Zeph center OnConsentFlowCompleted");
  // The first call fetches the event, the second raises it.
  ZephCenter::OnConsentFlowCompleted()();
}

// Counts as initialised at once: it starts no service, publishes no consent and doesn't complete
// the flow.
void ConsentApiStub::StartConsentSdk(bool isAbTest) {
  _state = CmpInitializationState::Initialized;
  Note(fmt::format("StartConsentSdk, A/B test: {}", isAbTest));
}

void ConsentApiStub::Note(std::string_view line) { services::CoreLogger::Log(line, "ConsentApiStub"); }

}  // namespace vexmo::privacy
