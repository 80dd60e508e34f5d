/*
 * Runs the new game menu as two screens side by side, the modes and the friends. Init wires up the
 * buttons, the search and the broadcast that opens the friends. Slide makes both changes of
 * screen, and _inFriendScreen tells the other handlers which one counts.
 */
#include "shell/newgame/NewGamePopupView.h"

#include "engine/motion/Animator.h"
#include "platform/ScreenReader.h"
#include "services/audio/AudioManager.h"
#include "services/bus/Broadcaster.h"
#include "shell/newgame/StartNewGameScroller.h"
#include "shell/newgame/friends/StartNewGameFriendScroller.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::shell {

namespace {

using social::VexmoFriendMethods;

constexpr float HeightOffsetHeightReference = 1920;

}  // namespace

void NewGamePopupView::Init(ui::UIViewController& controller) {
  using V = NewGamePopupView;
  _controller = controller;
  _mainScroller->Init(std::make_shared<NewGameScrollerModel>());
  // Needs the scroller's Init first, because it measures the cells.
  PlaceModes();

  _closeButton->OnClick.Add({this, [this] { _controller->Navigateback(); }});
  _backgroundButton->OnClick.Add({this, &V::OnBackgroundClick});
  _backButton->OnClick.Add({this, [this] { Slide(false); }});
  _searchButton->OnClick.Add({this, [this] { SearchForUser(_searchField->Value()); }});
  _searchField->OnSubmit.Add({this, &V::SearchForUser});
  _searchField->OnValueChanged.Add({this, &V::OnSearchTextChanged});
  // Gives the search button its inactive colour before anything is typed.
  OnSearchTextChanged("");
  services::Broadcaster::Subscribe<FriendsButtonPressedMessage>().Do({this, &V::OnFriendsButtonPressed});
}

void NewGamePopupView::Start() {
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::NewGameMenu);
}

// The list is only as high as its modes, so that a tap above them is one beside the menu.
void NewGamePopupView::PlaceModes() {
  RectTransform& list = _mainScroller->Transform();
  // Nothing up to a canvas height of 1920, a quarter of the offset at 2400 and all of it at 3840.
  const float lift = _heightOffset * std::max(0.f, CanvasSize().y / HeightOffsetHeightReference - 1);
  const ui::ScrollerBase& modes = *_mainScroller;
  const Insets& padding = modes.Scroller().Padding();
  // The lift is taken off the available height, and a list with few modes shrinks further to fit
  // its cells and padding.
  list.SetHeight(std::min(list.Size().y - lift, modes.GetAllCellsViewSize() + padding.top + padding.bottom));
  list.AnchoredPosition.y += lift;
  modes.Scroller().Reload(1);
}

void NewGamePopupView::OnBackgroundClick() {
  // Beside the friends a tap does nothing; the back button leads out.
  if (!_inFriendScreen) _controller->Navigateback();
}

// ---- the friends

void NewGamePopupView::OnFriendsButtonPressed(const FriendsButtonPressedMessage&) {
  if (_inFriendScreen) return;
  // The slide doesn't wait for the refresh, and a failed one is ignored.
  VexmoFriendMethods::Instance().RefreshFriendsList(false).Catch([](const std::exception&) {});
  _friendScreen->SetActive(true);
  ResetSearch();
  Slide(true);
}

void NewGamePopupView::Slide(bool toFriends) {
  // Set before the animation, so taps during the slide already follow the new screen.
  _inFriendScreen = toFriends;
  _animator->Play(toFriends ? "SlideToFriends" : "SlideFromFriends");
  // Ends a Refocus still waiting from an earlier slide, which would otherwise move the focus in
  // the middle of this one.
  StopRoutines();
  StartRoutine(Refocus());
}

Routine NewGamePopupView::Refocus() {
  // Gives the animator a frame to enter the new clip before its length is read.
  co_await EndOfFrame();
  co_await Seconds{_animator->CurrentLength()};
  platform::ScreenReader::Get().FocusTop();
}

void NewGamePopupView::OnSearchTextChanged(std::string text) {
  _searchGradient->SetGradientColors(text.empty() ? *_inactiveSearchButtonColor : *_activeSearchButtonColor);
}

void NewGamePopupView::ResetSearch() { _scroller->ClearSearch(); }

void NewGamePopupView::SearchForUser(std::string username) {
  if (username.empty()) return ResetSearch();
  VexmoFriendMethods::Instance()
      .FindUser(username)
      .Then(this,
            [this, username](const std::optional<account::VexmoUser>& found) {
              // If the field says "anna" when the answer for "ann" arrives, that answer is
              // dropped.
              if (_searchField->Value() != username) return;  // the player has gone on meanwhile
              // Without a match the list shows Users() instead of staying empty.
              _scroller->UpdateUsers(found ? std::vector{*found} : VexmoFriendMethods::Users(), true);
            })
      .Catch([](const std::exception& error) { Log::Warning("The search for a player failed: {}", error.what()); });
}

const Register<NewGamePopupView> registered;

}  // namespace vexmo::shell
