/*
 * Gives rewards, opens the popups of the economy and checks balance and level. The steps call the
 * game's own managers rather than tap through its views, so the screens shown are real but the way
 * to them is skipped.
 */
#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/daily/DailyRewardPopup.h"
#include "economy/levels/ProgressionManager.h"
#include "economy/rewards/RewardPayer.h"
#include "shell/news/NewsPopup.h"
#include "ui/system/UISystem.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using namespace economy;

// Turns a word of a step into a value of the enumeration, for reward items as well as currencies.
// An unknown name throws, so that a misspelt step fails rather than pays something else.
template <class Enumeration>
Enumeration Named(const std::string& name) {
  const auto found = FromName<Enumeration>(name);
  if (!found) throw std::runtime_error("there is no currency " + name);
  return *found;
}

void OpenDailyReward(const Step&) {
  auto& state = account::PrivateState();
  // The exchange sets the flag and returns its old value, so the state is saved only when it
  // really changed.
  if (!std::exchange(state.UserDataState().wasOnboardedToParty, true)) state.Save(true);
  ui::UISystem::Instance()->ShowPopup<DailyRewardPopup>();
}

void OpenNews(const Step&) {
  const auto config = backend::ClientProperty<shell::NewsPopupConfig>(shell::NewsPopupConfig::key);
  // Shows the first message of the configuration. If there is none, the call of at throws.
  ui::UISystem::Instance()->ShowPopup<shell::NewsPopup>(
      std::make_shared<shell::NewsPopupData>(config.NewsMessages.at(0)));
}

const Steps registered([](Walk& walk) {
  walk.Teach("win", [](const Step& step) {
    RewardPayer::Instance().Pay({.Items = {{Named<PartyRewardItemType>(step.Word(2)), int(step.Number(1))}}});
  });
  walk.Teach("expect balance", [&walk](const Step& step) {
    // The name is looked up once, so a wrong one fails before any waiting. The balance is asked
    // for anew at every call.
    const auto balance = [type = Named<CurrencyType>(step.Word(3))] {
      return std::to_string(*CurrencyManager::Instance()->GetBalance(type, true));
    };
    // A balance may change a little later than the step before, so it gets five seconds. The
    // result isn't needed here: the check below fails with the balance as it then is.
    walk.WaitUntil([&] { return balance() == step.Word(2); }, 5);
    Expect(balance(), step.Word(2));
  });
  walk.Teach("expect level",
             [](const Step& step) { Expect(std::to_string(ProgressionManager::Instance().Level()), step.Word(2)); });
  walk.Teach("open daily-reward", OpenDailyReward);
  walk.Teach("open level-reward", [](const Step&) { ProgressionManager::Instance().DoClaimPopup(); });
  walk.Teach("open news", OpenNews);
});

}  // namespace

}  // namespace vexmo::walks
