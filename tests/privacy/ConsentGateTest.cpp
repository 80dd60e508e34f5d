/*
 * Checks who is asked for consent once the consent service has started. Each test puts a Service
 * in place, starts a ConsentApi and settles the service's start promise by hand, so the state can
 * be looked at on either side of the answer. The fixture counts completed flows through
 * ZephCenter's event.
 */
#include <gmock/gmock.h>

#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {
namespace {

// Its dialog is never answered.
struct Service : platform::ConsentManagement {
  Promise<Status> start;
  std::string variant;
  bool isShowing = false;

  Promise<Status> Start() override { return start; }
  std::string Variant() override { return variant; }
  Promise<Answer> ShowFirstLayer() override {
    isShowing = true;
    return Promise<Answer>();
  }
  bool IsShowing() override { return isShowing; }
};

class ConsentGateTest : public testing::Test, public Owner {
 protected:
  ConsentGateTest() {
    ZephCenter::OnConsentFlowCompleted().Add({this, [this] { ++_completed; }});
  }

  int _completed = 0;
};

TEST_F(ConsentGateTest, InATestOnlyTheVariantsAreAsked) {
  // Outside a test mustCollect alone decides. In a test "control" isn't asked even where consent
  // must be collected, and hears true at once. An empty attribution means that nothing was told,
  // as the dialog is still open.
  const struct {
    bool isAbTest;
    const char* variant;
    bool mustCollect, isAsked;
    std::vector<bool> attribution;
  } cases[] = {{false, "", true, true, {}},
               {false, "", false, false, {false}},
               {true, "variantA", true, true, {}},
               {true, "variantB", false, false, {false}},
               {true, "control", true, false, {true}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _completed = 0;
    // isShowing isn't reset by hand, so the cases count on a new Service each time.
    auto& service = platform::ConsentManagement::Use<Service>();
    service.variant = each.variant;
    std::vector<bool> attribution;
    ConsentApi consent;
    consent.ConsentEventSub()->SubscribeToAttributionConsentChanged(
        {this, [&](bool isOn) { attribution.push_back(isOn); }});
    consent.StartConsentSdk(each.isAbTest);
    EXPECT_EQ(consent.CmpInitState(), CmpInitializationState::Initializing);
    service.start.Resolve(
        Service::Status{each.mustCollect, {{.templateId = std::string(ConsentApi::AttributionTemplateId)}}});
    EXPECT_EQ(service.isShowing, each.isAsked);
    EXPECT_EQ(attribution, each.attribution);
    EXPECT_EQ(_completed, each.isAsked ? 0 : 1);
  }
}

TEST_F(ConsentGateTest, AServiceThatDoesNotStartCompletesNothing) {
  std::string log;
  Log::SetHandler([&log](LogLevel, std::string_view line) { log += line; });
  // Rejected before the start, so the failure is already there when ConsentApi asks.
  platform::ConsentManagement::Use<Service>().start.Reject(std::make_exception_ptr(std::runtime_error("offline")));
  ConsentApi consent;
  consent.StartConsentSdk(true);
  // The handler holds a reference to the local log and must be gone before log is.
  Log::SetHandler({});
  EXPECT_EQ(consent.CmpInitState(), CmpInitializationState::Failed);
  EXPECT_THAT(log, testing::HasSubstr("AB tests init error: offline"));
  EXPECT_EQ(_completed, 0);
}

}  // namespace
}  // namespace vexmo::privacy
