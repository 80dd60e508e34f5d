/*
 * Starts the server on a database with an earlier version's tables, and checks that an old player
 * can go on and that no column is lacking. The fixture makes the tables and one account by hand,
 * then closes the database; only after that does a test start a server on the same folder. One
 * test goes the way of a returning phone, from its device to user, session and stored values. The
 * other compares the old database's columns with those of a new one.
 */
#include "account/Requests.h"
#include "connector/records/Purchases.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;

// As they lie on the disks of those who played an earlier version. Nothing here is ever changed.
constexpr const char* EarlierTables[] = {
    "accepted_terms (user integer primary key, time integer)",
    "accounts (id integer primary key autoincrement, name text unique collate nocase, email text, password text, "
    "is_banned integer default 0)",
    "answers (request text, user integer, answer text, vector text, time integer, primary key (request, user))",
    "blocked_users (user integer, blocked integer, primary key (user, blocked))",
    "chat_members (thread integer, user integer, read integer, primary key (thread, user))",
    "chat_messages (number integer primary key autoincrement, thread integer, sender integer, text text, time integer)",
    "chat_threads (id integer primary key autoincrement, updated integer)",
    "client_properties (key text primary key, value text)",
    "custom_events (user integer, name text, time integer, variables text)",
    "data_copies (user integer primary key, email text, since integer)",
    "data_removals (user integer primary key, email text, since integer)",
    "devices (device text, user integer, primary key (device, user))",
    "followed_users (user integer, followed integer, primary key (user, followed))",
    "friendship_invites (user integer, invited integer, primary key (user, invited))",
    "friendships (user integer, friend integer, since integer, primary key (user, friend))",
    "installations (user integer primary key, inviter integer, time integer)",
    "inventories (user integer, product text, count integer, primary key (user, product))",
    "link_references (user integer primary key, reference text unique)",
    "players (user integer primary key, locale text default '', avatar_code text default '', facebook_id text, rating "
    "integer default 1000)",
    "purchases (user integer, product text, count integer, primary key (user, product))",
    "push_tokens (token text primary key, user integer)",
    "question_answers (revision integer primary key, correct integer, wrong1 integer, wrong2 integer, wrong3 integer)",
    "question_reports (user integer, question text, report text, time integer)",
    "reports (user integer, reported integer, description text, context text, time integer)",
    "sessions (hash text primary key, user integer, since integer)",
    "starting_balances (currency integer primary key, amount integer)",
    "statistics (name text, period integer, start integer, rival integer, user integer, value integer, updates "
    "integer, time integer, metadata text, primary key (name, period, start, rival, user))",
    "taken_offers (user integer, campaign text, count integer, primary key (user, campaign))",
    "user_states (user integer, type integer, namespace text, data text, time integer, primary key (user, type, "
    "namespace))",
    "wallets (user integer, currency integer, amount integer, primary key (user, currency))",
};

class UpdateTest : public testing::Test {
 protected:
  UpdateTest() {
    Clock::Use(&_clock);
    // Closed at the end of this constructor, before a test's server opens the file. The
    // transaction is declared after it and so is destroyed first.
    Database earlier(_folder / "server.db");
    Transaction transaction(earlier);
    for (const std::string table : EarlierTables) earlier.Run("create table " + table);
    // The id 5 ties the rows below together. The email has no @, which matters when it is sent
    // back in the update at the end of the first test.
    earlier.Run("insert into accounts (id, name, email) values (5, 'Ada', 'no address')");
    // Locale, avatar and rating differ from their column defaults, 1100 from 1000 for one, so a
    // row made afresh couldn't pass for this one.
    earlier.Run("insert into players values (5, 'sv_SE', '01020304', null, 1100)");
    earlier.Run("insert into devices values ('phone', 5)");
    earlier.Run("insert into wallets values (5, 1, 750)");
    earlier.Run(R"(insert into user_states values (5, 3, '', '{"stars":9}', 0))");
    // By the table's columns: user 5 with a value of 12, after 12 updates.
    earlier.Run("insert into statistics values ('Games:default', 4, 0, 0, 5, 12, 12, 0, null)");
    transaction.Commit();
  }

  ManualClock _clock{Clock::UtcNow()};
  const std::filesystem::path _folder = Folders::Data() / "server";
};

TEST_F(UpdateTest, WhoPlayedBeforeGoesOnWithTheAccount) {
  const Server server({.folder = _folder});
  // Begins with another id, 6; the account's own must be found through the device.
  support::Player phone(_clock, server.ApiUrl(), 6);
  phone.queue.DeviceId = "phone";
  // The order counts: the device leads to the user id, the login is sent with both, and what
  // follows uses the session that the login gives.
  phone.queue.UserId = phone.Ask(account::RequestVexmoGetUsersByDevice()).Users->at(0).userId;
  const account::VexmoSessionUser ada = phone.Ask(account::RequestVexmoLoginByDevice());
  phone.queue.Session = ada.session;
  EXPECT_EQ(std::tie(ada.username, ada.locale, ada.avatarCode, ada.rating),
            std::tuple("Ada", "sv_SE", "01020304", 1100));
  EXPECT_THAT(ToText(ada.publicUserState), testing::HasSubstr("stars"));

  RequestGetBalance coins;
  coins.currency = "1";
  EXPECT_EQ(phone.Ask(coins).amount, 750);
  RequestGetStatistics read;
  read.entries = {{.timeType = "sticky_local", .aggregation = "all_time"}};
  read.entries[0].statisticNames = std::vector<std::string>{"Games:default"};
  EXPECT_EQ(phone.Ask(read).entries->at(0).result->at(0).entries->at(0).value, 12);

  account::RequestVexmoUpdateUser update;
  update.username = "Ada L";
  update.email = ada.email;  // which wouldn't be taken today
  // An empty refusal means that the update was taken: sent back unchanged, the old email doesn't
  // stand in the way of a new name.
  EXPECT_EQ(RefusalOf(phone, update), "");
}

// A table that is there isn't made again: whoever gives one a new column must add it to the old ones.
TEST_F(UpdateTest, AnOldDatabaseHasAllColumnsOfANewOne) {
  const auto columnsIn = [](const std::filesystem::path& folder) {
    // The server has opened the folder before the columns are read, so tables that it makes or
    // changes at its start are counted. The temporary server lives until the rows are there.
    return Server({.folder = folder}).WithDatabase([](Database& database) {
      return database.Rows<std::string>(
          "select tables.name || '.' || columns.name from sqlite_schema as tables, "
          "pragma_table_info(tables.name) as columns");
    });
  };
  // A superset, so the old database may keep columns that a new one doesn't have, but may lack
  // none.
  EXPECT_THAT(columnsIn(_folder), testing::IsSupersetOf(columnsIn(Folders::Data() / "new")));
}

}  // namespace
}  // namespace vexmo::server
