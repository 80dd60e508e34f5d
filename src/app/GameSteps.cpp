/*
 * Teaches a walk the steps that belong to this game: steering a local server, acting as the
 * player, and noting the addresses that would be opened. A step is a phrase tied to a handler that
 * reads its further words by position. The expecting steps throw when the game isn't as they say.
 * They look at the game's own assets, stores and the server's folder, so they see what the earlier
 * steps left there.
 */
#include "app/GameSteps.h"

#include "account/VexmoUserMethods.h"
#include "account/state/PersistedState.h"
#include "backend/Vantor.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "login/screens/AppStore.h"
#include "platform/AddressOpener.h"
#include "server/core/Database.h"

namespace vexmo::app {

using backend::Vantor;
using platform::AddressOpener;
using Step = Walk::Step;

namespace {

// Compares text, so numbers are converted before they get here.
void Expect(const std::string& found, const std::string& wanted) {
  if (found != wanted) throw std::runtime_error(fmt::format("it is \"{}\", not \"{}\"", found, wanted));
}

// Takes the last matching mail in the order of the list and returns its last word: one that ends
// in "Your code is 4711" gives "4711". The line break after the address keeps a longer address
// with the same beginning from matching.
std::string LastWordMailedTo(const std::string& address, const std::filesystem::path& folder) {
  std::string last;
  for (const auto& file : Files::List(folder))
    if (std::string mail = Files::Read(file); mail.starts_with("To: " + address + "\n")) last = Trim(mail);
  if (last.empty()) throw std::runtime_error("there is no mail to " + address);
  return last.substr(last.find_last_of(" \n") + 1);
}

// The handlers keep a reference to the server, so it must live for as long as the walk can run
// them.
void TeachServerSteps(Walk& walk, LocalServer& server) {
  const auto folder = Folders::Data() / "server";  // it stays there when the walk goes on with another device
  walk.Teach("server stop", [&server](const Step&) { server.Stop(); });
  // The command itself is two words, so a third is the argument. Without it the server gets "{}".
  walk.Teach("server start",
             [&server](const Step& step) { server.Start(step.words.size() > 2 ? step.Word(2) : "{}"); });
  walk.Teach("server freeze", [&server](const Step&) { server.Freeze(true); });
  walk.Teach("server thaw", [&server](const Step&) { server.Freeze(false); });
  // Just the word "server" is cut off: "server clock 5" reaches Steer as "clock" and "5".
  for (const std::string word : {"clock", "hurry", "seed", "do"})
    walk.Teach("server " + word, [&server](const Step& step) {
      server.Steer({step.words.begin() + 1, step.words.end()});
    });
  walk.Teach("server sql", [folder](const Step& step) { server::Database(folder / "server.db").Run(step.Word(2)); });
  // Asks whether the query gives a value at all, whatever it is.
  walk.Teach("expect row", [folder](const Step& step) {
    if (!server::Database(folder / "server.db").Value<std::string>(step.Word(2)))
      throw std::runtime_error("there is none");
  });
  walk.Teach("type mail",
             [folder](const Step& step) { Input::Typed(LastWordMailedTo(step.Word(2), folder / "mail")); });
}

auto& PublicState() { return Assets::Named<account::VexmoPersistedPublicUserState>("PublicState"); }

// Looks at the keys of both stores together. "filled" passes with at least one key and "empty"
// with none. If "a" and "b" are left, "empty" fails with: it is "a, b", not "empty".
void ExpectStores(const Step& step) {
  auto names = Vantor::Instance()->Persistence().Keys();
  for (std::string& name : Vantor::Instance()->CachePersistence().Keys()) names.push_back(std::move(name));
  if (step.Word(2) == "filled" && !names.empty()) return;
  Expect(names.empty() ? "empty" : fmt::format("{}", fmt::join(names, ", ")), step.Word(2));
}

void TeachPlayerSteps(Walk& walk) {
  walk.Teach("logout", [](const Step&) { Scenes::Load("LogoutScene"); });
  // In "earn 3 stars" the number is word 1 and the unit is word 2, which is checked before
  // anything is granted.
  walk.Teach("earn", [](const Step& step) {
    Expect(step.Word(2), "stars");
    PublicState().GrantStars(int(step.Number(1)));
    PublicState().Save(true);
  });
  walk.Teach("expect stars",
             [](const Step& step) { Expect(std::to_string(PublicState().Progress().stars), step.Word(2)); });
  // A player without a name counts as one with an empty name.
  walk.Teach("expect player", [](const Step& step) {
    Expect(Assets::Named<account::VexmoPersistedUserData>("UserData").GetUsername().value_or(""), step.Word(2));
  });
  walk.Teach("expect stores", ExpectStores);
}

// Notes the address and reports success without opening anything, so a walk stays in the game.
class NotingOpener : public AddressOpener {
 public:
  std::string last;

 protected:
  bool OpenAllowed(const std::string& address) override {
    last = address;
    return true;
  }
};

void TeachAddressSteps(Walk& walk) {
  // "expect opened" casts to NotingOpener and throws if another opener is in use, so this one is
  // put in at every start.
  walk.OnEveryStart([] { AddressOpener::Use<NotingOpener>(); });
  walk.Teach("store", [](const Step& step) { Assets::Named<login::AppStore>("AppStore").Address = step.Word(1); });
  walk.Teach("expect opened",
             [](const Step& step) { Expect(dynamic_cast<NotingOpener&>(AddressOpener::Get()).last, step.Word(2)); });
}

}  // namespace

void TeachGameSteps(Walk& walk, LocalServer* server) {
  // The clock stands still while the queue awaits an answer, so the time a server takes isn't
  // counted. It runs on while the server is frozen. HasInstance is checked before Instance is
  // asked for its queue.
  walk.HoldClockWhile([server] {
    return !(server && server->IsFrozen()) && Vantor::HasInstance() &&
           Vantor::Instance()->QueueExecutor().AwaitsAnswer();
  });
  if (server) TeachServerSteps(walk, *server);
  TeachPlayerSteps(walk);
  TeachAddressSteps(walk);
}

}  // namespace vexmo::app
