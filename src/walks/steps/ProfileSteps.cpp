/*
 * Opens the social screens for the local player or a named one, and checks faces, switches and
 * shared text. The opening steps build the view models themselves and show the views without any
 * taps. The checks read the components on the screen or the clipboard, and throw with what they
 * found.
 */
#include "account/VexmoUserExtensions.h"
#include "platform/Clipboard.h"
#include "shell/links/DeepLinkingService.h"
#include "social/avatar/UserAvatar.h"
#include "social/chat/ChatViewControllerV2.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/profile/ProfilePopup.h"
#include "social/profile/ProfileViewController.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/toggles/ToggleComponent.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using account::VexmoUser;

// The player whom the step names in its third word, or else the local one.
VexmoUser UserOf(Walk& walk, const Step& step) {
  // "open card" alone has two words and means the local player. With a third word that player is
  // searched for by name.
  if (step.words.size() < 3) return account::VexmoUserExtensions::GetLocalUser();
  const auto search = social::VexmoFriendMethods::Instance().FindUser(step.Word(2));
  // The search is answered later, so its result is read after the wait.
  walk.WaitUntil([&] { return !search.IsPending(); });
  return search.Get().value();
}

void ExpectFace(const Step& step) {
  const GameObject* object = Target::At(step, 2).Find();
  // A missing object and an object without an avatar both end as null and share one message.
  const auto* face = object ? object->GetComponent<social::UserAvatar>() : nullptr;
  if (!face) throw std::runtime_error(step.Word(2) + " is no face on the screen");
  const auto worn = face->GetCurrentAvatarData();
  // One matching item is enough: the avatar may wear others besides.
  if (std::ranges::none_of(worn.Components, [&](const auto& item) { return item.iID == step.Word(3); }))
    throw std::runtime_error("it doesn't wear " + step.Word(3));
}

void ExpectShared(const Step& step) {
  const std::string shared = platform::Clipboard::Get().Text();
  // The expected text may be just a part of what was shared, such as the start of a longer
  // message.
  if (shared.find(step.Word(2)) == shared.npos) throw std::runtime_error("it is " + shared);
  // Emptied after a match, so that a later check can't pass on the same text when nothing new was
  // shared.
  platform::Clipboard::Get().SetText("");
}

void ExpectSwitch(const Step& step) {
  // The row's name is put together from the step: "expect switch Sound on" looks for SettingSound.
  const GameObject* row = Target{"Setting" + step.Word(2), false}.Find();
  if (!row) throw std::runtime_error("no such row of the settings is on the screen");
  // Relies on the row holding a toggle, as the component isn't checked for null.
  Expect(row->GetComponentInChildren<ui::ToggleComponent>()->IsActive() ? "on" : "off", step.Word(3));
}

const Steps registered([](Walk& walk) {
  walk.Teach("expect face", ExpectFace);
  walk.Teach("expect switch", ExpectSwitch);
  walk.Teach("expect shared", ExpectShared);
  walk.Teach("open card",
             [&walk](const Step& step) { social::ProfilePopup::Open(social::ProfileViewModel(UserOf(walk, step))); });
  walk.Teach("open chat", [&walk](const Step& step) {
    const auto model = std::make_shared<social::ChatViewModelV2>();
    // The opponent has to be in the model before the view is shown with it.
    model->Opponent = UserOf(walk, step);
    ui::UISystem::Instance()->ShowFullScreen<social::ChatViewControllerV2>(model);
  });
  walk.Teach("open profile",
             [](const Step&) { ui::UISystem::Instance()->ShowFullScreen<social::ProfileViewController>(); });
  walk.Teach("open link",
             [](const Step& step) { shell::DeepLinkingService::Instance().InvokeDeepLink(step.Word(2), true); });
});

}  // namespace

}  // namespace vexmo::walks
