/*
 * Checks what the tracking wrappers hand to the platform's services, and when. The fixture puts
 * recording services in place of the platform's, and the test itself settles the check of whether
 * they are available. A typical test makes calls early, calls Start, lets the services become
 * available and then compares the recorded lines, whose order matters too. The consent tests watch
 * instead whether attribution is offline.
 */
#include <gmock/gmock.h>

#include "account/VexmoUserMethods.h"
#include "backend/settings/CommonMethods.h"
#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "platform/Analytics.h"
#include "platform/Attribution.h"
#include "platform/CrashReporter.h"
#include "platform/OutsideServices.h"
#include "privacy/hub/ZephCenter.h"
#include "tests/support/GameClient.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Start.h"
#include "tracking/wrappers/AnalyticsWrapper.h"
#include "tracking/wrappers/MessagingWrapper.h"

namespace vexmo::tracking {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Lines = std::vector<std::string>;

// The check stays open until a test resolves the promise, so the test decides which calls come too
// early.
struct SlowServices : platform::OutsideServices {
  Promise<std::string> CheckAndFixDependencies() override { return status; }
  Promise<std::string> status;
};

struct NotedAnalytics : platform::Analytics {
  void LogEvent(const std::string& name, const Json& parameters) override {
    // An event without parameters is noted by its name alone, one with them as B{"count":2}.
    heard.push_back(parameters.empty() ? name : name + JsonText(parameters));
  }
  void SetUserId(const std::string& userId) override { heard.push_back("user " + userId); }
  void SetCollection(bool) override {}
  Lines heard;
};

struct NotedCrashes : platform::CrashReporter {
  void Log(const std::string& line) override { heard.push_back(line); }
  void Report(const std::exception_ptr&) override { heard.push_back("report"); }
  void SetKey(const std::string& key, const std::string& value) override { heard.push_back(key + "=" + value); }
  // Counted rather than noted, so that logins don't show up among the lines that tests compare in
  // full.
  void SetUserId(const std::string&) override { ++logins; }
  void SetCollection(bool) override {}
  Lines heard;
  int logins = 0;
};

struct NotedAttribution : platform::Attribution {
  std::string DeviceId() override { return ""; }
  void TrackAdRevenue(const platform::AdRevenue&) override {}
  void RecordPartnerSharing(const platform::PartnerSharing&) override { heard.push_back("sharing"); }
  void RecordMeasurementConsent(bool) override { heard.push_back("consent"); }
  void Start(const platform::AttributionConfig&) override { heard.push_back("start"); }
  void SetOffline(bool value) override { isOffline = value; }
  void AddSessionParameter(const std::string&, const std::string&) override {}
  void TrackEvent(const std::string& token) override { heard.push_back(token); }
  Lines heard;
  bool isOffline = false;
};

// The members come into being in the order of their declaration: the client first, then the
// services that Use puts in place. All are there before a test calls Start, which has to find
// them.
class OutsideServicesTest : public testing::Test {
 protected:
  void BecomeAvailable() { _services.status.Resolve("Available"); }
  static void Frames() {
    for (int frame = 0; frame < 3; ++frame) RunFrame();
  }

  support::GameClient _game{"http://127.0.0.1:1/api/", "Ada", {{"commonMethods", "CommonMethods"}}};
  SlowServices& _services = platform::OutsideServices::Use<SlowServices>();
  NotedAnalytics& _analytics = platform::Analytics::Use<NotedAnalytics>();
  NotedCrashes& _crashes = platform::CrashReporter::Use<NotedCrashes>();
  NotedAttribution& _attribution = platform::Attribution::Use<NotedAttribution>();
};

TEST_F(OutsideServicesTest, HeldCallsAreHandedOverKindByKind) {
  Start();
  AnalyticsWrapper::SetUserId("1");
  // A parameter without a value is left out of its event, so D arrives with "kept" alone. The
  // event "dropped" has nothing but a missing value and doesn't arrive at all.
  AnalyticsWrapper::LogEvent("D", {{"left", std::nullopt}, {"kept", "x"}});
  AnalyticsWrapper::LogEvent("A");
  AnalyticsWrapper::LogEvent("B", "count", 2);
  AnalyticsWrapper::LogEvent("dropped", "text", {});
  // Just the latest user id is handed over. The same holds below for the key "View", which arrives
  // once, as Shop.
  AnalyticsWrapper::SetUserId("2");
  CrashReportModule::SetKey("View", "Home");
  CrashReportModule::LogException(std::runtime_error("broken"));
  CrashReportModule::Log("early");
  CrashReportModule::SetKey("View", "Shop");
  EXPECT_THAT(_analytics.heard, IsEmpty());

  BecomeAvailable();
  CrashReportModule::Log("late");
  // The order isn't that of the calls D, A, B: the user goes first, then the event with a number,
  // then the one without parameters, then the one with a list of them.
  EXPECT_THAT(_analytics.heard, ElementsAre("user 2", R"(B{"count":2})", "A", R"(D{"kept":"x"})"));
  // The held log line comes before the exception although it was logged after it, so that the
  // report has it. "late" goes straight through and is last.
  EXPECT_THAT(_crashes.heard, ElementsAre("early", "report", "View=Shop", "late"));
}

TEST_F(OutsideServicesTest, AFailedCheckStartsNothing) {
  Start();
  // The answer isn't "Available", so even an event logged after it must not reach the service.
  _services.status.Resolve("UnavailableDisabled");
  AnalyticsWrapper::LogEvent("A");
  EXPECT_THAT(_analytics.heard, IsEmpty());
}

TEST_F(OutsideServicesTest, PushesWaitForTheQuestionForPermission) {
  Lines tokens;
  MessagingWrapper::UseSwizzler() = false;
  MessagingWrapper::OnTokenReceived().Add([&](const std::string& token) { tokens.push_back(token); });
  Start();
  BecomeAvailable();
  platform::PushMessaging::Get().TokenReceived("early");
  // A token that came before the question isn't passed on, not even afterwards. Asking twice must
  // not bring the next token twice.
  MessagingWrapper::RequestPermission();
  MessagingWrapper::RequestPermission();
  platform::PushMessaging::Get().TokenReceived("late");
  EXPECT_THAT(tokens, ElementsAre("late"));
}

TEST_F(OutsideServicesTest, ThePlayerIsNamedOnceForEachLogin) {
  auto& user = Assets::Named<account::VexmoUserMethods>("VexmoUserMethods");
  Start();
  Frames();
  // Nobody can be named yet, as the check is still open.
  user.OnLoginSuccess({});
  EXPECT_EQ(_crashes.logins, 0);
  BecomeAvailable();
  // Together with the login before it this counts as one, since there was no logout between them.
  // After the logout below, the next login counts anew.
  user.OnLoginSuccess({});
  EXPECT_EQ(_crashes.logins, 1);
  user.OnLogoutCompleted();
  user.OnLoginSuccess({});
  EXPECT_EQ(_crashes.logins, 2);
}

TEST_F(OutsideServicesTest, MilestonesWaitForTheStartAndComeOnce) {
  // Twenty-one tickets pass the milestones at 7 and 20 while nothing has started. Both are kept
  // and come after "start", in their order.
  for (int count = 0; count < 21; ++count) AttributionEventTracking::TrackTicketSpent();
  AttributionEventTracking::TrackPlayedSoloMode();
  Start();
  BecomeAvailable();
  Frames();
  // Solo mode was already played before the start, so "solo01" must not come a second time.
  AttributionEventTracking::TrackPlayedSoloMode();
  EXPECT_THAT(_attribution.heard, ElementsAre("sharing", "consent", "start", "tick07", "tick20", "solo01"));
  EXPECT_THAT(_analytics.heard, Contains("f_spent_seven_tickets"));
  // The count itself goes on beyond the milestones and is kept in the store.
  EXPECT_EQ(ParseJson(*_game.hub.Persistence().GetRaw("adjust")).at("_ticketsSpent"), 21);
}

TEST_F(OutsideServicesTest, EarlyMilestonesEndWithTheirDay) {
  Start();
  Frames();
  AttributionEventTracking::TrackFirstLaunch();
  // On the seventh day the tenth opening still gives "sess10", while ten games give nothing: the
  // time for their milestones is over.
  _game.clock.Advance(6 * 24 * 3600);
  for (int count = 0; count < 10; ++count) {
    AttributionEventTracking::TrackAppOpen();
    AttributionEventTracking::TrackPlayedAnyGameMode();
  }
  // Seven full days have passed now. Fifteen more openings make twenty-five, and no further
  // milestone comes.
  _game.clock.Advance(24 * 3600);
  for (int count = 0; count < 15; ++count) AttributionEventTracking::TrackAppOpen();
  // "opened" is no milestone of this test, so it is taken out however often it came.
  std::erase(_attribution.heard, "opened");
  EXPECT_THAT(_attribution.heard, ElementsAre("sharing", "consent", "start", "launch", "sess10"));
}

TEST_F(OutsideServicesTest, AttributionStaysOfflineWithoutConsent) {
  Start();
  Instantiate(Templates::Named("ZephCenter"));
  Frames();
  // Consent is asked for according to these settings, and nobody has answered yet, so attribution
  // must be offline at once.
  Assets::Named<backend::SettingsPersistedData>("SettingsData")
      .Set(backend::SettingsData{.Properties = {{"AdsConfig", R"({"CmpEnabled": true})"}}});
  EXPECT_TRUE(_attribution.isOffline);
  // The refusal comes first: it must leave attribution offline, and the consent after it must
  // bring it online.
  for (const bool isGiven : {false, true}) {
    privacy::ZephCenter::Instance()->ConsentApi().ApplyConsent(
        {{.templateId = std::string(privacy::ConsentApi::AttributionTemplateId), .status = isGiven}});
    EXPECT_EQ(_attribution.isOffline, !isGiven);
  }
}

TEST_F(OutsideServicesTest, ARefusalOfAttributionOutlastsTheRunWhereNobodyIsAsked) {
  // Its promises are never resolved, so no answer can come from asking. All it offers is the last
  // answers, with one entry for attribution whose status is left at its default and counts as a
  // refusal.
  struct Refused : platform::ConsentManagement {
    Promise<Status> Start() override { return Promise<Status>(); }
    std::string Variant() override { return ""; }
    Promise<Answer> ShowFirstLayer() override { return Promise<Answer>(); }
    bool IsShowing() override { return false; }
    std::vector<platform::ServiceConsent> LastAnswers() override {
      return {{.templateId = std::string(privacy::ConsentApi::AttributionTemplateId)}};
    }
  };
  Start();
  Frames();
  // The first pass shows that attribution is online without a refusal, so the second proves that
  // the remembered answer makes the difference.
  for (const bool isRefused : {false, true}) {
    if (isRefused) platform::ConsentManagement::Use<Refused>();
    GameObject& centre = Instantiate(Templates::Named("ZephCenter"));
    // Empty settings have no AdsConfig, so consent management isn't enabled and nobody is asked.
    Assets::Named<backend::SettingsPersistedData>("SettingsData").Set(backend::SettingsData());
    EXPECT_EQ(_attribution.isOffline, isRefused);
    // Each pass needs a centre of its own, which reads the answers anew as after a restart; the
    // old one must be gone by then.
    centre.DestroyAtOnce();
  }
}

}  // namespace

}  // namespace vexmo::tracking
