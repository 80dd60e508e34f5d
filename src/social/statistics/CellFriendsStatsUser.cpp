#include "social/statistics/CellFriendsStatsUser.h"

#include "social/avatar/UserAvatar.h"
#include "social/statistics/FriendStatsComponent.h"
#include "ui/lists/CellView.h"

namespace vexmo::social {

namespace {

class CellFriendsStatsUser : public ui::CellView<FriendsStatsViewUserCellData> {
 public:
  void Init() override {
    const VexmoFriendStatistics& results = _data->UserStatistic;
    _userAvatar->SetAvatar(results.GetCosmeticsData());
    _userNameText->Content = results.username.value_or("");
    _statsComponent->Init(results.gamesWon, results.gamesTied, results.gamesLost);
  }

  static constexpr auto Fields() {
    using C = CellFriendsStatsUser;
    return ExtendFields<ListCell>(Field("avatar", &C::_userAvatar), Field("name", &C::_userNameText),
                                  Field("stats", &C::_statsComponent));
  }

 private:
  Ref<UserAvatar> _userAvatar;
  Ref<Text> _userNameText;
  Ref<FriendStatsComponent> _statsComponent;
};

}  // namespace

const Register<CellFriendsStatsUser> registered;

}  // namespace vexmo::social
