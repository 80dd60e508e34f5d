#pragma once

#include "account/VexmoUser.h"
#include "social/avatar/UserAvatar.h"
#include "social/statistics/FriendStatsComponent.h"

namespace vexmo::social {

// The results against a friend, outside a list: the template "CellFriendStats".
class CellFriendStats : public Component {
 public:
  void Init(account::VexmoUser user, int wins, int draws, int losses);

  static constexpr auto Fields() {
    using C = CellFriendStats;
    return FieldTable(Field("avatar", &C::_friendAvatar), Field("name", &C::_friendName),
                      Field("stats", &C::_statsComponent));
  }

 private:
  Ref<UserAvatar> _friendAvatar;
  Ref<Text> _friendName;
  Ref<FriendStatsComponent> _statsComponent;
};

}  // namespace vexmo::social
