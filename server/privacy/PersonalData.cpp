/*
 * Gathers or deletes a player's rows by asking SQLite's own schema which tables have a `user`
 * column. Both ways walk that list, each with its own set of exceptions. Tables that name a player
 * in another column, such as `sender` or `friend`, are written out by hand, so a new one of that
 * kind has to be added here.
 */
#include "server/privacy/PersonalData.h"

#include <set>

#include "server/accounts/Accounts.h"

namespace vexmo::server {

namespace {

// Left out of the copy, yet deleted with the rest.
const std::set<std::string> Keys{"sessions", "tokens", "devices", "push_tokens", "answers"};
// The other way round: these are in the copy but stay when a player is erased.
const std::set<std::string> SharedWithOthers{"seats", "chat_members", "clan_members"};  // ids and places alone

std::vector<std::string> TablesWithUsers(Call& call) {
  std::vector<std::string> tables;
  for (const auto& [name] : call.database.Rows<std::string>(
           "select tables.name from sqlite_master as tables, pragma_table_info(tables.name) as columns "
           "where tables.type = 'table' and columns.name = 'user' order by 1"))
    tables.push_back(name);
  return tables;
}

// The names are those of our own tables, never a client's.
Json RowsOf(Call& call, const std::string& table, std::string_view owner, int64_t userId) {
  // Builds the arguments of json_object, a quoted name and a value for each column. Blobs go
  // through hex, because SQLite's JSON functions refuse them.
  std::string members;
  for (const auto& [column] :
       call.database.Rows<std::string>("select name from pragma_table_info(?) where name != 'password'", table))
    members +=
        fmt::format(R"({0}'{1}', iif(typeof("{1}") = 'blob', hex("{1}"), "{1}"))", members.empty() ? "" : ", ", column);
  const std::string query =
      fmt::format("select json_group_array(json_object({})) from {} where {} = ?", members, table, owner);
  // The aggregate gives one row even when nothing matches, then "[]", so there is a value to
  // dereference.
  return ParseJson(*call.database.Value<std::string>(query, userId), table);
}

}  // namespace

Json CollectDataOf(Call& call, int64_t userId) {
  Json data = Json::object();
  data["accounts"] = RowsOf(call, "accounts", "id", userId);
  data["chat_messages"] = RowsOf(call, "chat_messages", "sender", userId);
  for (const std::string& table : TablesWithUsers(call))
    if (!Keys.contains(table))
      if (Json rows = RowsOf(call, table, "user", userId); !rows.empty()) data[table] = std::move(rows);
  return data;
}

void EraseDataOf(Call& call, int64_t userId) {
  for (const std::string& table : TablesWithUsers(call))
    if (!SharedWithOthers.contains(table)) call.database.Run("delete from " + table + " where user = ?", userId);
  // Each entry is a table and the column in which others' rows, or the player's messages, name the
  // player; the loop adds "= ?".
  for (const char* mention :
       {"friendships where friend", "friendship_invites where invited", "followed_users where followed",
        "blocked_users where blocked", "chat_messages where sender", "statistics where rival"})
    call.database.Run(fmt::format("delete from {} = ?", mention), userId);
  call.database.Run("update accounts set email = '', password = null, is_banned = 1 where id = ?", userId);
  GiveName(call, userId, fmt::format("removed#{}", userId));
}

}  // namespace vexmo::server
