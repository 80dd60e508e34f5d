/*
 * Shows one top list, of the kind given by the `type` field. SetModel puts in an empty, unloaded
 * model and requests the list; the answer passes through ShowList, which completes and sorts it
 * and gives the scroller a new model. A refresh goes through ShowList too, but starts from users
 * already at hand, while a finished refresh of the rooms requests the list again.
 */
#include "account/VexmoUserExtensions.h"
#include "multiplayer/game/Messages.h"
#include "services/bus/Broadcaster.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/leaderboards/CellClassicLeaderboardEntry.h"
#include "social/leaderboards/VexmoLeaderboardMethods.h"
#include "social/statistics/VexmoStatisticsWrapper.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::social {
namespace {

using Users = std::vector<VexmoUser>;

enum class LeaderboardType { None, Friends, Country, Writers };

constexpr auto Enumerators(LeaderboardType) {
  using enum LeaderboardType;
  return std::to_array<std::pair<std::string_view, LeaderboardType>>(
      {{"None", None}, {"Friends", Friends}, {"Country", Country}, {"Writers", Writers}});
}

// HasLoaded tells a list still awaited from one that arrived with nobody in it.
struct ClassicLeaderboardSubViewModel : ui::ILoadableModel {
  Users UserList;
  bool ShowInviteButton = false;
  bool CountsQuestions = false;  // which a player's card doesn't show
  bool HasLoaded = false;

  bool IsFullyLoaded() const override { return HasLoaded; }
};

// The player's own rating comes first: the stored one dates from before their last duels.
Promise<Users> RequestFriends() {
  return VexmoStatisticsWrapper::GetV1UserStatistics(account::VexmoUserExtensions::GetLocalUserId(), true)
      .Then([](const VexmoUserStatisticsClassic&) {
        auto& friends = VexmoFriendMethods::Instance();
        // RefreshFriendsList is refused during a load, so the list is then fetched by ListFriends,
        // which leaves the cached one alone.
        return friends.IsRefreshing() ? friends.ListFriends() : friends.RefreshFriendsList(false);
      });
}

class ClassicLeaderboardSubViewScroller : public ui::BaseScroller<ClassicLeaderboardSubViewModel> {
  void AddCells() override {
    int position = 0;
    for (const VexmoUser& user : _model->UserList) {
      // Places are counted from 1 in the model's order, so equal ratings still get places of their
      // own: two players with 1500 become 1 and 2.
      auto& row = AddCell<ClassicLeaderboardEntryCellData>(++position, user.rating, user);
      row.ShowInviteButton = _model->ShowInviteButton;
      // The score was already passed as the row's points, so this alters only the user given to
      // the card.
      if (_model->CountsQuestions) row.User.rating = -1;
    }
  }
};

// One top list, by rating.
class ClassicLeaderboardSubViewController
    : public ui::BaseScrollerViewController<ClassicLeaderboardSubViewModel, ClassicLeaderboardSubViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {
    _scroller->Init(std::make_shared<ClassicLeaderboardSubViewModel>());
    RequestList();
  }

  void Awake() override {
    OnRefresh.Add({this, &ClassicLeaderboardSubViewController::Refresh});
    services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
        {this, &ClassicLeaderboardSubViewController::OnRoomsRefreshed});
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("type", &ClassicLeaderboardSubViewController::_type));
  }

 private:
  // A duel that has ended changes two ratings.
  void OnRoomsRefreshed(const multiplayer::RefreshRoomsCompleted&) {
    if (IsActiveAndEnabled()) RequestList();
  }

  void RequestList() {
    // A failure is only logged and the model stays: a first request that fails leaves it unloaded,
    // a later one leaves the old list on screen.
    RequestLeaderboardByType(1)
        .Then(this, [this](const Users& users) { ShowList(users); })
        .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
  }

  // The days matter to the writers' and country lists only. Both are asked for without force, so a
  // recent cached answer will do.
  Promise<Users> RequestLeaderboardByType(int deltaDays) const {
    switch (_type) {
      case LeaderboardType::Writers:
        return VexmoLeaderboardMethods::Instance().GetWritersLeaderboard(deltaDays, false);
      case LeaderboardType::Country:
        return VexmoLeaderboardMethods::Instance().GetGlobalLeaderboard(deltaDays, false);
      case LeaderboardType::Friends:
        return RequestFriends();
      case LeaderboardType::None:
        break;
    }
    // Reached by a view whose type was left at None; the rejection ends up in RequestList's log.
    return Promise<Users>::Rejected(std::runtime_error("Failed to retrieve Leaderboard"));
  }

  // The player may have changed their name and face, or lost a friend.
  void Refresh() {
    // Before the first answer there is nobody to redraw, and ShowList would mark the empty list as
    // loaded.
    if (!_scroller->GetModel()->HasLoaded) return;
    const auto& friends = VexmoFriendMethods::Instance();
    // The friends' list on screen already holds the local player, whom ShowList would add a second
    // time, so the cached friends are used instead. The other lists are redrawn from the model.
    Users users = _type == LeaderboardType::Friends ? friends.CachedFriendList() : _scroller->GetModel()->UserList;
    for (VexmoUser& user : users)
      if (account::VexmoUserExtensions::IsLocalUser(user.userId)) {
        // The fresh user replaces the old one but keeps the rating that the list came with. In the
        // writers' list that number counts questions: an entry with 12 stays at 12 even if the
        // player's duel rating is 1500.
        const int rating = std::exchange(user, account::VexmoUserExtensions::GetLocalUser()).rating;
        user.rating = rating;
      }
    ShowList(std::move(users));
  }

  void ShowList(Users users) {
    if (_type == LeaderboardType::Friends) {
      std::erase_if(users, [](const VexmoUser& user) { return VexmoFriendMethods::Instance().UserIsBlocked(user); });
      users.push_back(account::VexmoUserExtensions::GetLocalUser());
    }
    // Highest first, and equal ratings keep their order. Among friends the local player was added
    // last, and so comes below a friend with the same rating.
    std::ranges::stable_sort(users, std::greater(), &VexmoUser::rating);
    const auto model = std::make_shared<ClassicLeaderboardSubViewModel>();
    model->UserList = std::move(users);
    model->ShowInviteButton = _type == LeaderboardType::Friends;
    model->CountsQuestions = _type == LeaderboardType::Writers;
    model->HasLoaded = true;
    _scroller->Init(model);
  }

  LeaderboardType _type = LeaderboardType::None;
};

}  // namespace

const Register<ClassicLeaderboardSubViewScroller, ClassicLeaderboardSubViewController> registered;

}  // namespace vexmo::social
