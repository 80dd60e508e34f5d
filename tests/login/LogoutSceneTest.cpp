/*
 * Logs a guest out by loading the logout scene and checks that the account data and the accepted
 * terms are gone while the frame rate setting stays.
 */
#include <gtest/gtest.h>

#include "engine/data/Preferences.h"
#include "engine/objects/Scenes.h"
#include "tests/account/Phone.h"
#include "tests/support/ServerProcess.h"

namespace vexmo::login {
namespace {

TEST(LogoutSceneTest, LeavesNothingOfThePlayerButTheFrameRate) {
  support::ServerProcess server;
  account::Phone phone(server.ApiUrl());
  // An empty scene under this name gives the logout a place to arrive at.
  Scenes::Add("LoginScene", {{"objects", Json::array()}});
  ASSERT_TRUE(phone.StartAsGuest());
  Preferences::SetInt("FramerateSetting", 30);
  Preferences::SetInt("HasAcceptedTerms", 1);

  Scenes::Load("LogoutScene");
  ASSERT_TRUE(phone.Run([] { return Scenes::IsLoaded("LoginScene"); }));
  EXPECT_TRUE(phone.user.IsLoggedOut());
  EXPECT_FALSE(phone.user.HasLocalUserData());
  EXPECT_FALSE(phone.own.IsSet());
  EXPECT_EQ(Preferences::GetInt("FramerateSetting"), 30);
  EXPECT_FALSE(Preferences::Has("HasAcceptedTerms"));
}

}  // namespace
}  // namespace vexmo::login
