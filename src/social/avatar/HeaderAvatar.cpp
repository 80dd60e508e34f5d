/*
 * Fills the head of a duel from a player, a language or a search for an opponent, and animates it
 * between states. The setters swap the avatar and the random opponent's image and write the name
 * and streak. They also record whether the streak may show, which SetState reads later, so a
 * change of state needs no player data.
 */
#include "social/avatar/HeaderAvatar.h"

#include "account/LocalPlayer.h"
#include "engine/core/Strings.h"
#include "engine/motion/Tween.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::social {

namespace {

// A hidden text starts from alpha 0 when it fades in, and needs nothing when it fades out. Running
// tweens are stopped first, so that two fades don't pull at the same alpha.
void Fade(Text& text, bool isShown) {
  if (!text.Object().IsActive()) {
    if (!isShown) return;
    text.SetAlpha(0);
    text.Object().SetActive(true);
  }
  Tween::StopAllOf(text);
  Tween fade = Tween::Alpha(text, isShown ? 1 : 0, 0.25).Ease(Ease::InOutCubic);
  if (!isShown) fade.OnComplete({&text, [&text] { text.Object().SetActive(false); }});
}

// For stats the tint ends after 0.1 + 0.6 = 0.7 seconds, otherwise after 0.4 + 0.5 = 0.9.
void Tint(Image& image, const Colour& colour, bool isForStats) {
  Tween::StopAllOf(image);
  Tween::Colour(image, colour, isForStats ? 0.6 : 0.5).Delay(isForStats ? 0.1 : 0.4).Ease(Ease::InOutCubic);
}

}  // namespace

void HeaderAvatar::SetUser(const account::VexmoUser* user) {
  account::VexmoUser shown = user ? *user : account::VexmoUser();
  SetUserName(shown.username.value_or(""));
  SetAvatar(shown.GetCosmeticsData());
  // Has to follow SetAvatar, which switches the avatar on even for no user.
  _userAvatar->Object().SetActive(user != nullptr);
  SetStreakCount(shown.publicUserState.value_or(account::PublicUserState()));
  ShowStreak(shown.publicUserState && shown.publicUserState->GetUserState());
  _randomOpponentImage->Object().SetActive(false);
}

// Leaves the streak's visibility as it was; SetAsLocalUser sets it afterwards.
void HeaderAvatar::SetUser(const account::VexmoUserData& user) {
  SetUserName(user.Username.value_or(""));
  SetAvatar(user.GetCosmeticsData());
  SetStreakCount(user.GetPublicUserState());
  _randomOpponentImage->Object().SetActive(false);
}

void HeaderAvatar::SetAsLocalUser() {
  const auto user = account::UserData().GetOrCreateNew();
  SetUser(*user);
  ShowStreak(user->GetPublicUserState().GetUserState() != nullptr);
}

void HeaderAvatar::SetUnknown() {
  SetUserName(Terms::SEARCH_RANDOM_OPPONENT());
  _userAvatar->Object().SetActive(false);
  _randomOpponentImage->Object().SetActive(true);
  ShowStreak(false);
}

void HeaderAvatar::RandomizeAvatar(const std::string& name) {
  SetUserName(name);
  _userAvatar->Object().SetActive(true);
  _userAvatar->RandomizeAvatar();
  _randomOpponentImage->Object().SetActive(false);
}

void HeaderAvatar::SetFlag(services::VXLanguageHelper::VXLanguage language) {
  SetUserName(Terms::COUNTRY_NAME());
  SetAvatar(CreateWithLocale(services::VXLanguageHelper::LanguageToLocale(language)));
}

void HeaderAvatar::SetUserName(const std::string& name) {
  // Names are escaped so that markup in them shows as plain characters.
  _nameBelow->Content = _nameSide->Content = EscapeMarkup(name);
}

void HeaderAvatar::SetAvatar(const account::CosmeticsData& cosmetics) {
  _userAvatar->Object().SetActive(true);
  _userAvatar->SetAvatar(cosmetics);
}

void HeaderAvatar::SetStreakCount(account::PublicUserState state) {
  if (_dailyQuizStreakCount)
    _dailyQuizStreakCount->Content = state.GetUserState() ? std::to_string(state.CurrentWinStreak()) : "";
}

void HeaderAvatar::ShowStreak(bool isShown) {
  // Kept for SetState: the streak hides during a question and returns with the next state, if it
  // was allowed here.
  _shouldShowDailyQuiz = isShown && _dailyQuizStreakCount;
  if (_dailyQuizStreak) _dailyQuizStreak->SetActive(_shouldShowDailyQuiz);
}

// Every state but Stats takes the question colours, None and Home included, while the name below
// shows only in Stats and Question.
void HeaderAvatar::SetState(HeaderAvatarState state) {
  const bool isStats = state == HeaderAvatarState::Stats, isQuestion = state == HeaderAvatarState::Question;
  Fade(*_nameBelow, isStats || isQuestion);
  Fade(*_nameSide, false);
  if (_dailyQuizStreak) _dailyQuizStreak->SetActive(!isQuestion && _shouldShowDailyQuiz);
  Tint(*_background, isStats ? _colorStatsBackground : _colorQuestionBackground, isStats);
  Tint(*_randomOpponentImage, isStats ? _colorStatsRandomOpponent : _colorQuestionRandomOpponent, isStats);
}

void HeaderAvatar::OnPointerClick(const PointerEvent&) {
  // While a random opponent is still being sought the avatar is inactive, so a click raises
  // nothing.
  if (_userAvatar->Object().IsActive()) OnClick();
}

const Register<HeaderAvatar> registered;

}  // namespace vexmo::social
