/*
 * Fills the friends' page, whose one scroller shows either the merged list of friends or the
 * single user that a search has found. The header reports a search's start, its result and an
 * emptied field, and ShowLoader, DisplaySearchResult and ShowFriends answer by giving the scroller
 * a SocialViewModel. That model is also the page's memory: Redraw reads from it whether a search
 * result is on show. _isSearching keeps the friends from counting as loaded during a search.
 */
#include "account/VexmoUserExtensions.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "shell/dormant/InviteChurnedFriendsPopupDisplayer.h"
#include "shell/dormant/SocialTabViewUnreadDataHandle.h"
#include "shell/newgame/friends/FriendCards.h"
#include "shell/socialtab/SocialHeader.h"
#include "shell/socialtab/SocialViewScroller.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/invites/ShareInvite.h"
#include "social/network/FacebookIntegration.h"
#include "social/profile/ProfilePopup.h"
#include "tracking/Tracking.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {
namespace {

using account::VexmoUser;
using services::Localisation;
using social::VexmoFriendMethods;
using Users = std::vector<VexmoUser>;

// Those of the social network first, and each once.
Users AllFriends() {
  Users users = social::FacebookIntegration::FacebookUsers();
  // Compares by userId. A friend known from both sources keeps the entry of the social network, as
  // that one is already in the list.
  for (const VexmoUser& user : VexmoFriendMethods::Instance().CachedFriendList())
    if (std::ranges::count(users, user.userId, &VexmoUser::userId) == 0) users.push_back(user);
  return users;
}

// The friends' page of the navigation bar.
class SocialViewController : public ui::BaseScrollerViewController<SocialViewModel, SocialViewScroller> {
 public:
  // The page builds its models itself, so one given from outside is ignored.
  void SetModel(const ui::ViewModelRef&) override {}
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override {
    return std::make_unique<SocialTabViewUnreadDataHandle>();
  }

  void Awake() override {
    using C = SocialViewController;
    OnWillShow.Add({this, &C::OnViewWillShow});
    OnRefresh.Add({this, &C::Redraw});
    _inviteFriendsButton->OnClick.Add({this, &C::OnClickInviteFriends});
    _topListsButton->OnClick.Add({this, [this] { ui::UISystem::Instance()->ShowFullScreen(_topListsView); }});
    _avatarButton->OnClick.Add({this, &C::OnClickAvatar});
    // Must exist before the page is first shown, since OnViewWillShow uses it without a check.
    _dormantPopup.emplace();
    _socialHeader->Setup({this, &C::ShowLoader}, {this, &C::DisplaySearchResult}, {this, &C::ShowFriends},
                         SocialViewScroller::ViewName);
  }

  static constexpr auto Fields() {
    using C = SocialViewController;
    return ExtendFields<BaseScrollerViewController>(
        Field("socialHeader", &C::_socialHeader), Field("inviteFriends", &C::_inviteFriendsButton),
        Field("topLists", &C::_topListsButton), Field("avatar", &C::_avatarButton),
        Field("topListsView", &C::_topListsView), Field("dormantPopupDelay", &C::_dormantPopupDelay));
  }

 private:
  void OnViewWillShow() {
    _socialHeader->EndSearch();
    // A failed refresh is passed over in silence, and the page goes on with the cached friends.
    VexmoFriendMethods::Instance().RefreshFriendsList(false).Catch([](const std::exception&) {});
    if (_dormantPopup->CanShow()) StartInFront(ShowDormantPopup());
  }

  Routine ShowDormantPopup() {
    Seconds pause = RealSeconds(_dormantPopupDelay);
    co_await pause;
    // Asked a second time because the answer may have changed during the pause.
    if (!_dormantPopup->CanShow()) co_return;
    _dormantPopup->Show();
    services::Broadcaster::Publish(HasSeenChurnedFriendPopup());
  }

  // What a search has found stays until its field is emptied, or the page is opened again.
  void Redraw() {
    _socialHeader->ShowLocalPlayer();
    const auto model = _scroller->GetModel();
    // A search result is handed back as it is; otherwise the list is built anew from the friends
    // known now.
    model->IsSearchResult ? _scroller->Init(model) : UpdateScroller(AllFriends(), false);
  }

  void ShowFriends() {
    // Has to be cleared first, or UpdateScroller would still mark the friends as not loaded.
    _isSearching = false;
    UpdateScroller(AllFriends(), false);
  }

  void UpdateScroller(Users users, bool isSearchResult) {
    // Users without a name are left out, in a search result as well as among the friends.
    std::erase_if(users, [](const VexmoUser& user) { return user.username.value_or("").empty(); });
    const auto model = std::make_shared<SocialViewModel>();
    model->IsSearchResult = isSearchResult;
    // An empty list is believed only when no refresh is running. With no friends and a refresh
    // under way HasLoaded stays false; once it is over, the empty list counts as loaded.
    const bool hasFriends = !users.empty() || !VexmoFriendMethods::Instance().IsRefreshing();
    model->HasLoaded = isSearchResult || (hasFriends && !_isSearching);
    model->Users = std::move(users);
    _scroller->Init(model);
  }

  void ShowLoader() {
    _isSearching = true;
    // Takes the current model again, so its users and IsSearchResult stay as they were while only
    // HasLoaded changes.
    const auto model = _scroller->GetModel();
    model->HasLoaded = false;
    _scroller->Init(model);
  }

  void DisplaySearchResult(const SocialHeader::Found& found) {
    if (found) {
      UpdateScroller({*found}, true);
      return ReadSearchResult(*_scroller);
    }
    // Without a hit the friends come back, which also ends the loading state that ShowLoader has
    // begun.
    ShowFriends();
    ui::ShowNotice(Localisation::Text("SEARCH_NO_HITS"));
  }

  void OnClickInviteFriends() {
    social::ShareInvite([] { tracking::Tracking::TrackInviteFriend(SocialViewScroller::ViewName); });
  }

  void OnClickAvatar() {
    social::ProfilePopup::Open(social::ProfileViewModel(account::VexmoUserExtensions::GetLocalUser()));
  }

  Ref<SocialHeader> _socialHeader;
  Ref<ui::VXButton> _inviteFriendsButton, _topListsButton, _avatarButton;
  Ref<ui::UIViewController> _topListsView;
  double _dormantPopupDelay = 0.2;
  bool _isSearching = false;

  std::optional<InviteChurnedFriendsPopupDisplayer> _dormantPopup;
};

}  // namespace

const Register<SocialViewController> registered;

}  // namespace vexmo::shell
