/*
 * Runs the friend list of the new-game menu: whom it shows, its search field and the taps on its
 * cards. UpdateUsers brings in a new model and goes back to the top, whereas Refresh keeps the
 * model and rebuilds the cells from it. AddCells turns the model's users into rows of cards with
 * the invitation as the last card, or into a single notice when a search has found nobody.
 */
#include "shell/newgame/friends/StartNewGameFriendScroller.h"

#include "platform/ScreenReader.h"
#include "social/friends/VexmoFriendMethods.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using account::VexmoUser;
using social::VexmoFriendMethods;

struct NoUsersFoundCellData : ui::FixedCellData<960> {};

class NoUsersFoundCell : public ui::CellView<NoUsersFoundCellData> {
 public:
  // The cell shows nothing that depends on its data, so there is nothing to fill in.
  void Init() override {}
};
class NoFriendsFoundCell : public ui::CellView<NoFriendsFoundCellData> {
 public:
  void Init() override {}
};

}  // namespace

void StartNewGameFriendScroller::Awake() {
  ScrollerBase::Awake();
  _parentView->OnRefresh.Add({this, &StartNewGameFriendScroller::Refresh});
}

void StartNewGameFriendScroller::Start() {
  _clearButton->OnClick.Add({this, &StartNewGameFriendScroller::ClearSearch});
  _searchField->OnValueChanged.Add({this, &StartNewGameFriendScroller::OnSearchTextChanged});
}

void StartNewGameFriendScroller::OnEnable() {
  // Asked at each enabling, as the screen reader may have been switched on or off since the last
  // one.
  Scroller().SetScrollingVertically(!platform::ScreenReader::Get().IsEnabled());
}

// ---- the list

void StartNewGameFriendScroller::UpdateUsers(std::vector<VexmoUser> users, bool isSearchResult) {
  const auto model = std::make_shared<FriendScrollerModel>();
  model->Users = std::move(users);
  model->IsSearchResult = isSearchResult;
  Init(model);
  Scroller().SetScrollPosition(0);
  _clearButton->Object().SetActive(isSearchResult);
  if (isSearchResult) ReadSearchResult(*this);
}

void StartNewGameFriendScroller::Refresh() {
  // The view may refresh before the first UpdateUsers has brought a model.
  if (!_model) return;
  // A search result stays as it was found; only the list of friends is read again from the cache.
  if (!_model->IsSearchResult) _model->Users = VexmoFriendMethods::Instance().CachedFriendList();
  Rebuild();
}

void StartNewGameFriendScroller::ClearSearch() {
  _searchField->SetValue("");
  UpdateUsers(VexmoFriendMethods::Instance().CachedFriendList(), false);
}

void StartNewGameFriendScroller::OnSearchTextChanged(std::string text) {
  // Typing alone leaves the list as it is; only an emptied field brings the friends back.
  if (text.empty()) UpdateUsers(VexmoFriendMethods::Instance().CachedFriendList(), false);
}

void StartNewGameFriendScroller::AddCells() {
  // A copy, so that blocked users drop out of the cards but stay in the model. Whoever is
  // unblocked is back at the next rebuild.
  auto users = _model->Users;
  std::erase_if(users, [](const VexmoUser& user) { return VexmoFriendMethods::Instance().UserIsBlocked(user); });
  SmallCells cells = MakeFriendCards(users, {this, &StartNewGameFriendScroller::HandleCellButtonClick});
  // Noted before the invitation joins the cards, since after that they are never empty.
  const bool hasUsers = !cells.empty();
  if (!hasUsers && _model->IsSearchResult) {
    AddCell<NoUsersFoundCellData>();
    return;
  }
  // The invitation takes a place like any friend: with five friends it completes the second row.
  cells.emplace_back(std::make_shared<SmallCellData>())->IsInvite = true;
  for (const auto& row : SocialRowCell::RowsOf(cells, _socialRowScale)) AddCell(row);
  // While the friends are still being fetched, an empty list doesn't yet mean that there are none.
  if (!hasUsers && !VexmoFriendMethods::Instance().IsRefreshing()) AddCell<NoFriendsFoundCellData>();
}

// ---- taps

void StartNewGameFriendScroller::HandleCellButtonClick(SocialCell& cell) {
  if (ui::UISystem::Instance()->GetCurrentView() != _parentView) return;  // a second tap, as the menu leaves
  if (duel::Challenge::Act(cell.User(), {.ViewName = _viewName, .LeadsHome = true})) _parentView->Navigateback();
}

const Register<StartNewGameFriendScroller, NoUsersFoundCell, NoFriendsFoundCell> registered;

}  // namespace vexmo::shell
