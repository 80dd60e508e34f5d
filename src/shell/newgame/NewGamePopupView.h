/*
 * Declares the menu's body, which a controller starts through Init and which reports back by
 * navigating through that controller. The scrollers, buttons and colours come from the asset by
 * way of Fields, so they must be set before Init uses them.
 */
#pragma once

#include "engine/canvas/InputField.h"
#include "services/bus/Courier.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo {
class Animator;
class Button;
}  // namespace vexmo

namespace vexmo::shell {

class StartNewGameFriendScroller;
class StartNewGameScroller;

// Carries no data; its arrival alone opens the friend screen.
struct FriendsButtonPressedMessage : services::IBroadcasterMessage {};

// The body of the menu of new games: the modes, and beside them the friends.
class NewGamePopupView : public Component {
 public:
  void Init(ui::UIViewController& controller);
  // The result is shown only if the search field still holds this name when it arrives; an empty
  // name resets the search.
  void SearchForUser(std::string username);
  void ResetSearch();

  void Start() override;

  static constexpr auto Fields() {
    using V = NewGamePopupView;
    // The keys differ from the members here: "modes" fills _mainScroller and "friends" fills
    // _scroller.
    return FieldTable(Field("modes", &V::_mainScroller), Field("friends", &V::_scroller),
                      Field("friendScreen", &V::_friendScreen), Field("closeButton", &V::_closeButton),
                      Field("backgroundButton", &V::_backgroundButton), Field("backButton", &V::_backButton),
                      Field("searchField", &V::_searchField), Field("searchButton", &V::_searchButton),
                      Field("searchGradient", &V::_searchGradient),
                      Field("activeSearchColor", &V::_activeSearchButtonColor),
                      Field("inactiveSearchColor", &V::_inactiveSearchButtonColor), Field("animator", &V::_animator),
                      Field("heightOffset", &V::_heightOffset));
  }

 private:
  void PlaceModes();
  void OnFriendsButtonPressed(const FriendsButtonPressedMessage&);
  void OnBackgroundClick();
  void OnSearchTextChanged(std::string text);
  void Slide(bool toFriends);
  // Started by Slide, and moves the screen reader's focus once the animation has had time to
  // finish.
  Routine Refocus();

  Ref<StartNewGameScroller> _mainScroller;
  Ref<StartNewGameFriendScroller> _scroller;
  Ref<Button> _closeButton, _backgroundButton, _backButton, _searchButton;
  Ref<GameObject> _friendScreen;
  Ref<InputField> _searchField;
  Ref<ui::UIGradient> _searchGradient;
  Ref<ui::TwoColorTintedColor> _activeSearchButtonColor, _inactiveSearchButtonColor;
  Ref<Animator> _animator;
  float _heightOffset = 0;  // the modes stand so much higher on a screen of twice the usual height

  // Set by Init and not by the asset, so the close and background handlers depend on Init having
  // run.
  Ref<ui::UIViewController> _controller;
  bool _inFriendScreen = false;
};

}  // namespace vexmo::shell
