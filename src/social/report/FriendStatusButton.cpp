/*
 * Shows whether a user is a friend, sends the change when the button is toggled and speaks the
 * progress to an active screen reader.
 */
#include "social/report/FriendStatusButton.h"

#include "platform/ScreenReader.h"
#include "services/texts/ScriptLocalization.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

namespace {

void Say(const std::string& text) {
  if (auto& reader = platform::ScreenReader::Get(); reader.IsActive()) reader.Speak(text);
}

}  // namespace

void FriendStatusButton::Show() {
  Object().SetActive(true);
  // Grows from nothing to full size, and starts over from 0 on each call.
  Tween::Scale(Object(), 1, 0.2).From(0);
}

// Without a user the answer is no, so the face offers to add a friend.
bool FriendStatusButton::IsFriend() const { return _user && VexmoFriendMethods::Instance().UserIsFriend(*_user); }

void FriendStatusButton::UpdateButtonFace(bool isFriend) {
  _image->SetSprite(isFriend ? _isFriendSprite : _addFriendSprite);
  _button->Text->Content = isFriend ? Terms::DELETE_FRIEND_DESC() : Terms::add_friend_button();
}

Promise<VexmoUser> FriendStatusButton::SendToggle() {
  auto& friends = VexmoFriendMethods::Instance();
  Say(Terms::GENERAL_DONE());
  // The friendship at this moment decides the direction, and _user must be set because both calls
  // dereference it.
  return IsFriend() ? friends.RemoveFriend(*_user) : friends.AddFriend(*_user);
}

void FriendStatusButton::OnSettled() { Say(_button->Text->Content); }

const Register<FriendStatusButton> registered;

}  // namespace vexmo::social
