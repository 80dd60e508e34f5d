/*
 * Keeps sessions and planned jobs as rows in the database, so they are written or undone together
 * with the call's transaction.
 */
#include "server/core/Call.h"

#include "server/core/Tokens.h"

namespace vexmo::server {

// Whoever reads the file of the database finds no session to use.
std::string Call::StartSession(int64_t userId) {
  // The token itself leaves only through the return value; the table gets its hash.
  const std::string session = NewToken();
  database.Run("insert into sessions (hash, user, since) values (?, ?, ?)", HashOf(session), userId, now);
  return session;
}

void Call::Schedule(std::string_view kind, std::string_view subject, std::chrono::milliseconds after) {
  // Stores a point in time, not a delay: 1000 ms asked for at 5000 are due at 6000.
  database.Run("insert or replace into jobs (kind, subject, due) values (?, ?, ?)", kind, subject, now + after.count());
}

void Call::Cancel(std::string_view kind, std::string_view subject) {
  database.Run("delete from jobs where kind = ? and subject = ?", kind, subject);
}

bool Call::IsScheduled(std::string_view kind, std::string_view subject) {
  return database.Value<int>("select 1 from jobs where kind = ? and subject = ?", kind, subject).has_value();
}

}  // namespace vexmo::server
