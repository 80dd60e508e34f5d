#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace vexmo::server {

// One file of SQLite's. What a finished transaction wrote is still there after a crash. Failures throw
// std::runtime_error. A "?" in a statement stands for each value:
//   database.Run("update wallets set amount = amount - ? where user = ?", price, userId);
//   for (const auto& [currency, amount] : database.Rows<int, int64_t>("select currency, amount from wallets")) …
// The collation "anycase" takes large and small letters of every script for the same.
class Database {
 public:
  explicit Database(const std::filesystem::path& file);
  ~Database();

  template <class... Values>
  void Run(std::string_view sql, const Values&... values) {
    Statement statement(*this, sql, values...);
    while (statement.Step()) {
    }
  }

  template <class... Columns, class... Values>
  std::vector<std::tuple<Columns...>> Rows(std::string_view sql, const Values&... values) {
    std::vector<std::tuple<Columns...>> rows;
    Statement statement(*this, sql, values...);
    while (statement.Step()) rows.push_back(statement.template Row<Columns...>(std::index_sequence_for<Columns...>()));
    return rows;
  }

  // The first column of the first row.
  template <class Column, class... Values>
  std::optional<Column> Value(std::string_view sql, const Values&... values) {
    Statement statement(*this, sql, values...);
    if (!statement.Step()) return std::nullopt;
    return statement.Column<Column>(0);
  }

  // While it lives, statements fail once this thread has worked for so long.
  class WorkLimit {
   public:
    WorkLimit(Database& database, std::chrono::nanoseconds longest);
    WorkLimit(const WorkLimit&) = delete;
    WorkLimit& operator=(const WorkLimit&) = delete;
    ~WorkLimit();

   private:
    Database& _database;
    std::chrono::nanoseconds _end;
  };

  std::filesystem::path Folder() const { return _file.parent_path(); }
  int64_t LastId() const;        // of the row inserted last
  int64_t TotalChanges() const;  // rows written since the start

 private:
  // A prepared statement with its values, free for the next use at its end.
  class Statement {
   public:
    template <class... Values>
    Statement(Database& database, std::string_view sql, const Values&... values)
        : _database(database), _statement(database.Prepare(sql)) {
      int index = 0;
      (Bind(++index, values), ...);
      CheckCount(index);
    }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;
    ~Statement();

    bool Step();

    template <class T>
    T Column(int index) {
      if constexpr (std::is_same_v<T, std::string>)
        return Text(index);
      else if constexpr (std::is_floating_point_v<T>)
        return T(Real(index));
      else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        return T(Integer(index));
      else  // std::optional
        return IsNull(index) ? T() : T(Column<typename T::value_type>(index));
    }

    template <class... Columns, size_t... Index>
    std::tuple<Columns...> Row(std::index_sequence<Index...>) {
      return {Column<Columns>(Index)...};
    }

   private:
    void Bind(int index, std::string_view value);
    void Bind(int index, const char* value) { Bind(index, std::string_view(value)); }
    void Bind(int index, double value);
    void BindInteger(int index, int64_t value);
    template <class T>
      requires(std::is_integral_v<T> || std::is_enum_v<T>)
    void Bind(int index, T value) {
      BindInteger(index, int64_t(value));
    }
    template <class T>
    void Bind(int index, const std::optional<T>& value) {
      if (value) Bind(index, *value);  // left alone it is null
    }
    void CheckCount(int count) const;

    std::string Text(int index) const;
    double Real(int index) const;
    int64_t Integer(int index) const;
    bool IsNull(int index) const;

    Database& _database;
    sqlite3_stmt* _statement;
  };

  Database() = default;  // from then on a constructor that fails leaves nothing open

  sqlite3_stmt* Prepare(std::string_view sql);
  [[noreturn]] void Fail(std::string_view what) const;

  std::filesystem::path _file;
  sqlite3* _connection = nullptr;
  std::map<std::string, sqlite3_stmt*, std::less<>> _statements;
};

// All or nothing: undone unless it is committed.
class Transaction {
 public:
  explicit Transaction(Database& database) : _database(database) { _database.Run("begin immediate"); }
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
  ~Transaction();

  void Commit();

 private:
  Database& _database;
  bool _isOpen = true;
};

}  // namespace vexmo::server
