/*
 * Wraps one SQLite connection. Run, Rows and Value each create a Statement, which fetches a
 * prepared statement from the cache, binds the values, is stepped, and is reset by its destructor
 * for the next use. Errors of opening, preparing and stepping end in Fail, which throws.
 * Transaction and WorkLimit are guards that act on the same connection for as long as they live.
 */
#include "server/core/Database.h"

#include <fmt/format.h>
#include <sqlite3.h>
#include <time.h>

#include <stdexcept>
#include <utility>

#include "engine/core/Strings.h"

namespace vexmo::server {

namespace {

constexpr int StepsBetweenLooks = 10'000;  // of SQLite's own machine, some tenths of a millisecond

// Waiting for a turn, for the disk or for a busy machine isn't work.
std::chrono::nanoseconds WorkOfThread() {
  // Processor time is counted per thread, so the start and the later looks of a WorkLimit have to
  // come from the same thread.
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

int CompareInAnyCase(void*, int size, const void* text, int otherSize, const void* other) {
  return CompareIgnoringCase({static_cast<const char*>(text), size_t(size)},
                             {static_cast<const char*>(other), size_t(otherSize)});
}

}  // namespace

// Once the delegated constructor is done, the object counts as constructed. If something below
// throws, the destructor therefore still runs and closes the connection.
Database::Database(const std::filesystem::path& file) : Database() {
  _file = file;
  std::filesystem::create_directories(Folder());
  // Replaces the folder's permissions, which also covers the extra files that SQLite puts beside
  // the database.
  std::filesystem::permissions(Folder(), std::filesystem::perms::owner_all);
  if (sqlite3_open(file.c_str(), &_connection) != SQLITE_OK) Fail("cannot open " + file.string());
  sqlite3_create_collation(_connection, "anycase", SQLITE_UTF8, nullptr, CompareInAnyCase);
  // Waits up to 5000 ms for another connection's lock before a statement fails as busy.
  sqlite3_busy_timeout(_connection, 5000);
  Run("pragma journal_mode = wal");
  // With a write-ahead log, only the full setting syncs at each commit, and a finished transaction
  // has to outlast a power cut.
  Run("pragma synchronous = full");
}

Database::~Database() {
  // Statements go first: sqlite3_close refuses to close a connection that still has some.
  for (const auto& [sql, statement] : _statements) sqlite3_finalize(statement);
  sqlite3_close(_connection);
}

int64_t Database::LastId() const { return sqlite3_last_insert_rowid(_connection); }
int64_t Database::TotalChanges() const { return sqlite3_total_changes(_connection); }

sqlite3_stmt* Database::Prepare(std::string_view sql) {
  // A statement that is still being stepped can't be shared. The second one prepared for it then
  // finds its key taken, is finalized, and the call throws. The SQL text is the key and entries
  // stay until the end, so varying values belong in "?" and not in the text.
  if (const auto known = _statements.find(sql); known != _statements.end() && !sqlite3_stmt_busy(known->second))
    return known->second;
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v2(_connection, sql.data(), int(sql.size()), &statement, nullptr) != SQLITE_OK) Fail(sql);
  if (const auto [known, isNew] = _statements.emplace(sql, statement); !isNew) {
    sqlite3_finalize(statement);
    throw std::logic_error("a statement was started inside itself: " + std::string(sql));
  }
  return statement;
}

void Database::Fail(std::string_view what) const {
  // Reads the connection's latest error, so no other SQLite call may come between the failure and
  // this.
  if (const int error = sqlite3_errcode(_connection); error == SQLITE_NOTADB || error == SQLITE_CORRUPT)
    throw std::runtime_error(fmt::format(
        "{} is damaged: {}. All accounts and their games are in it. Put a copy of the folder {} in its place, if you "
        "have kept one. Without one, move that folder away: everybody then begins anew.",
        _file.string(), sqlite3_errmsg(_connection), Folder().string()));
  throw std::runtime_error(std::string(what) + ": " + sqlite3_errmsg(_connection));
}

Database::WorkLimit::WorkLimit(Database& database, std::chrono::nanoseconds longest)
    : _database(database), _end(WorkOfThread() + longest) {
  // A result other than 0 makes SQLite interrupt the running statement, which Step then reports as
  // a failure. The handler holds a pointer to this object, which therefore mustn't be copied or
  // moved.
  const auto isOver = [](void* limit) { return int(WorkOfThread() > static_cast<WorkLimit*>(limit)->_end); };
  sqlite3_progress_handler(database._connection, StepsBetweenLooks, isOver, this);
}

// A connection has one progress handler, so limits can't be nested: the inner one would replace
// the outer and then remove it.
Database::WorkLimit::~WorkLimit() { sqlite3_progress_handler(_database._connection, 0, nullptr, nullptr); }

Database::Statement::~Statement() {
  // Resetting also ends a query left after its first row, as Value does. Clearing matters because
  // Bind skips an empty optional, which would otherwise keep the value of the previous use.
  sqlite3_reset(_statement);
  sqlite3_clear_bindings(_statement);
}

bool Database::Statement::Step() {
  const int state = sqlite3_step(_statement);
  if (state != SQLITE_ROW && state != SQLITE_DONE) _database.Fail(sqlite3_sql(_statement));
  return state == SQLITE_ROW;
}

void Database::Statement::Bind(int index, std::string_view value) {
  // A null pointer would be stored as NULL, so an empty view without data is bound as "". SQLite
  // makes its own copy, and the caller's text needn't last until Step.
  sqlite3_bind_text64(_statement, index, value.data() ? value.data() : "", value.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}
void Database::Statement::Bind(int index, double value) { sqlite3_bind_double(_statement, index, value); }
void Database::Statement::BindInteger(int index, int64_t value) { sqlite3_bind_int64(_statement, index, value); }

void Database::Statement::CheckCount(int count) const {
  // Without this, a forgotten value would silently be taken as null.
  if (count != sqlite3_bind_parameter_count(_statement))
    throw std::logic_error("wrong number of values for " + std::string(sqlite3_sql(_statement)));
}

std::string Database::Statement::Text(int index) const {
  // The length comes from SQLite, so zero bytes inside a text survive. NULL and empty text both
  // give an empty string.
  const auto* text = static_cast<const char*>(sqlite3_column_blob(_statement, index));
  return text ? std::string(text, sqlite3_column_bytes(_statement, index)) : std::string();
}
double Database::Statement::Real(int index) const { return sqlite3_column_double(_statement, index); }
int64_t Database::Statement::Integer(int index) const { return sqlite3_column_int64(_statement, index); }
// Has to be asked before the value is read, since reading may convert the column and leave its
// type undefined.
bool Database::Statement::IsNull(int index) const { return sqlite3_column_type(_statement, index) == SQLITE_NULL; }

void Transaction::Commit() {
  // If this throws, _isOpen is still true and the destructor rolls back.
  _database.Run("commit");
  _isOpen = false;
}

Transaction::~Transaction() {
  if (!_isOpen) return;
  // The destructor may run while another exception is on its way, and a second one escaping would
  // end the program.
  try {
    _database.Run("rollback");
  } catch (const std::exception&) {  // a failed statement may have ended it
  }
}

}  // namespace vexmo::server
