/*
 * Checks that a statement which runs past its time limit fails and takes its transaction with it,
 * and that a damaged file is reported by its path.
 */
#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "server/core/Database.h"

namespace vexmo::server {
namespace {

// Has no end of its own: max(i) waits for the last row of a recursion without a stopping
// condition.
constexpr const char* Endless = "with recursive n(i) as (select 1 union all select i + 1 from n) select max(i) from n";

TEST(DatabaseTest, WhatWorksForTooLongFailsAndHoldsUpNothingElse) {
  Database database(Folders::Data() / "a.db");
  database.Run("create table numbers (number integer)");
  {
    Transaction transaction(database);
    const Database::WorkLimit limit(database, std::chrono::milliseconds(20));
    database.Run("insert into numbers values (1)");
    EXPECT_THROW(database.Run(Endless), std::runtime_error);
  }
  // The insert itself had worked, but its transaction was left without a commit.
  EXPECT_EQ(database.Value<int>("select count(*) from numbers"), 0);
}

TEST(DatabaseTest, ADamagedFileIsNamed) {
  const auto file = Folders::Data() / "a.db";
  Files::Write(file, std::string(4096, 'x'));
  std::string message;
  try {
    Database database(file);
  } catch (const std::runtime_error& error) {
    message = error.what();
  }
  EXPECT_THAT(message, testing::StartsWith(file.string() + " is damaged"));
}

}  // namespace
}  // namespace vexmo::server
