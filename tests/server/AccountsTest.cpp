/*
 * Checks who gets into an account on the server and what may be changed there: registration,
 * passwords, bans, mailed passwords and tokens, and logins through a social network. Requests go
 * out either raw, through players such as _ben and _cleo, or through _users, the game's own
 * account code. Refusals are compared by their text, and an empty text means that the request was
 * accepted. Mails are read back from the server's folder, and expiry is tested by shifting the
 * server's clock. Several tests change rows by SQL to reach states that no request in them would
 * bring about.
 */
#include "account/Requests.h"
#include "connector/Encryption.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "server/core/Tokens.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;

// Raw requests carry a password in this form, while _users takes it as typed. Both must come to
// the same, or an account registered raw couldn't be opened through the game.
std::string Encoded(const std::string& password) { return Encryption::Encode(password, Secrets::Get().passwordSalt); }

class AccountsTest : public Players {
 protected:
  static RequestRegister Registration(const std::string& name, const std::string& email, const std::string& password) {
    RequestRegister request;
    request.user.username = name;
    request.user.email = email;
    request.user.password = password;
    request.user.deviceId = "old phone";
    return request;
  }
  int64_t RegisterAda() { return _ben.Ask(Registration("Ada", "ada@example.org", Encoded("secret"))).userId; }
  static RequestLogin Login(const std::string& name, const std::string& password) {
    RequestLogin request;
    request.user.username = name;
    request.user.password = Encoded(password);
    return request;
  }

  // Takes the greatest path for the newest mail, which holds only while the file names sort in the
  // order of sending. The password or token has to be the last word, with a space before it.
  static std::string LastWordOfMail() {
    const auto mails = Files::List(Folders::Data() / "server/mail");
    const std::string mail = Files::Read(*std::max_element(mails.begin(), mails.end()));
    EXPECT_THAT(mail, testing::StartsWith("To: ada@example.org\n"));
    return Split(Trim(mail), " ").back();
  }
  // Searches the raw bytes of the files, not the tables, so that text still waiting in SQLite's
  // write-ahead log or left in a freed page is found too. The -shm file is skipped because it is
  // only the index to that log and holds no rows.
  static bool IsInDatabase(const std::string& text) {
    const auto files = Files::List(Folders::Data() / "server");
    return std::any_of(files.begin(), files.end(), [&](const auto& file) {
      return !file.string().ends_with("-shm") && Files::Read(file).find(text) != text.npos;
    });
  }
  // Stands in for the network's own answer: the token proves this id for one minute. It is stored
  // as a hash, which is also how the server has to look it up.
  void NetworkKnows(const std::string& id, const std::string& token) {
    Sql("insert into social_tokens values (?, ?, 'Ada L.', ?)", HashOf(token), id, _server.Now() + Minute);
  }
};

TEST_F(AccountsTest, ARegistrationIsRefusedWhenTakenOrUnfit) {
  RegisterAda();
  _ben.Ask(Registration("Øyvind", "", "p"));
  // Names are compared without regard to case or to letters that merely look alike, and invisible
  // characters are refused, though the joiner inside an emoji is allowed. Length isn't counted in
  // bytes: 31 letters are too many, while twelve Japanese characters, 36 bytes in UTF-8, pass. A
  // line break in an address could add a header to a mail. Eve can be tried again and again
  // because a refused registration leaves no account behind.
  for (const auto& [name, email, password, refusal] : std::vector<std::array<std::string, 4>>{
           {"ADA", "", "p", "user already exists"},
           {"", "", "p", "invalid username"},
           {"Ada ", "", "p", "invalid username"},
           {"two\nlines", "", "p", "invalid username"},
           {"guest#10", "", "p", "invalid username"},  // the next guest could never get a name
           {std::string(31, 'a'), "", "p", "invalid username"},
           {"Аda", "", "p", "user already exists"},  // with a Cyrillic A
           {"øyvind", "", "p", "user already exists"},
           {"Eve\u200B", "", "p", "invalid username"},
           {"\u3164\u3164\u3164", "", "p", "invalid username"},
           {"Zoë👩‍🚀", "", "p", ""},
           {"Eve", "ADA@example.org", "p", "email already registered"},
           {"Eve", "eve", "p", "email has an invalid format"},
           {"Eve", "eve@example.org\nSubject: won", "p", "email has an invalid format"},
           {"Eve", "", "", "invalid password"},
           {"なまえなまえなまえなまえ", "", "p", ""}})
    EXPECT_EQ(RefusalOf(_ben, Registration(name, email, password)), refusal) << name << " " << email;
  EXPECT_EQ(RefusalOf(_ben, RequestAutoRegister()), "invalid request");  // no device could log in to it
}

TEST_F(AccountsTest, APasswordOpensItsAccountAndIsNotStored) {
  const int64_t ada = RegisterAda();
  // The same password as Ada's. The two stored values must differ all the same, so that equal
  // passwords can't be told from the table.
  const int64_t eve = _ben.Ask(Registration("Eve", "", Encoded("secret"))).userId;
  EXPECT_EQ(RefusalOf(_ben, Login("Ada", "Secret")), "wrong password");
  const auto account = Await(_users.RequestLogin("ada", "secret"));
  EXPECT_EQ(account.UserId, ada);
  // Shows that the search does find what is stored; without it the two checks below could pass for
  // the wrong reason.
  EXPECT_TRUE(IsInDatabase("ada@example.org"));
  EXPECT_FALSE(IsInDatabase(Encoded("secret")));
  EXPECT_FALSE(IsInDatabase(*account.Session));
  EXPECT_EQ(_server.WithDatabase([&](Database& database) {
    return database.Value<int>("select count(distinct password) from accounts where id in (?, ?)", ada, eve);
  }),
            2);
}

TEST_F(AccountsTest, ABanEndsTheSessionsAndClosesEveryWayIn) {
  const int64_t ada = RegisterAda();
  Await(_users.RequestLogin("Ada", "secret"));
  // The session, the token and the network link are all obtained before the ban, so that each is
  // known to be good and is refused for the ban alone.
  const std::string token = Await(_users.GenerateAccountToken()).token;
  NetworkKnows("fb1", "proof");
  Await(_users.RequestUpdateUser({{"facebookId", "fb1"}, {"facebookAccessToken", "proof"}}));
  Sql("update accounts set is_banned = 1 where id = ?", ada);
  EXPECT_EQ(Refusal(_users.RequestUpdateUsername("Other")), "Player banned");
  EXPECT_EQ(Refusal(_users.ReadUserWithAccountToken(token)), "Player banned");
  EXPECT_EQ(Refusal(_users.RequestLoginFacebook("fb1", "proof", "")), "Player banned");
  EXPECT_EQ(Refusal(_users.RequestLogin("Ada", "secret")), "Player banned");
}

TEST_F(AccountsTest, AnUpdateChangesWhatItNamesOrNothing) {
  RegisterAda();
  PlayAsGuest();
  Await(_users.RequestUpdateUser(
      {{"username", "Eve"}, {"avatarId2", 4}, {"locale", "sv_SE"}, {"password", Encoded("new")}}));
  // A null leaves the member as it was, so the locale is still sv_SE afterwards, as are the name
  // and avatar that this update doesn't mention.
  const auto account = Await(_users.RequestUpdateUser({{"email", "eve@example.org"}, {"locale", nullptr}}));
  EXPECT_EQ(account.Username, "Eve");
  EXPECT_EQ(account.AvatarId2, 4);
  EXPECT_EQ(account.Locale, "sv_SE");
  EXPECT_EQ(account.Email, "eve@example.org");
  EXPECT_EQ(account.Password, Encoded("new"));

  // Each of these must be refused as a whole. The last but one has a free name next to a taken
  // address, and the login as Eve after the loop shows that not even the name was changed.
  for (const auto& [change, refusal] : std::vector<std::pair<Json, std::string>>{
           {{{"payer", true}}, "invalid request"},
           {{{"applicationAvatarUrl", "http://example.org/spy.jpg"}}, "invalid request"},
           {{{"avatarId", Json::array()}}, "invalid request"},
           {{{"sex", std::string(500, 'x')}}, "invalid request"},
           {{{"userNameForTag", "ada"}}, "user already exists"},
           {{{"username", "Other"}, {"email", "ada@example.org"}}, "email already registered"},
           {{{"facebookId", "fb1"}, {"facebookAccessToken", "made up"}}, "invalid access token"}})
    EXPECT_EQ(Refusal(_users.RequestUpdateUser(change)), refusal) << JsonText(change);
  EXPECT_EQ(RefusalOf(_ben, Login("Eve", "new")), "");
}

TEST_F(AccountsTest, AWholeRecordChangesOnlyWhatIsThePlayersToChange) {
  support::Player ada(_game.clock, _server.ApiUrl(), RegisterAda());
  RequestDeviceLogin device;
  device.user.deviceId = "old phone";
  RequestUpdateUser update;
  // Starts from the record that the server itself sent, as a client would that returns it whole.
  // The avatar is the player's to change; payer and inventory are not, and are passed over without
  // a refusal.
  update.user = ada.Ask(device);
  update.user.avatarId = 3;
  update.user.payer = true;
  update.user.inventory->push_back({"crown", 1});
  EXPECT_EQ(RefusalOf(_ben, update), "wrong user");

  const SessionUser after = ada.Ask(update);
  EXPECT_EQ(after.avatarId, 3);
  EXPECT_FALSE(after.payer);
  EXPECT_TRUE(after.inventory->empty());
  // The returned record must not wipe or replace the password either.
  EXPECT_EQ(RefusalOf(_ben, Login("Ada", "secret")), "");
}

TEST_F(AccountsTest, AMailedPasswordReplacesTheOldOneWhenItIsUsedInTime) {
  const int64_t userId = RegisterAda();
  support::Player thief(_game.clock, _server.ApiUrl(), userId);
  RequestResetPassword reset;
  for (const auto& [name, refusal] : {std::pair("nobody", "user_not_found"), {"player7", "user_has_no_email"}}) {
    reset.user.username = name;
    EXPECT_EQ(RefusalOf(_cleo, reset), refusal);
  }
  reset.user.username = "Ada";
  // The answer is an empty user, so asking for a mail tells nothing about the account to somebody
  // who only knows its name.
  EXPECT_EQ(ToText(_cleo.Ask(reset)), ToText(SessionUser()));
  // After 61 minutes the mailed password has run out, and a second mail is needed for the rest of
  // the test.
  _server.ShiftClock(61 * Minute);
  EXPECT_EQ(RefusalOf(_cleo, Login("Ada", LastWordOfMail())), "wrong password");

  _cleo.Ask(reset);
  const std::string password = LastWordOfMail();
  EXPECT_FALSE(IsInDatabase(password) || IsInDatabase(Encoded(password)));
  EXPECT_EQ(RefusalOf(_cleo, Login("player7", password)), "wrong password");
  // Asking for a mail changes nothing yet, as anybody can do that. The old password works until
  // the mailed one is first used, and from then on only the mailed one does.
  EXPECT_EQ(RefusalOf(_cleo, Login("Ada", "secret")), "");
  EXPECT_EQ(Await(_users.RequestLogin("Ada", password)).UserId, userId);
  EXPECT_EQ(RefusalOf(_cleo, Login("Ada", "secret")), "wrong password");
  EXPECT_EQ(RefusalOf(_cleo, Login("Ada", password)), "");
  EXPECT_EQ(RefusalOf(thief, RequestGenerateAccountToken()), "wrong user");
}

TEST_F(AccountsTest, TheGamesMailedPasswordShutsOutWhoeverElseWasIn) {
  support::Player thief(_game.clock, _server.ApiUrl(), RegisterAda());
  thief.queue.DeviceId = "old phone";
  account::RequestVexmoForgotPassword forgot;
  forgot.email = "ada@example.org";
  _cleo.Ask(forgot);
  // The device still opens the account after the mail was sent; it is the login with the mailed
  // password that shuts it out.
  EXPECT_EQ(RefusalOf(thief, account::RequestVexmoLoginByDevice()), "");

  account::RequestVexmoLogin login;
  login.username = "Ada";
  login.password = LastWordOfMail();
  _cleo.queue.DeviceId = "new phone";
  _cleo.Ask(login);
  // That login ends the sessions of others and also unties the old device. With only the first,
  // the old phone could simply log in again by its device id.
  EXPECT_EQ(RefusalOf(thief, RequestGenerateAccountToken()), "wrong user");
  EXPECT_EQ(RefusalOf(thief, account::RequestVexmoLoginByDevice()), "unknown username");
  EXPECT_EQ(_cleo.Ask(account::RequestVexmoGetUsersByDevice()).Users->size(), 1);
}

TEST_F(AccountsTest, AnAddressOpensItsAccountWhoeverIsNamedLikeIt) {
  const int64_t ada = RegisterAda();
  // Ben's name now equals Ada's address, so the login below fits two accounts. The address has to
  // go first: taken as a name it would lead to Ben, whom the mailed password doesn't fit.
  Sql("update accounts set name = 'ada@example.org' where id = ?", Ben);
  account::RequestVexmoForgotPassword forgot;
  forgot.email = "ada@example.org";
  _cleo.Ask(forgot);
  account::RequestVexmoLogin login;
  login.username = forgot.email;
  login.password = LastWordOfMail();
  EXPECT_EQ(_cleo.Ask(login).userId, ada);
}

TEST_F(AccountsTest, NobodyTakesTheNamesThatTheServerGives) {
  account::RequestVexmoUpdateUser rename;
  for (const char* name : {"guest#9", "guеst#9", "removed#8"}) {  // the second with a Cyrillic letter
    rename.username = name;
    EXPECT_EQ(RefusalOf(_ben, rename), "user already exists") << name;
  }
  // Guests are named after their id and ids follow one another, so the next name can be foreseen:
  // after account 12 comes guest#13. A lookalike already in the table must not keep that guest
  // from getting it.
  const int64_t next = _cleo.Ask(account::RequestVexmoAutoregister()).userId + 1;
  Sql("update accounts set name = ? where id = ?", fmt::format("guеst#{}", next), Ben);  // from the time before
  EXPECT_EQ(_cleo.Ask(account::RequestVexmoAutoregister()).username, fmt::format("guest#{}", next));
}

TEST_F(AccountsTest, NoPasswordOpensAGuestsAccount) {
  account::RequestVexmoLogin login;
  // A guest has no password and the login sends none. Two missing passwords must not count as
  // equal.
  login.username = _ben.Ask(account::RequestVexmoAutoregister()).username;
  EXPECT_EQ(RefusalOf(_cleo, login), "wrong password");
}

TEST_F(AccountsTest, ATokenMovesTheAccountToAnotherDeviceOnce) {
  const AccountTokenResponse late = _ben.Ask(RequestGenerateAccountToken());
  // Moves the clock on by exactly the time the token has left, so a token is refused from its
  // expiration on and not only after it.
  _server.ShiftClock(late.expiration - _server.Now());
  EXPECT_EQ(Refusal(_users.ReadUserWithAccountToken(late.token)), "invalid account token");
  const std::string replaced = _ben.Ask(RequestGenerateAccountToken()).token;
  const std::string token = _ben.Ask(RequestGenerateAccountToken()).token;
  EXPECT_FALSE(IsInDatabase(token));

  EXPECT_EQ(Await(_users.RequestLogin(Await(_users.ReadUserWithAccountToken(token)))).UserId, Ben);
  // Refused are the token already used, the one that a later request replaced, the hash in place
  // of the token, and an empty text.
  for (const std::string& refused : {token, replaced, HashOf(token), std::string()})
    EXPECT_EQ(Refusal(_users.ReadUserWithAccountToken(refused)), "invalid account token");
}

TEST_F(AccountsTest, ALostAccountComesBackByMail) {
  const int64_t ada = RegisterAda();
  EXPECT_EQ(Refusal(_users.RecoverUserWithEmailAndAccountToken("eve@example.org")), "user_not_found");
  // Accounts without an address exist, so an empty one must not be matched to any of them.
  EXPECT_EQ(Refusal(_users.RecoverUserWithEmailAndAccountToken("")), "user_not_found");
  Await(_users.RecoverUserWithEmailAndAccountToken("ADA@example.org"));
  EXPECT_EQ(Await(_users.RequestLogin(Await(_users.ReadUserWithAccountToken(LastWordOfMail())))).UserId, ada);

  // After this many requests in a row the newest mail must still open the account.
  for (int mails = 0; mails < 11; ++mails) Await(_users.RecoverUserWithEmailAndAccountToken("ada@example.org"));
  EXPECT_EQ(Await(_users.RequestLogin(Await(_users.ReadUserWithAccountToken(LastWordOfMail())))).UserId, ada);
  Await(_users.RecoverUserWithEmailAndAccountToken("ada@example.org"));
  // A token mailed to the old address dies with the change, or whoever reads that mailbox could
  // still get in.
  Await(_users.RequestUpdateUser({{"email", "ada@example.com"}}));
  EXPECT_EQ(Refusal(_users.ReadUserWithAccountToken(LastWordOfMail())), "invalid account token");
}

TEST_F(AccountsTest, TheSocialNetworkOpensAnAccountOnlyWithProof) {
  NetworkKnows("fb1", "proof");
  NetworkKnows("fb2", "another's");
  const int64_t userId = Await(_users.RequestLoginFacebook("fb1", "proof", "made up")).UserId;
  EXPECT_EQ(_users.FacebookData().Get()->Name, "Ada L.");
  EXPECT_EQ(Await(_users.RequestLoginFacebook("fb1", "proof", "")).UserId, userId);
  EXPECT_FALSE(IsInDatabase("proof"));

  RequestIdentify identify;
  identify.deviceId = "tablet";
  identify.facebookId = "fb1";
  // No proof, an invented one, and one that is genuine but belongs to fb2. The login is refused,
  // while identify answers with an empty list.
  for (const char* token : {"", "guessed", "another's"}) {
    EXPECT_EQ(Refusal(_users.RequestLoginFacebook("fb1", token, "")), "invalid access token");
    identify.facebookBusinessToken = token;
    EXPECT_TRUE(_ben.Ask(identify).users->empty());
  }
  identify.facebookBusinessToken = "proof";
  EXPECT_EQ(_ben.Ask(identify).users->at(0).user.userId, userId);

  RequestUpdateUserDict link;
  // The proof is good here, but fb1 already belongs to another account and must not be moved to
  // Ben's.
  link.user = {{"userId", Ben}, {"facebookId", "fb1"}, {"facebookAccessToken", "proof"}};
  EXPECT_EQ(RefusalOf(_ben, link), "user already exists");
  account::RequestVexmoUpdateUser pose;
  pose.facebookId = "fb2";
  pose.facebookAccessToken = "guessed";
  EXPECT_EQ(RefusalOf(_ben, pose), "invalid access token");
  // Two minutes outlast the one minute that NetworkKnows grants, so even a network account that
  // has logged in before needs a fresh proof.
  _server.ShiftClock(2 * Minute);
  EXPECT_EQ(Refusal(_users.RequestLoginFacebook("fb1", "proof", "")), "invalid access token");

  _users.LoginOrRegister();  // with what the first answer left on the device
  ASSERT_TRUE(_game.LogIn());
  RequestFacebookUsersById withStatistics;
  withStatistics.facebookIds = {"fb1", "fb2"};
  // fb2 is known to the network but tied to no account, so one user comes back for two ids.
  EXPECT_EQ(_ben.Ask(withStatistics).user->size(), 1);
  EXPECT_EQ(Await(_users.RequestReadUsersByFacebookIds({"fb2", "fb1"})).user->at(0).userId, userId);
  // An empty id unties the account from the network, whereas a null would leave it as it is.
  Await(_users.RequestUpdateUser({{"facebookId", ""}}));
  EXPECT_TRUE(Await(_users.RequestReadUsersByFacebookIds({"fb1"})).user->empty());
}

}  // namespace
}  // namespace vexmo::server
