/*
 * Teaches walks to open a player's card, a chat, the profile screen or a deep link without tapping
 * through menus. Card and chat let UserOf settle whom they are about, while the profile step takes
 * no name.
 */
#include "account/VexmoUserExtensions.h"
#include "app/walk/Walk.h"
#include "shell/links/DeepLinkingService.h"
#include "social/chat/ChatViewControllerV2.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/profile/ProfilePopup.h"
#include "social/profile/ProfileViewController.h"
#include "ui/system/UISystem.h"

namespace vexmo::app {

namespace {

using account::VexmoUser;

// The player whom the step names in its third word, or else the local one.
VexmoUser UserOf(Walk& walk, const Step& step) {
  // "open card" has two words and means the local player; a third word is what the search looks
  // for.
  if (step.words.size() < 3) return account::VexmoUserExtensions::GetLocalUser();
  const auto search = social::VexmoFriendMethods::Instance().FindUser(step.Word(2));
  // The search answers later, so the walk has to go on until it is settled before the result is
  // read.
  walk.WaitUntil([&] { return !search.IsPending(); });
  return search.Get().value();
}

const Steps registered([](Walk& walk) {
  walk.Teach("open card",
             [&walk](const Step& step) { social::ProfilePopup::Open(social::ProfileViewModel(UserOf(walk, step))); });
  walk.Teach("open chat", [&walk](const Step& step) {
    const auto model = std::make_shared<social::ChatViewModelV2>();
    model->Opponent = UserOf(walk, step);
    ui::UISystem::Instance()->ShowFullScreen<social::ChatViewControllerV2>(model);
  });
  walk.Teach("open profile",
             [](const Step&) { ui::UISystem::Instance()->ShowFullScreen<social::ProfileViewController>(); });
  walk.Teach("open link",
             [](const Step& step) { shell::DeepLinkingService::Instance().InvokeDeepLink(step.Word(2), true); });
});

}  // namespace

}  // namespace vexmo::app
