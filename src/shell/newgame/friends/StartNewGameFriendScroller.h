/*
 * Declares the friend list of the new-game menu and its model. Whoever calls UpdateUsers says
 * whether the users are a search result, and that flag later decides whether Refresh may replace
 * them, and which notice AddCells shows when there are none.
 */
#pragma once

#include "engine/canvas/InputField.h"
#include "shell/newgame/friends/FriendCards.h"
#include "ui/lists/BaseScroller.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

struct FriendScrollerModel : ui::IViewModel {
  std::vector<account::VexmoUser> Users;
  bool IsSearchResult = false;
};

// The friends whom the player can challenge, or the player whom a search has found.
class StartNewGameFriendScroller : public ui::BaseScroller<FriendScrollerModel> {
 public:
  void UpdateUsers(std::vector<account::VexmoUser> users, bool isSearchResult);
  void ClearSearch();

  void Awake() override;
  void Start() override;
  void OnEnable() override;

  static constexpr auto Fields() {
    using S = StartNewGameFriendScroller;
    return ExtendFields<ScrollerBase>(Field("rowScale", &S::_socialRowScale), Field("viewName", &S::_viewName),
                                      Field("searchField", &S::_searchField), Field("clearButton", &S::_clearButton),
                                      Field("parentView", &S::_parentView));
  }

 protected:
  void AddCells() override;

 private:
  void Refresh();
  void OnSearchTextChanged(std::string text);
  void HandleCellButtonClick(SocialCell& cell);

  // Shrinks the content of a row to nine tenths in width and height, unless the field is set
  // otherwise.
  float _socialRowScale = 0.9f;
  // Goes along with a challenge as the view that it came from.
  std::string _viewName = "StartNewGamePopup";
  Ref<InputField> _searchField;
  Ref<Button> _clearButton;
  // Its refresh sets off that of the list, and taps on the cards count only while it is the
  // current view.
  Ref<ui::UIViewController> _parentView;
};

}  // namespace vexmo::shell
