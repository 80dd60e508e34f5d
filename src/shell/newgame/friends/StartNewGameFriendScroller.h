#pragma once

#include "engine/canvas/InputField.h"
#include "shell/newgame/friends/FriendStatus.h"
#include "shell/newgame/friends/SocialRow.h"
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

  void Start() override;
  void OnEnable() override;

  static constexpr auto Fields() {
    using S = StartNewGameFriendScroller;
    return ExtendFields<ScrollerBase>(Field("rowScale", &S::_socialRowScale), Field("viewName", &S::_viewName),
                                      Field("searchField", &S::_searchField), Field("clearButton", &S::_clearButton),
                                      Field("parentView", &S::_parentView), Field("canInvite", &S::_canInvite),
                                      Field("receivedInvite", &S::_receivedInvite), Field("waiting", &S::_waiting));
  }

 protected:
  void AddCells() override;

 private:
  SmallCells CreateCellData(const std::vector<account::VexmoUser>& users);
  std::shared_ptr<SmallCellData> CreateCellData(const account::VexmoUser& user, FriendStatus status);
  void OnSearchTextChanged(std::string text);
  void FocusResult();
  void HandleCellButtonClick(const account::VexmoUser& user);
  void AnswerInvites(int64_t userId);
  void SendInvite(int64_t userId);

  float _socialRowScale = 0.9f;
  std::string _viewName = "StartNewGamePopup";
  Ref<InputField> _searchField;
  Ref<Button> _clearButton;
  Ref<ui::UIViewController> _parentView;
  CardButtonStyle _canInvite, _receivedInvite, _waiting;
};

}  // namespace vexmo::shell
