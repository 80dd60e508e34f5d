#pragma once

#include "multiplayer/rooms/IRoom.h"
#include "ui/notifications/NotificationView.h"

namespace vexmo::social {
class UserAvatar;
}

namespace vexmo::shell {

// Tells whose duel or invitation waits from now on, or how a duel has ended, with a face, and leads to it.
class TurnNotice : public ui::NotificationView {
 public:
  // Only while the home page is in front: elsewhere the player is busy. An end and an invitation are told as soon as it
  // is: a move is seen there, and they may lie below.
  static void TryShow(const TurnNotice& original, std::vector<multiplayer::RoomPtr> duels);
  static std::string TextFor(const multiplayer::IRoom& duel);

  void Show(const ui::ViewModelRef& viewModel, Action<> hidden) override;

  static constexpr auto Fields() {
    return ExtendFields<NotificationView>(Field("face", &TurnNotice::_face), Field("names", &TurnNotice::_names));
  }

 private:
  Ref<social::UserAvatar> _face;
  Ref<Text> _names;
};

}  // namespace vexmo::shell
