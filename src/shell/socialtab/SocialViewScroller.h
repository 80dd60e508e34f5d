#pragma once

#include "shell/newgame/friends/FriendStatus.h"
#include "shell/newgame/friends/SocialRow.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::shell {

struct SocialViewModel : ui::ILoadableModel {
  bool IsSearchResult = false;
  std::vector<account::VexmoUser> Users;
  bool HasLoaded = false;

  bool IsFullyLoaded() const override { return HasLoaded; }
};

// The friends, three to a row, each with what the player can do with them next.
class SocialViewScroller : public ui::BaseScroller<SocialViewModel> {
 public:
  static constexpr const char* ViewName = "SocialView";

  std::vector<int64_t> ForceSetUsersAsInvited;  // until the rooms hold their invitations

  void Awake() override;

  static constexpr auto Fields() {
    using S = SocialViewScroller;
    return ExtendFields<ScrollerBase>(Field("canInvite", &S::_canInvite), Field("receivedInvite", &S::_receivedInvite),
                                      Field("waiting", &S::_waiting), Field("playing", &S::_playing),
                                      Field("theirTurn", &S::_theirTurn));
  }

 protected:
  void AddCells() override;

 private:
  using Rooms = std::vector<multiplayer::RoomPtr>;

  FriendStatus GetFriendStatus(const Rooms& rooms, int64_t userId) const;
  SmallCells CreateCellData(const std::vector<account::VexmoUser>& users);
  std::shared_ptr<SmallCellData> CreateCellData(const account::VexmoUser& user, FriendStatus status);
  void DescribeDuel(SmallCellData& card) const;
  void HandleCellButtonClick(const account::VexmoUser& user, SocialCell& cell);
  void SendInvite(const account::VexmoUser& user, SocialCell& cell);

  CardButtonStyle _canInvite, _receivedInvite, _waiting, _playing, _theirTurn;
};

}  // namespace vexmo::shell
