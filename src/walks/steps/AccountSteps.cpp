/*
 * Teaches the walk to log out, to give the player stars and to check the account and what is
 * stored on the device.
 */
#include "account/LocalPlayer.h"
#include "backend/Vantor.h"
#include "engine/objects/Scenes.h"
#include "shell/rating/AppStore.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using backend::Vantor;

void ExpectStores(const Step& step) {
  // Keys of both stores go into one list, less those that may rightly remain after a logout.
  auto names = Vantor::Instance()->Persistence().Keys();
  std::erase(names, "adjust");  // the device's counters, written again as soon as the login opens
  std::erase_if(names, connector::IPersistence::IsOfPlayer);  // it waits for the next login
  for (std::string& name : Vantor::Instance()->CachePersistence().Keys()) names.push_back(std::move(name));
  // With "filled" any key will do. If there is none, the line below compares "empty" with
  // "filled", and so the step fails.
  if (step.Word(2) == "filled" && !names.empty()) return;
  Expect(names.empty() ? "empty" : fmt::format("{}", fmt::join(names, ", ")), step.Word(2));
}

const Steps registered([](Walk& walk) {
  walk.Teach("logout", [](const Step&) { Scenes::Load("LogoutScene"); });
  walk.Teach("earn", [](const Step& step) {
    // Guards the wording of the step: in "earn 5 stars" the number is word 1 and "stars" is word
    // 2.
    Expect(step.Word(2), "stars");
    account::PublicState().GrantStars(int(step.Number(1)));
    account::PublicState().Save(true);
  });
  walk.Teach("expect stars",
             [](const Step& step) { Expect(std::to_string(account::PublicState().Progress().stars), step.Word(2)); });
  walk.Teach("expect player",
             [](const Step& step) { Expect(account::UserData().GetUsername().value_or(""), step.Word(2)); });
  walk.Teach("expect stores", ExpectStores);
  walk.Teach("store", [](const Step& step) { Assets::Named<shell::AppStore>("AppStore").Address = step.Word(1); });
});

}  // namespace

}  // namespace vexmo::walks
