/*
 * Tests registering, logging in and out, and updating an account, with a game that has no screens
 * and a server of its own. The usual course is to start a request, run the game until an awaited
 * sign appears, and only then compare. What another device or the server's side would do is staged
 * by SQL or by a shift of the server's clock, unnoticed by the phone. The first test keeps its
 * server while the game changes its data folder; the others share a fixture that holds one server
 * and one phone.
 */
#include <gmock/gmock.h>

#include "account/Start.h"
#include "account/UnaskedLogout.h"
#include "account/UserUpdatedMessage.h"
#include "account/VexmoUserExtensions.h"
#include "backend/settings/CommonMethods.h"
#include "connector/records/Friends.h"
#include "engine/Engine.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/Scenes.h"
#include "server/core/Server.h"
#include "services/bus/Broadcaster.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/Account.h"
#include "services/seams/GameSettings.h"
#include "tests/account/Phone.h"
#include "tests/support/ServerProcess.h"

namespace vexmo::account {
namespace {

using connector::ServerError;
using testing::ElementsAre;

// Ends the game and starts it with the files of another phone.
void ChangePhone() {
  // Read before the folders change, since Folders::Data() names another place afterwards. The path
  // of the other phone is worked out early for the same reason.
  const std::string secrets = Files::Read(Folders::Data() / "secrets.json");
  const auto other = Folders::Data() / "other-phone";
  EndProcess();
  Folders::UseData(other);
  Folders::UseCache(other / "cache");
  // No other file is carried over, so the account and its progress have to come from the server.
  Files::Write(other / "secrets.json", secrets);
}

TEST(AccountTest, ASecondPhoneFindsTheAccountAndItsProgress) {
  support::ServerProcess server;
  int64_t userId = 0;
  {
    // Lives only in this block, so that it is gone before ChangePhone ends the process.
    Phone phone(server.ApiUrl());
    ASSERT_TRUE(phone.StartAsGuest());
    userId = phone.user.GetUserId();
    EXPECT_EQ(phone.user.UserData().GetUsername(), "guest#" + std::to_string(userId));
    phone.open.GrantStars(5);
    phone.open.Save(true);
    ASSERT_TRUE(phone.RunUntilUpdated());
    ASSERT_TRUE(phone.Settle(phone.user.UpdateUser("Ada", "ada@example.org", "secret")));
  }
  ChangePhone();
  Phone phone(server.ApiUrl());
  ASSERT_TRUE(phone.Run([&] { return phone.user.RegistrationRequired; }));  // nobody plays here yet
  // The account is called "Ada": a login does not mind the case of the name. The wrong password
  // comes first, to show that a refused login leaves no user data behind.
  phone.user.LoginWithPassword("ada", "guess");
  ASSERT_TRUE(phone.Run([&] { return !phone.loginError.empty(); }));
  EXPECT_FALSE(phone.user.HasLocalUserData());
  phone.user.LoginWithPassword("ada", "secret");
  ASSERT_TRUE(phone.RunUntilUpdated());
  EXPECT_EQ(phone.user.GetUserId(), userId);
  EXPECT_EQ(phone.open.Progress().stars, 5);
}

// The ground for the tests below: a server in the data folder and a phone that talks to it.
// Refusal turns a failed request into the text that names its reason, and Change writes to the
// database past the phone.
class AccountOnServerTest : public testing::Test {
 protected:
  // An empty scene is enough: the tests only ask whether it has become the active one.
  AccountOnServerTest() { Scenes::Add("LogoutScene", {{"objects", Json::array()}}); }

  // The server's refusal of a request.
  template <class T>
  std::string Refusal(const Promise<T>& promise) {
    // Settle runs the game until the promise is decided and is false for a refusal, which Get then
    // throws. The detailed key goes before the message; if Get throws nothing, the result is an
    // empty text.
    EXPECT_FALSE(_phone.Settle(promise));
    try {
      promise.Get();
    } catch (const ServerErrorException& error) {
      return error.Error.ServerDetailedKey.empty() ? error.Error.ServerMessage : error.Error.ServerDetailedKey;
    }
    return "";
  }
  void Change(const std::string& sql) {
    _server.WithDatabase([&](server::Database& database) { database.Run(sql); });
  }

  // Must stay before the phone: members are made in the order of their declaration, and the phone
  // needs the server's address. They go in reverse, so the server also outlives the phone.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  Phone _phone{_server.ApiUrl()};
};

TEST_F(AccountOnServerTest, WhoListensLateStillHearsThatThereIsNoAccount) {
  ASSERT_TRUE(_phone.Run([&] { return _phone.user.RegistrationRequired; }));
  int notices = 0;
  // The event is over when these two are added, and the game does not run again before the count
  // is compared. So the notice is given within the call itself, and one time for both together.
  _phone.user.AddOnRegistrationRequired([&] { ++notices; });
  _phone.user.AddOnRegistrationRequired([&] { ++notices; });
  EXPECT_EQ(notices, 1);
}

TEST_F(AccountOnServerTest, NamesAndAddressesBelongToOnePlayer) {
  std::vector<std::string> created;
  _phone.user.OnUserCreated.Add([&](const VexmoSessionUser& user) { created.push_back(*user.username); });
  std::string taken;
  _phone.user.OnCreateUserFailed.Add([&](const std::exception& error) {
    const auto& failure = dynamic_cast<const ServerErrorException&>(error);
    // Ends in a blank when the mail is empty, hence the blank at the end of the expected text.
    taken = failure.Error.ServerDetailedKey + " " + *failure.Name + " " + *failure.Mail;
  });
  _phone.user.CreateUser("Ada", "secret", "ada@example.org");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  _phone.user.CreateUser("ADA", "other", "");
  ASSERT_TRUE(_phone.Run([&] { return !taken.empty(); }));
  EXPECT_EQ(taken, "NAME_TAKEN_MESS ADA ");
  EXPECT_THAT(created, ElementsAre("Ada"));

  ASSERT_TRUE(_phone.LogOut());
  // Makes a second account, a guest, which then asks for what belongs to the first.
  _phone.user.RequestAutoRegister(true);
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_EQ(Refusal(_phone.user.UpdateUser("Ada", "", "")), "NAME_TAKEN_MESS");
  // A name in the form of a guest's is refused with the same key as one that is taken.
  EXPECT_EQ(Refusal(_phone.user.UpdateUser("Guest#7", "", "")), "NAME_TAKEN_MESS");
  // Differs from Ada's address only in its capital letter and still counts as the same.
  EXPECT_EQ(Refusal(_phone.user.UpdateUser("", "Ada@example.org", "")), "EMAIL_TAKEN_MESS");
  EXPECT_EQ(Refusal(_phone.user.ForgotPassword("nobody@example.org")), ServerError::UserNotFound);
}

TEST_F(AccountOnServerTest, APasswordBringsBackWhatThePlayerOwns) {
  _phone.user.CreateUser("Ada", "secret", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // Written past the phone, which has to learn of the hats from the server at its next login.
  Change(fmt::format("insert into inventories values ({}, 'hat', 2)", _phone.user.GetUserId()));
  ASSERT_TRUE(_phone.LogOut());
  _phone.user.LoginWithPassword("Ada", "secret");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  const auto owned = _phone.user.InventoryData().GetItems();
  ASSERT_EQ(owned.size(), 1);
  EXPECT_EQ(owned[0].Name, "hat");
  EXPECT_EQ(owned[0].Quantity, 2);
}

TEST_F(AccountOnServerTest, AMailedPasswordTellsNothingAndDoesNotLast) {
  _phone.user.CreateUser("Ada", "secret", "ada@example.org");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // Asks for a new password and cuts it out of the newest mail in the list, as the text after the
  // last blank. The answer to the request must not give away which name belongs to the address.
  const auto askForMail = [&] {
    const auto answer = _phone.user.ForgotPassword("ada@example.org");
    EXPECT_TRUE(_phone.Settle(answer));
    EXPECT_NE(answer.Get().username, "Ada");
    const std::string mail = Files::Read(Files::List(Folders::Data() / "server" / "mail").back());
    return std::string(Trim(mail.substr(mail.rfind(' '))));
  };
  bool isIn = false;
  _phone.user.OnLoginSuccess.Add([&](const backend::LoginResult&) { isIn = true; });
  // Tries a password and tells whether it opened the account. Both signs are cleared first, or the
  // outcome of an earlier try would end the wait at once.
  const auto opens = [&](const std::string& password) {
    isIn = false;
    _phone.loginError.clear();
    _phone.user.LoginWithPassword("Ada", password);
    EXPECT_TRUE(_phone.Run([&] { return isIn || !_phone.loginError.empty(); }));
    return isIn;
  };

  const std::string late = askForMail();
  // The server may not keep the mailed password in readable form in any of the files listed here.
  for (const auto& file : Files::List(Folders::Data() / "server"))
    EXPECT_EQ(Files::Read(file).find(late), std::string::npos) << file;
  // In milliseconds: 25 hours are 90,000,000. After that time the mailed password must have run
  // out.
  _server.ShiftClock(int64_t(25) * 3600 * 1000);
  EXPECT_FALSE(opens(late));

  const std::string overtaken = askForMail();
  // The player sets a password of their own after the mail was sent, which makes the mailed one
  // worthless.
  ASSERT_TRUE(_phone.Settle(_phone.user.UpdateUser("", "", "another")));
  EXPECT_FALSE(opens(overtaken));

  const std::string used = askForMail();
  EXPECT_TRUE(opens(used));
  // Takes away the tokens, so that the second login cannot lean on the one that the first login
  // used.
  Change("delete from tokens");
  EXPECT_TRUE(opens(used)) << "it is the account's own now";
}

TEST_F(AccountOnServerTest, ALogoutLeavesNothingToTheNextPlayer) {
  ASSERT_TRUE(_phone.StartAsGuest());
  _phone.open.GrantStar();
  _phone.open.Save(true);
  ASSERT_TRUE(_phone.RunUntilUpdated());
  const int64_t first = _phone.user.GetUserId();

  ASSERT_TRUE(_phone.LogOut());
  // What a logout leaves in the store must be of the kind that is kept for a player; any other key
  // fails the test.
  EXPECT_THAT(_phone.game.hub.Persistence().Keys(), testing::Each(testing::Truly([](const std::string& name) {
                return connector::IPersistence::IsOfPlayer(name);  // for their own next login
              })));
  EXPECT_THAT(Files::List(Folders::Cache() / "Staging" / "vantor-cache"), testing::IsEmpty());
  EXPECT_FALSE(_phone.user.HasLocalUserData());

  std::vector<int64_t> offered;
  // The phone has no user data any more, yet the account it had is offered again. The list is
  // gathered here and compared below with the first player's id.
  _phone.user.ShowAccountPicker.Add([&](const std::vector<connector::SessionUser>& users) {
    for (const auto& user : users) offered.push_back(user.userId);
  });
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([&] { return !offered.empty(); }));
  EXPECT_THAT(offered, ElementsAre(first));
  // Passes over the offered account and makes a new one, which must start without the star of the
  // first.
  _phone.user.RequestAutoRegister(true);
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_NE(_phone.user.GetUserId(), first);
  EXPECT_EQ(_phone.open.Progress().stars, 0);
}

TEST_F(AccountOnServerTest, WhoHasNoFaceGetsTheOneOfTheForm) {
  // Stands in for the form: it leaves the chosen face where the login looks for it.
  const auto choose = [](const char* face) {
    VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() = {{{.tID = "Face", .iID = face}}};
  };
  // Both value() and at(0) throw when something is missing, so a player without a face fails the
  // test with an error.
  const auto worn = [this] { return _phone.open.CosmeticsPublicData().AvatarData.value().Components.at(0).iID; };
  choose("Face_Round");
  _phone.user.CreateUser("Ada", "secret", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_EQ(worn(), "Face_Round");
  // Gives the face time to reach the server, for the logout is not meant to overtake it here.
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  ASSERT_TRUE(_phone.LogOut());
  // Ada has a face already, so this choice must not replace the round one.
  choose("Face_Long");
  _phone.user.LoginWithPassword("Ada", "secret");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_EQ(worn(), "Face_Round");
  ASSERT_TRUE(_phone.LogOut());

  // No face is chosen before Ben's account is made. The one chosen before his next login is then
  // taken, unlike Ada's second choice.
  _phone.user.CreateUser("Ben", "secret", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  ASSERT_TRUE(_phone.LogOut());
  choose("Face_Long");  // and another device was the first to get into the game
  _phone.user.LoginWithPassword("Ben", "secret");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_EQ(worn(), "Face_Long");
}

TEST_F(AccountOnServerTest, WhatALogoutOvertookWaitsForThePlayer) {
  _phone.user.CreateUser("Ada", "secret", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  _phone.own.Settings().sfxEnabled = false;
  // The test does not wait for this save to reach the server; the logout follows at once and
  // overtakes it.
  _phone.own.Save(true);
  ASSERT_TRUE(_phone.LogOut());

  _phone.user.RequestAutoRegister(true);
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // The guest in between must not inherit Ada's setting; it comes back with her own login below.
  EXPECT_TRUE(_phone.own.Settings().sfxEnabled);
  ASSERT_TRUE(_phone.LogOut());

  _phone.user.LoginWithPassword("Ada", "secret");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  EXPECT_FALSE(_phone.own.Settings().sfxEnabled);
}

TEST_F(AccountOnServerTest, WhoFollowsABannedPlayerKeepsTheOwnProgress) {
  // Gives the player stars and a tier of the same number, saves both documents as often as asked
  // and waits until they are synchronised. The count of saves is chosen apart from the values, so
  // that a document can be saved often and still hold little.
  const auto collect = [this](int stars, int saves) {
    _phone.open.GrantStars(stars);
    _phone.own.DailyQuizProgress().tier = stars;
    for (int i = 0; i < saves; ++i) {
      _phone.own.Save(false);
      _phone.open.Save(false);
    }
    _phone.states.UpdateServerIfLocalChanged();
    return _phone.RunUntilSynchronised();
  };
  _phone.user.CreateUser("Ada", "secret", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  ASSERT_TRUE(collect(40, 1));
  ASSERT_TRUE(_phone.LogOut());
  _phone.user.RequestAutoRegister(true);
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // The guest saves ten times and has 2 stars, while Ada saved once and has 40. Were the guest's
  // documents taken for hers, their many saves could make them look like the newer ones.
  ASSERT_TRUE(collect(2, 10));

  // Bans the guest alone. The test calls no logout before Ada's login, so the guest's documents
  // are still at hand when she comes in.
  Change("update accounts set is_banned = 1 where name <> 'Ada'");
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([&] { return !_phone.loginError.empty(); }));
  _phone.user.LoginWithPassword("Ada", "secret");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  ASSERT_TRUE(_phone.RunUntilSynchronised());
  EXPECT_EQ(_phone.open.Progress().stars, 40);
  EXPECT_EQ(_phone.own.DailyQuizProgress().tier, 40);
}

TEST_F(AccountOnServerTest, StoredAnswersAreNotForWhoFollowsWithoutALogout) {
  using Friends = connector::CacheableFriendshipList;
  connector::CorvelCache& answers = _phone.game.hub.CorvelCache();
  const std::string id = Friends().CacheIdentifier();
  ASSERT_TRUE(_phone.StartAsGuest());
  // An empty list is enough, since the test only asks whether the entry is still there.
  answers.PutCacheEntry(std::make_shared<Friends>());
  const int64_t guest = _phone.user.GetUserId();
  int64_t player = 0;
  _phone.user.OnLoginSuccess.Add([&](const backend::LoginResult& result) { player = result.UserId; });
  _phone.user.LoginOrRegister();
  // The same guest logs in again, and the stored answer stays. Only when another player follows,
  // below, must it be gone.
  ASSERT_TRUE(_phone.Run([&] { return player == guest; }));
  EXPECT_TRUE(answers.GetCacheEntry<Friends>(id));
  _phone.user.CreateUser("Ada", "secret", "");
  ASSERT_TRUE(_phone.Run([&] { return player != guest; }));
  EXPECT_FALSE(answers.GetCacheEntry<Friends>(id));
}

TEST_F(AccountOnServerTest, TheOneAccountOfADeviceLogsInUnlessItsLanguageIsClosed) {
  ASSERT_TRUE(_phone.StartAsGuest());
  std::string outcome;
  _phone.user.ShowAccountPicker.Add([&](const auto&) { outcome = "picker"; });
  _phone.user.OnLoginSuccess.Add([&](const backend::LoginResult&) { outcome = "login"; });
  // The phone's own copy says "ms_MY" in both rounds and only the server's locale differs, so the
  // outcome shows that the server's counts: "ms_MY" there leads to the picker, "sv_SE" to a login.
  for (const auto& [onServer, expected] : {std::pair{"ms_MY", "picker"}, {"sv_SE", "login"}}) {
    Change(fmt::format("update players set locale = '{}'", onServer));
    _phone.user.UserData().SetLocale("ms_MY");
    // Clears what the round before left, or the wait below would end before this login has an
    // outcome.
    outcome.clear();
    _phone.user.LoginOrRegister();
    ASSERT_TRUE(_phone.Run([&] { return !outcome.empty(); }));
    EXPECT_EQ(outcome, expected);
  }
  EXPECT_EQ(services::VXLanguageHelper::GetCurrentLocale(), "sv_SE");
}

TEST_F(AccountOnServerTest, AnAccountThatTheServerDoesNotKnowIsForgotten) {
  ASSERT_TRUE(_phone.StartAsGuest());
  // Takes away the listener for login errors, as if no login screen were open. The failed login
  // then has to lead to the logout scene by itself.
  _phone.screens.EndLife();
  Change("delete from devices");
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([] { return Scenes::Active() == "LogoutScene"; }));
  EXPECT_FALSE(_phone.user.HasLocalUserData());
  // Taking the reason shows that the player can be told why the account was left.
  EXPECT_EQ(TakeUnaskedLogout(), UnaskedLogout::EndedElsewhere);
}

TEST_F(AccountOnServerTest, AnUpdateIsStoredAndToldOnlyWhenTheServerTakesIt) {
  ASSERT_TRUE(_phone.StartAsGuest());
  const std::string session = _phone.user.GetSession();
  std::vector<std::string> told;
  // This event and the message on the bus write to one list, which therefore shows their order as
  // well: the event first, then the bus. The refused "guest#0" must add nothing to it.
  _phone.user.OnUserUpdated.Add([&](const VexmoUserData& data) { told.push_back("event " + *data.Username); });
  services::Broadcaster::Subscribe<UserUpdatedMessage>().Do(
      {&_phone, [&](const UserUpdatedMessage& message) { told.push_back("bus " + *message.UserData->Username); }});
  EXPECT_EQ(Refusal(_phone.user.UpdateUser("guest#0", "", "")), "NAME_TAKEN_MESS");
  EXPECT_TRUE(VexmoUserExtensions::IsGuest());
  ASSERT_TRUE(_phone.Settle(_phone.user.UpdateUser("Ada", "", "secret")));
  EXPECT_FALSE(VexmoUserExtensions::IsGuest());
  EXPECT_THAT(told, ElementsAre("event Ada", "bus Ada"));
  // Neither the new name nor the new password may cost the player the running session.
  EXPECT_EQ(_phone.user.GetSession(), session);
}

TEST_F(AccountOnServerTest, AnUpdateKeepsWhatAnotherDeviceHasChanged) {
  _phone.user.CreateUser("Ada", "secret", "old@example.org");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  Change("update accounts set email = 'new@example.org' where name = 'Ada'");
  // The old address goes along as a form would send it, though only the name is new. It must not
  // undo the address that another device has set meanwhile.
  ASSERT_TRUE(_phone.Settle(_phone.user.UpdateUser("Eve", "old@example.org", "")));
  EXPECT_EQ(_phone.user.UserData().GetUsername(), "Eve");
  EXPECT_EQ(_phone.user.UserData().GetEmail(), "new@example.org");
  Change("update accounts set name = 'Eva' where name = 'Eve'");
  // Without new values the update changes nothing on the server and brings back what is there now.
  ASSERT_TRUE(_phone.Settle(_phone.user.UpdateUser()));
  EXPECT_EQ(_phone.user.UserData().GetUsername(), "Eva");
}

TEST_F(AccountOnServerTest, APasswordThatOpensTheAccountOutlastsAnOlderOneThatStillWaits) {
  _phone.user.CreateUser("Ada", "old", "");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // Not waited for, so that the logout overtakes it and the new name and password are still
  // waiting.
  _phone.user.UpdateUser("Eve", "", "unsent");
  ASSERT_TRUE(_phone.LogOut());
  _phone.user.LoginWithPassword("Ada", "old");
  ASSERT_TRUE(_phone.RunUntilUpdated());
  // The waiting name has been sent after all. The waiting password has not: the last login here
  // still succeeds with "old", which had opened the account in the meantime.
  EXPECT_EQ(_phone.user.UserData().GetUsername(), "Eve");
  ASSERT_TRUE(_phone.LogOut());
  _phone.user.LoginWithPassword("Eve", "old");
  EXPECT_TRUE(_phone.RunUntilUpdated());
}

TEST_F(AccountOnServerTest, ASilentLoginLeavesTheAccountOnlyForAReasonThatConcernsIt) {
  ASSERT_TRUE(_phone.StartAsGuest());
  _phone.screens.EndLife();
  int tries = 0;
  _phone.user.OnLoginStarted.Add([&] { ++tries; });

  // Makes the server fail over a table it cannot find, which says nothing against this account.
  // The phone must go on trying; the third start of a login proves that it does.
  Change("alter table devices rename to lost_devices");
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([&] { return tries == 3; }));
  Change("alter table lost_devices rename to devices");
  bool isIn = false;
  _phone.user.OnLoginSuccess.Add([&](const backend::LoginResult&) { isIn = true; });
  ASSERT_TRUE(_phone.Run([&] { return isIn; }));
  EXPECT_NE(Scenes::Active(), "LogoutScene");

  // A ban does concern the account, so now the silent login has to give it up.
  Change("update accounts set is_banned = 1");
  _phone.user.LoginOrRegister();
  ASSERT_TRUE(_phone.Run([] { return Scenes::Active() == "LogoutScene"; }));
}

TEST_F(AccountOnServerTest, TheServicesHearOfALoginAfterTheHub) {
  account::Start();
  auto& account = *services::Seam<services::Account>::Get();
  std::vector<bool> logins;
  // Notes the state of the hub at the very moment of the event. A single true means that the hub
  // was logged in before the services heard of it, and that they heard once.
  account.OnLoginSuccess().Add([&] { logins.push_back(_phone.game.hub.IsLoggedIn()); });
  ASSERT_TRUE(_phone.StartAsGuest());
  EXPECT_THAT(logins, ElementsAre(true));
  EXPECT_EQ(account.GetLocale(), services::VXLanguageHelper::GetCurrentLocale());

  auto& settings = *services::Seam<services::GameSettings>::Get();
  EXPECT_TRUE(settings.IsSfxEnabled());
  _phone.own.Settings().sfxEnabled = false;
  _phone.own.Save(false);
  EXPECT_FALSE(settings.IsSfxEnabled());
}

TEST_F(AccountOnServerTest, OldStatisticsAreMigratedOnce) {
  ASSERT_TRUE(_phone.StartAsGuest());
  EXPECT_EQ(_phone.own.UserDataState().lastMigrationAttempt, UserDataState::MigrationDone);
  auto& common = Assets::Named<backend::CommonMethods>("CommonMethods");
  // Puts back the time of the last attempt, asks for the settings, and returns what the document
  // says afterwards.
  const auto tryWith = [&](int64_t lastAttempt) {
    _phone.own.UserDataState().lastMigrationAttempt = lastAttempt;
    _phone.own.Save(false);
    EXPECT_TRUE(_phone.Settle(common.RequestGetSettings()));
    return _phone.own.UserDataState().lastMigrationAttempt;
  };
  // An attempt of 23 hours ago is left alone, while one of 25 hours ago is followed by a new one.
  // The waiting time thus lies somewhere between the two.
  const int64_t recently = Clock::UtcNow().AddHours(-23).Packed();
  EXPECT_EQ(tryWith(recently), recently);
  EXPECT_GT(tryWith(Clock::UtcNow().AddHours(-25).Packed()), recently);
  ASSERT_TRUE(
      _phone.Run([&] { return _phone.own.UserDataState().lastMigrationAttempt == UserDataState::MigrationDone; }));
}

}  // namespace
}  // namespace vexmo::account
