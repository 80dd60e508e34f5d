/*
 * Works through the due rows of a database table, each job in a transaction of its own. A failure
 * is written down in a second transaction, since the first one leaves nothing behind.
 */
#include "server/core/Jobs.h"

#include <cstdio>

namespace vexmo::server {

namespace {
constexpr int MostFailures = 5;
constexpr int64_t PauseAfterFailure = 60'000;
}  // namespace

Jobs::Jobs(Handlers& handlers, InTransaction inTransaction)
    : _handlers(handlers), _database(handlers._database), _inTransaction(std::move(inTransaction)) {
  handlers.Table(
      "jobs (kind text, subject text, due integer, failures integer default 0, primary key (kind, subject))");
  handlers.Run("create index if not exists jobs_by_time on jobs (due)");
}

void Jobs::Run(int64_t dueBy, const std::string& kindPrefix) {
  // An empty prefix has length 0 and substr then gives an empty text, so every kind matches. The
  // rowid settles the order of jobs with the same time.
  for (const auto& [kind, subject, due] :
       _database.Rows<std::string, std::string, int64_t>("select kind, subject, due from jobs where due <= ?1 and "
                                                         "substr(kind, 1, length(?2)) = ?2 order by due, rowid",
                                                         dueBy, kindPrefix))
    RunOne(kind, subject, due);
}

void Jobs::RunOne(const std::string& kind, const std::string& subject, int64_t due) {
  // An earlier one may have moved or cancelled it.
  if (_database.Value<int64_t>("select due from jobs where kind = ? and subject = ?", kind, subject) != due) return;
  try {
    _inTransaction([&](Call& call) {
      // Cancelled before the work, so that the work can schedule the same kind and subject again.
      call.Cancel(kind, subject);
      // A kind that nobody handles makes at() throw, which counts as a failure like any other.
      _handlers._jobs.at(kind)(call, subject);
    });
  } catch (const std::exception& error) {
    std::fprintf(stderr, "vexmo-server: the job %s for %s: %s\n", kind.c_str(), subject.c_str(), error.what());
    const bool isRefused = dynamic_cast<const connector::ServerError*>(&error);
    _inTransaction([&](Call& call) {
      _database.Run("update jobs set failures = failures + 1, due = ? where kind = ? and subject = ?",
                    call.now + PauseAfterFailure, kind, subject);
      // The count has just been raised, so the fifth failure deletes the job, while a ServerError
      // deletes it at the first.
      _database.Run("delete from jobs where kind = ? and subject = ? and (? or failures >= ?)", kind, subject,
                    isRefused, MostFailures);
    });
  }
}

}  // namespace vexmo::server
