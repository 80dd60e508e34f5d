/*
 * Checks the jobs that a server keeps in its database and runs when they fall due, using a small
 * area that writes a row for each job it has done. Most tests move the server's clock by hand and
 * then read the rows back in order; one lets real time pass instead. The last test leaves jobs
 * aside and measures how often the computer-played cast knows an answer.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/data/Folders.h"
#include "server/accounts/Accounts.h"
#include "server/core/Server.h"
#include "server/opponents/Cast.h"

namespace vexmo::server {
namespace {

using namespace std::chrono_literals;

const Area bells([](Handlers& handlers) {
  handlers.Table("rung (subject text)");
  // A server started with this setting adds the column to a table that may already have rows,
  // which then read the default 3.
  if (handlers.Setting("hasLoudness", false)) handlers.Column("rung", "loudness", "integer default 3");
  const auto ring = [](Call& call, const std::string& subject) {
    call.database.Run("insert into rung (subject) values (?)", subject);
    // The row is already inserted at this point, yet the test below does not find it, so a failing
    // job must lose its writes.
    if (subject == "cracked") throw std::runtime_error("it is cracked");
    if (subject == "endless") call.Schedule("test/ring", subject, 0s);
  };
  handlers.Job("test/ring", ring);
  if (handlers.Setting("ringsTwice", false)) handlers.Job("test/ring", ring);
});

ServerOptions Options(const Json& settings = Json::object()) {
  // The folder is the same for each call, so a second server in one test continues with the first
  // one's database.
  return {.folder = Folders::Data() / "server", .settings = settings};
}

void Schedule(Server& server, const std::string& subject, std::chrono::milliseconds after) {
  server.WithCall(0, [&](Call& call) { call.Schedule("test/ring", subject, after); });
}

std::string Rung(Server& server, const std::string& column = "subject") {
  return server.WithDatabase([&](Database& database) {
    return *database.Value<std::string>("select group_concat(" + column + ") from rung");
  });
}

TEST(Jobs, FallDueInOrderAndOnceEvenOverARestart) {
  std::optional<Server> server(std::in_place, Options());
  const int port = server->Port();
  Schedule(*server, "late", 10min);
  Schedule(*server, "moved", 1min);
  Schedule(*server, "early", 5min);
  // Scheduling the same job and subject again moves it instead of adding one: due after an hour
  // and not a minute, it is still missing after 20 minutes.
  Schedule(*server, "moved", 1h);
  server.emplace(Options({{"hasLoudness", true}}));
  EXPECT_EQ(server->Port(), port);

  server->ShiftClock(20 * 60'000);
  server->ShiftClock(0);
  EXPECT_EQ(Rung(*server), "early,late");
  EXPECT_EQ(Rung(*server, "loudness"), "3,3");
  server->Hurry("other/");
  EXPECT_EQ(Rung(*server), "early,late");
  server->Hurry("test/");
  EXPECT_EQ(Rung(*server), "early,late,moved");
}

TEST(Jobs, OneThatFailsOrNeverEndsHoldsUpNoOther) {
  Server server(Options());
  for (const char* subject : {"cracked", "endless", "sound"}) Schedule(server, subject, 0s);
  server.ShiftClock(0);
  // A job that schedules itself anew for at once gets one turn here, not an endless run, so
  // "sound" is reached.
  EXPECT_EQ(Rung(server), "endless,sound");
  server.WithCall(0, [](Call& call) { EXPECT_TRUE(call.IsScheduled("test/ring", "cracked")); });
}

TEST(Jobs, AreDoneUnaskedWhereNobodySteers) {
  ServerOptions options = Options();
  options.isSteered = false;
  Server server(options);
  Schedule(server, "soon", 50ms);
  // Real time has to pass here, at most 500 * 20 ms = 10 seconds.
  for (int tries = 0; tries < 500 && Rung(server).empty(); ++tries) std::this_thread::sleep_for(20ms);
  EXPECT_EQ(Rung(server), "soon");
}

TEST(Jobs, ANameTakenTwiceEndsTheStart) { EXPECT_THROW(Server(Options({{"ringsTwice", true}})), std::logic_error); }

TEST(Cast, AreAccountsWhoKnowMoreOfEasyQuestionsAndWithMoreSkill) {
  Server server(Options());
  server.Seed(1);
  server.WithCall(0, [](Call& call) {
    for (const CastMember& member : Cast(call)) EXPECT_TRUE(UserOf(call, member.userId).publicClientReadWriteState);
    EXPECT_FALSE(CastMemberOf(call, RegisterNameless(call)));
    const auto known = [&](double skill, int percentCorrect) {
      int count = 0;
      for (int i = 0; i < 1000; ++i) count += CastMember{.skill = skill}.Knows(percentCorrect, call.chance);
      return count;
    };
    // With 1000 independent draws at 0.8 the standard deviation is about 13, so a margin of 50 is
    // nearly four of them.
    EXPECT_NEAR(known(0.8, 60), 800, 50);
    EXPECT_NEAR(known(0.6, 20), 200, 50);
  });
}

}  // namespace
}  // namespace vexmo::server
