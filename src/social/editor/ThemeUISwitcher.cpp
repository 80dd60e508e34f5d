/*
 * Moves the editor between its two layouts and keeps the card in step with the player. Start notes
 * where the two buttons stand, and ToggleState later sends them to their targets or back to those
 * places. While the card is scaling, further toggles are ignored, so the layouts and the flag
 * can't part ways. The name on the card follows user updates, and its theme is set from outside.
 */
#include "social/editor/ThemeUISwitcher.h"

#include "account/UserUpdatedMessage.h"
#include "account/VexmoUserExtensions.h"
#include "platform/ScreenReaderElement.h"
#include "services/bus/Broadcaster.h"
#include "social/profile/UserHeaderComponent.h"

namespace vexmo::social {

namespace {

constexpr double MoveLength = 0.3, QuickFade = 0.1;
constexpr float SmallCard = 0.6f;

void Fade(CanvasGroup& layout, bool isShown, double seconds) {
  // Has to be active for a fade in to be seen; settle switches it off again once a fade out has
  // ended.
  layout.Object().SetActive(true);
  // Set before the fade, so a layout on its way out takes no more taps.
  layout.TakesTouches = isShown;
  const auto settle = [&layout, isShown] { layout.Object().SetActive(isShown); };
  Tween::Alpha(layout, isShown ? 1 : 0, seconds).OnComplete({&layout, settle});
}

}  // namespace

void ThemeUISwitcher::Start() {
  services::Broadcaster::Subscribe<account::UserUpdatedMessage>().Do({this, &ThemeUISwitcher::OnUserUpdated});
  // Read before the first toggle moves the buttons, or the way back would be lost.
  _savePlace = _saveButton->Transform.AnchoredPosition;
  _themePlace = _themeButton->Transform.AnchoredPosition;
  // The card is a picture here: its texts would be read before every choice, and its button does nothing.
  for (auto* spoken : _profilePopup->Object().GetComponentsInChildren<platform::ScreenReaderElement>(true))
    spoken->SetEnabled(false);
}

void ThemeUISwitcher::OnUserUpdated(const account::UserUpdatedMessage& message) {
  // An update without user data leaves the name as it is; a user without a name gets an empty one.
  if (message.UserData) _profilePopup->SetUsernameInModel(message.UserData->Username.value_or(""));
}

void ThemeUISwitcher::InitProfilePopup(bool hasPlayer) {
  if (!hasPlayer) {
    _profilePopup->FrontHeader().ShowUsername(false);
    return _profilePopup->SetThemeWithId(std::nullopt);
  }
  const auto model = std::make_shared<ProfileViewModel>(account::VexmoUserExtensions::GetLocalUser());
  // Set before SetModel, so that the card already finds it there.
  model->IsAvatarEditor = true;
  _profilePopup->SetModel(model);
  _profilePopup->SetTheme(model->UserData);
}

void ThemeUISwitcher::ToggleState() {
  if (_scaling.IsRunning()) return;
  const bool toThemes = _isShowingThemeEditor = !_isShowingThemeEditor;
  // On the way to the themes both fades take 0.1 seconds, on the way back 0.3; the card and
  // buttons move for 0.3 either way.
  Fade(*_avatarOnly, !toThemes, toThemes ? QuickFade : MoveLength);
  Fade(*_themeOnly, toThemes, toThemes ? QuickFade : MoveLength);
  // Kept as the guard that the first line of this method asks.
  _scaling = Tween::Scale(_profilePopup->Object(), toThemes ? SmallCard : 1, MoveLength);
  Tween::AnchoredPosition(*_saveButton, toThemes ? _saveTarget->Transform.AnchoredPosition : _savePlace, MoveLength);
  Tween::AnchoredPosition(*_themeButton, toThemes ? _themeTarget->Transform.AnchoredPosition : _themePlace, MoveLength);
  _themeIcon->SetSprite(toThemes ? _activeSprite : _inactiveSprite);
  _themeLabel->SetTerm(toThemes ? "login_change_avatar" : "avatar_theme");  // where it leads now
}

const Register<ThemeUISwitcher> registered;

}  // namespace vexmo::social
