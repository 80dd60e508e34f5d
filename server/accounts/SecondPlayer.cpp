// `as Ben friends/add userId=@Ada` in a walk: another player's request, through the handler that answers the game's.
#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"

namespace vexmo::server {

namespace {

int64_t AccountFor(Call& call, const std::string& name) {
  if (const auto known = AccountNamed(call, name)) return *known;
  const int64_t made = RegisterNameless(call);
  Rename(call, made, name);
  return made;
}

// "@Name" is that player's id, and what isn't JSON is a text.
Json ValueOf(Call& call, const std::string& word) {
  if (word.starts_with('@')) return AccountFor(call, word.substr(1));
  return Json::accept(word) ? Json::parse(word) : Json(word);
}

Json RequestOf(Call& call, std::span<const std::string> members) {
  Json request = Json::object();
  for (const std::string& member : members) {
    const size_t sign = member.find('=');
    if (sign == member.npos) throw std::invalid_argument(member + " is not NAME=VALUE");
    const Json::json_pointer place("/" + Replace(member.substr(0, sign), ".", "/"));
    request[place] = ValueOf(call, member.substr(sign + 1));
  }
  return request;
}

const Area secondPlayer([](Handlers& handlers) {
  handlers.Steering("as", [&handlers](Call& call, const std::vector<std::string>& words) {
    const Handlers::Handler* handler = words.size() < 2 ? nullptr : handlers.Find(words[1]);
    if (!handler) throw std::invalid_argument("a name and the path of a request are needed");
    call.userId = AccountFor(call, words[0]);
    handler->answer(RequestOf(call, std::span(words).subspan(2)), call);
  });
});

}  // namespace

}  // namespace vexmo::server
