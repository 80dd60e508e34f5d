/*
 * Tests the configuration and the small helpers that read it: the server address, the user agent,
 * the ads, ids, address parameters and enumerations. Configurations are made as assets from JSON.
 * Helpers that take no configuration as an argument depend on the shared one, so those tests make
 * or change it before they call them.
 */
#include <gmock/gmock.h>

#include "backend/Utils.h"
#include "backend/VantorConfig.h"
#include "platform/Device.h"

namespace vexmo::backend {
namespace {

TEST(VantorConfigTest, TakesTheAddressOfItsEnvironmentWhereItIsOne) {
  // The address without any override is what a case must fall back to when its override is not
  // accepted.
  const std::string usual = VantorConfig::Instance().GetServerUrl();
  struct Case {
    Json settings;
    std::string address;
  };
  // An override counts only for its own environment, and only as a full address that ends with a
  // slash. That is why Staging ignores the beta address, and why the one without the last slash
  // and the one without a scheme are dropped. The general override in the last case needs no
  // environment.
  const Case cases[] = {
      {{{"environment", "Beta"}, {"betaApiUrlOverride", "https://beta.example/api/"}}, "https://beta.example/api/"},
      {{{"environment", "Staging"}, {"betaApiUrlOverride", "https://beta.example/api/"}}, usual},
      {{{"environment", "Beta"}, {"betaApiUrlOverride", "https://beta.example/api"}}, usual},
      {{{"environment", "Beta"}, {"betaApiUrlOverride", "beta/api/"}}, usual},
      {{{"betaApiUrlOverride", "https://beta.example/api/"}, {"apiUrlOverride", "https://any.example/v1/api/"}},
       "https://any.example/v1/api/"},
  };
  int count = 0;
  for (const Case& each : cases)
    EXPECT_EQ(Assets::Make<VantorConfig>("config" + std::to_string(++count), each.settings).GetServerUrl(),
              each.address);
}

TEST(VantorConfigTest, NamesTheGameToTheServer) {
  Assets::Make<VantorConfig>("VantorConfig", {{"applicationName", "Quiz"}});
  EXPECT_EQ(Utils::GetUserAgent(), "Android/Quiz/" + platform::Device::Get().AppVersion());
}

TEST(VantorConfigTest, TakesTheAdsOfItsPlatformAndEnvironment) {
  // Platform and environment must both match: "a" fails on the platform and "b" on the
  // environment, which leaves "c".
  const auto& config = Assets::Make<VantorConfig>("VantorConfig", ParseJson(R"({"environment":"Beta","adConfigs":[
      {"environment":"Beta","platform":"iOS","id":"a"},{"environment":"Staging","platform":"Android","id":"b"},
      {"environment":"Beta","platform":"Android","id":"c"}]})"));
  EXPECT_EQ(config.GetAdConfig()->id, "c");
}

TEST(UtilsTest, OnlyTheUsualStoreHasAnAdvertisingId) {
  // Stands in for the whole device, but only the advertising id matters here. It is read at each
  // call, so the test can change it between two questions.
  struct Phone : platform::Device {
    std::string advertisingId;
    Promise<std::string> AdvertisingId() override { return Promise<std::string>::Resolved(advertisingId); }
    std::string Id() override { return ""; }
    std::string Model() override { return ""; }
    std::string OperatingSystem() override { return ""; }
    std::string Language() override { return ""; }
    std::string Locale() override { return ""; }
    std::string AppVersion() override { return ""; }
    bool IsDebugBuild() override { return false; }
    bool IsOnline() override { return false; }
    int64_t AllocatedMemory() override { return 0; }
  };
  Phone& phone = platform::Device::Use<Phone>();
  phone.advertisingId = "00000000-0000-0000-0000-000000000000";
  EXPECT_EQ(Utils::GetAdvertisingId().Get(), "");
  phone.advertisingId = "a1";
  EXPECT_EQ(Utils::GetAdvertisingId().Get(), "a1");
  // Changes the shared configuration in place. The device still reports "a1", but for this store
  // the id is withheld.
  FromJson(Json{{"androidStore", "Amazon"}}, VantorConfig::Instance());
  EXPECT_EQ(Utils::GetAdvertisingId().Get(), "");
}

TEST(UtilsTest, AnErrorSpoilsAGeneratedId) {
  using enum ClientGeneratedId::State;
  // An error outranks everything else: the last case has a value, yet none is passed on. A null
  // value means Unavailable even when it is marked as generated.
  const std::tuple<const char*, ClientGeneratedId::State, std::optional<std::string>> cases[] = {
      {R"({"generated":true,"value":"a"})", Generated, "a"},
      {R"({"generated":false,"value":"a"})", ReadFromDevice, "a"},
      {R"({"generated":true,"value":null})", Unavailable, std::nullopt},
      {R"({"generated":true,"value":"a","error":"locked"})", Error, std::nullopt}};
  for (const auto& [json, status, value] : cases) {
    const auto told = FromText<ClientGeneratedIdConfig>(json);
    const ClientGeneratedId id(told.Generated, told.Value, told.Error);
    EXPECT_EQ(id.Status, status) << json;
    EXPECT_EQ(id.Value, value) << json;
    // An id without an error has no message at all, whereas the configuration holds an empty text,
    // so the two are compared through value_or.
    EXPECT_EQ(id.ErrorMessage.value_or(""), told.Error) << json;
  }
}

TEST(UtilsTest, ReadsTheParametersOfAnAddress) {
  // Parameters are split at "&" and ";". Repeated names are joined with a comma, so a gives "1,3".
  // Extra equals signs before a value are dropped, as in b, but one inside it stays, as in d. A
  // name without a value gives an empty text, and a part without a name is skipped. Nothing is
  // decoded, and what follows "#" is left out.
  const auto parameters = GetQueryParameters("https://quiz.example/?a=1&b==2;a=3&c&d=x=y&=&e=%20#f=1");
  EXPECT_THAT(parameters,
              testing::ElementsAre(testing::Pair("a", "1,3"), testing::Pair("b", "2"), testing::Pair("c", ""),
                                   testing::Pair("d", "x=y"), testing::Pair("e", "%20")));
  EXPECT_TRUE(GetQueryParameters("https://quiz.example/").empty());
}

TEST(UtilsTest, AnUnknownTextIsTheSmallestOfAnEnumeration) {
  EXPECT_EQ(ParseEnum<Environment>("Beta"), Environment::Beta);
  // The comparison is case-sensitive, so "beta" is unknown and falls back to the smallest value
  // without an error.
  EXPECT_EQ(ParseEnum<Environment>("beta"), Environment::Staging);
}

}  // namespace
}  // namespace vexmo::backend
