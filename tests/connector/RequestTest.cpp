/*
 * Checks the JSON that requests are written as: the common members first, then a request's own,
 * with tracked variables gathered in a list. Whole texts are compared, so the order of members
 * counts.
 */
#include <gmock/gmock.h>

#include "connector/Request.h"
#include "connector/records/CustomEvents.h"

namespace vexmo::connector {
namespace {

// Declares a member under a name the base already has, to see which of the two is written.
struct RequestOwnId : Request<Response> {
  std::string advertisingId = "own";

  [[maybe_unused]] static constexpr APIAttribute Attribute{.uri = "user/device"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("advertisingId", &RequestOwnId::advertisingId)); }
};

TEST(RequestTest, CarriesTheCommonMembersThenItsOwn) {
  RequestRegisterCustomEvent request;
  request.eventName = "GuiShown";
  EXPECT_EQ(ToText(request),
            R"({"userId":0,"applicationId":0,"applicationKey":null,"timestamp":null,"localTimestamp":null,)"
            R"("localTimeZone":null,"version":null,"session":null,"ticket":null,"platform":null,"locale":null,)"
            R"("premium":false,"deviceModel":null,"osVersion":null,"advertisingId":null,"deviceId":null,)"
            R"("clientGeneratedId":null,"attributionProviderId":null,"applicationActivityStatus":null,"tracks":null,)"
            R"("eventName":"GuiShown"})");
}

TEST(RequestTest, ItsOwnMemberTakesThePlaceOfTheCommonOne) {
  EXPECT_EQ(ToJson(RequestOwnId()).at("advertisingId"), "own");
  // Equal sizes show that the member was replaced, not written twice.
  EXPECT_EQ(ToJson(RequestOwnId()).size(), ToJson(Request<Response>()).size());
}

TEST(RequestTest, ATrackStandsOnceAndTheLastSettingIsLast) {
  RequestRegisterCustomEvent request;
  request.TrackVar("a", true).TrackVar("b", 0.5).TrackVar("a", int64_t(9007199254740993)).TrackVar("c", "text");
  // Global variables only fill gaps: b keeps its own 0.5. One whose function throws is still
  // listed, with null.
  request.AddGlobalTrackVar({"b", [] { return "global"; }});
  request.AddGlobalTrackVar({"d", []() -> std::string { throw std::runtime_error("none"); }});
  // Setting a again moved it behind b.
  EXPECT_EQ(JsonText(ToJson(request).at("tracks")),
            R"([{"key":"b","value":"0.5"},{"key":"a","value":"9007199254740993"},{"key":"c","value":"text"},)"
            R"({"key":"d","value":null}])");
  // Unlike TrackVar, Add refuses a key that is already there.
  EXPECT_THROW(TrackVars().Add("a", 1).Add("a", 2), std::invalid_argument);
}

}  // namespace
}  // namespace vexmo::connector
