/*
 * Checks what a server does with a player's personal data on request: mailing a sealed copy,
 * removing the account after a delay, and ending other sessions when the password changes. Two
 * players ask, the server's clock is shifted until the work is due, and the results are read from
 * the database and from the mail files in the data folder.
 */
#include <gmock/gmock.h>

#include "account/Requests.h"
#include "connector/records/Privacy.h"
#include "connector/records/Settings.h"
#include "engine/data/Cipher.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Hashes.h"
#include "server/core/Server.h"
#include "tests/support/Player.h"

namespace vexmo::server {

namespace {

using namespace connector;
using support::Player;
using testing::HasSubstr;
using testing::Not;

class PersonalData : public testing::Test {
 protected:
  PersonalData() { Clock::Use(&_clock); }

  // The text is placed right after "from", so callers can add joins and conditions to the table
  // name.
  int Count(const std::string& rows) {
    int count = 0;
    _server.WithDatabase([&](Database& database) { count = *database.Value<int>("select count(*) from " + rows); });
    return count;
  }
  static std::string Mail(const char* file) { return Files::Read(Folders::Data() / "server/mail" / file); }

  ManualClock _clock{Clock::UtcNow()};
  Server _server{{.folder = Folders::Data() / "server"}};
  Player _anna{_clock, _server.ApiUrl(), 1}, _ben{_clock, _server.ApiUrl(), 2};
};

TEST_F(PersonalData, TheMailedCopyOpensWithItsPasswordAndHoldsNoKeys) {
  _server.WithDatabase([](Database& database) {
    // Both wallets are planted so that the copy can be shown to hold Anna's 4242 and not Ben's
    // 1313.
    database.Run("insert into wallets values (1, 77, 4242), (2, 77, 1313)");
    database.Run("insert into images (id, user, bytes) values ('face', 1, x'00ff')");
  });
  RequestDataDumpRequest request;
  request.email = "anna@example.org";
  _anna.Ask(request);
  _server.ShiftClock(120'000);
  const std::string password = *_anna.Ask(GetPrivacyRequestStatusRequest()).dataRequestStatus->password;

  EXPECT_THAT(Mail("000001.txt"), AllOf(HasSubstr("To: anna@example.org"), Not(HasSubstr(password))));
  // The file starts with 8 bytes that are skipped here, then 8 bytes of salt, then the encrypted
  // data. The 48 derived bytes are split into a key of 32 and an initial vector of 16.
  const std::string sealed = Mail("000001.bin"), secret = Pbkdf2Sha1(password, sealed.substr(8, 8), 65536, 48);
  EXPECT_THAT(Cipher::Decrypt(sealed.substr(16), secret.substr(0, 32), secret.substr(32)),
              AllOf(HasSubstr("4242"), HasSubstr("00FF"), Not(HasSubstr(": 1313")), Not(HasSubstr("sessions")),
                    Not(HasSubstr("password"))));
}

TEST_F(PersonalData, ARemovalIsCarriedOutAfterTwoWeeksAndEndsThePlayersDuels) {
  RequestDataRemovalRequest request;
  request.email = "ben@example.org";
  _ben.Ask(request);
  _server.WithDatabase([](Database& database) { database.Run("insert into friendships values (1, 2, 0), (2, 1, 0)"); });
  // One day short of the two weeks, Ben must still have his session.
  _server.ShiftClock(13 * 86'400'000LL);
  _server.WithDatabase([](Database& database) {
    database.Run("update accounts set name = 'Ben' where id = 2");
    database.Run("update accounts set name = 'Removed#2' where id = 1");  // somebody took it when that could be done
  });
  _server.Steer({"do", "invite", "Grete", "Ben"});
  EXPECT_EQ(Count("sessions where user = 2"), 1);

  _server.ShiftClock(86'400'000LL + 1000);
  // Counts cannot be negative, so a sum of zero proves that each of the three is zero.
  EXPECT_EQ(Count("sessions where user = 2") + Count("data_removals") + Count("friendships where 2 in (user, friend)"),
            0);
  // Anna holds "Removed#2", and names collide regardless of case, so the removed account has to
  // take a further underscore.
  EXPECT_EQ(Count("accounts where name = 'removed#2_' and password is null"), 1);
  EXPECT_EQ(Count("sessions where user = 1"), 1);
  EXPECT_EQ(Count("rooms join seats on room = id where user = 2 and status = 2"), 1);
  EXPECT_THAT(Mail("000001.txt"), HasSubstr("To: ben@example.org"));
}

TEST_F(PersonalData, ANewPasswordEndsTheOtherSessions) {
  // A second session of Anna's account, which the change made from the first one must end.
  Player otherPhone(_clock, _server.ApiUrl(), 1);
  account::RequestVexmoUpdateUser change;
  change.password = "better";
  _anna.Ask(change);
  EXPECT_NO_THROW(_anna.Ask(RequestSettings()));
  EXPECT_THROW(otherPhone.Ask(GetPrivacyRequestStatusRequest()), ServerError);
}

}  // namespace

}  // namespace vexmo::server
