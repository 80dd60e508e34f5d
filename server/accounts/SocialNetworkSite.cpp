/*
 * Issues the tokens by which players prove who they are, and tells their holders about themselves.
 * network/login turns a key into a lasting id and a fresh token, of which only the hash is stored.
 * network/me takes that token and answers with the holder's id and name, and with the people of
 * the data file as friends. On the way it links friends who belong to the cast to their accounts,
 * so that a later lookup by id finds them.
 */
#include "server/core/Tokens.h"
#include "server/opponents/Cast.h"

// Plays the social network for the desktop's stand-in. A person there is whoever holds a key; the people of
// server/data/socialNetwork.json are everybody's friends.
namespace vexmo::server {

namespace {

constexpr size_t ShortestKey = 32, IdLength = 20;
// 5,184,000,000 milliseconds, which are added to call.now as a plain count, so both must be in the
// same unit.
constexpr std::chrono::milliseconds TokenLife = std::chrono::days(60);

struct Person {
  std::string id, name;
  std::string player;  // of the cast; empty for somebody who doesn't play

  static constexpr auto Fields() {
    return FieldTable(Field("id", &Person::id), Field("name", &Person::name), Field("player", &Person::player));
  }
};

WebAnswer Reply(const Json& json, int status = 200) { return {status, "application/json", JsonText(json)}; }

WebAnswer Refusal(const char* message) {
  return Reply({{"error", {{"message", message}, {"type", "OAuthException"}, {"code", 190}}}}, 400);
}

WebAnswer LogInAtSite(const WebRequest& request, Call& call) {
  const std::string key = request.Value("key"), token = NewToken();
  if (key.size() < ShortestKey) return Refusal("The key is too short");
  // The id is cut from the key's hash, so the same key leads to the same person each time and no
  // key has to be stored.
  const std::string id = HashOf(key).substr(0, IdLength);
  // A new login ends the person's earlier tokens.
  call.database.Run("delete from social_tokens where id = ?", id);
  call.database.Run("insert into social_tokens values (?, ?, 'Alex Example', ?)", HashOf(token), id,
                    call.now + TokenLife.count());
  return Reply({{"accessToken", token}});
}

WebAnswer Profile(const WebRequest& request, Call& call, const std::vector<Person>& people) {
  const auto holders = call.database.Rows<std::string, std::string>(
      "select id, name from social_tokens where hash = ? and expiration > ?", HashOf(request.Value("accessToken")),
      call.now);
  if (holders.empty()) return Refusal("The access token is not valid");
  Json friends = Json::array();
  for (const Person& each : people) {
    friends.push_back({{"id", each.id}, {"name", each.name}});
    // An existing row with the same user or the same id stays as it is, so this can be repeated
    // with each profile.
    if (const auto member = CastMemberNamed(call, each.player))
      call.database.Run("insert or ignore into social_accounts values (?, ?, ?)", *member, each.id, each.name);
  }
  const auto& [id, name] = holders.front();
  return Reply({{"id", id}, {"name", name}, {"friends", {{"data", friends}}}});
}

const Area socialNetworkSite([](Handlers& handlers) {
  handlers.Post("network/login", LogInAtSite);
  // The file is read once, when the handlers are set up, and the closure keeps the people.
  handlers.Post("network/me", [people = handlers.DataFile<std::vector<Person>>("socialNetwork.json")](
                                  const WebRequest& request, Call& call) { return Profile(request, call, people); });
});

}  // namespace
}  // namespace vexmo::server
