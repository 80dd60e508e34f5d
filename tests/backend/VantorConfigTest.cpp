#include <gmock/gmock.h>

#include "backend/Utils.h"
#include "backend/VantorConfig.h"
#include "platform/Device.h"

namespace vexmo::backend {
namespace {

TEST(VantorConfigTest, TakesTheAddressOfItsEnvironmentWhereItIsOne) {
  const std::string usual = VantorConfig::Instance().GetServerUrl();
  struct Case {
    Json settings;
    std::string address;
  };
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
  const auto& config = Assets::Make<VantorConfig>("VantorConfig", ParseJson(R"({"environment":"Beta","adConfigs":[
      {"environment":"Beta","platform":"iOS","id":"a"},{"environment":"Staging","platform":"Android","id":"b"},
      {"environment":"Beta","platform":"Android","id":"c"}]})"));
  EXPECT_EQ(config.GetAdConfig()->id, "c");
}

TEST(UtilsTest, ReadsTheParametersOfAnAddress) {
  const auto parameters = GetQueryParameters("https://quiz.example/?a=1&b==2;a=3&c&d=x=y&=&e=%20#f=1");
  EXPECT_THAT(parameters,
              testing::ElementsAre(testing::Pair("a", "1,3"), testing::Pair("b", "2"), testing::Pair("c", ""),
                                   testing::Pair("d", "x=y"), testing::Pair("e", "%20")));
  EXPECT_TRUE(GetQueryParameters("https://quiz.example/").empty());
}

TEST(UtilsTest, AnUnknownTextIsTheSmallestOfAnEnumeration) {
  EXPECT_EQ(ParseEnum<Environment>("Beta"), Environment::Beta);
  EXPECT_EQ(ParseEnum<Environment>("beta"), Environment::Staging);
}

}  // namespace
}  // namespace vexmo::backend
