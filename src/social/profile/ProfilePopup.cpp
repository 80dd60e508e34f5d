/*
 * Fills a player's card from its model and turns it over. SetModel decides what can be edited,
 * then takes one of two paths. For the local player it shows what the account knows and sends two
 * requests, whose answers may come in either order; for another player it asks for the statistics
 * first and for the rank after them. Answers are written into _model, from which the headers and
 * the statistics side are filled. Flip starts TurnOver, which swaps the sides while the card is
 * edge on.
 */
#include "social/profile/ProfilePopup.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "economy/levels/ProgressionManager.h"
#include "party/progress/PartyXPDisplay.h"
#include "social/editor/AvatarEditorViewController.h"
#include "social/profile/ProfileStatsSide.h"
#include "social/profile/PublicUserActions.h"
#include "social/profile/UserHeaderComponent.h"
#include "social/profile/UsernameEditor.h"
#include "social/profile/cells/CellProfileMedalStats.h"
#include "social/statistics/VexmoStatisticsWrapper.h"
#include "social/widgets/BestCategoryIconController.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

using account::VexmoUser;
using account::VexmoUserExtensions;

namespace {

void LogFailure(const std::exception& error) { Log::Error(error.what()); }

// That of a newcomer for a player without one.
account::PublicUserState PublicStateOf(const VexmoUser& user) {
  return user.publicUserState.value_or(account::PublicUserState(std::make_shared<account::VexmoPublicUserState>()));
}

}  // namespace

ProfilePopup* ProfilePopup::Open(const ProfileViewModel& model, bool forced) {
  // The popup gets a model of its own, so a rating or name it sets there does not change the
  // caller's.
  return ui::UISystem::Instance()->ShowPopup<ProfilePopup>(std::make_shared<ProfileViewModel>(model), forced);
}

void ProfilePopup::CompleteTemplate() {
  SetAssertDefaultHeader(false);
  UIViewController::CompleteTemplate();
}

void ProfilePopup::Awake() {
  OnParentsSet.Add({this, &ProfilePopup::ListenToBackground});
  OnRefresh.Add({this, &ProfilePopup::Refresh});
  SetFrontEnabled(true);
  _closeButton->OnClick.Add({this, &ProfilePopup::Dismiss});
  for (const auto& button : {_editButton, _avatarEditButton})
    button->OnClick.Add([] { ui::UISystem::Instance()->ShowPopup<AvatarEditorViewController>(); });
  _seeStatsButton->OnClick.Add({this, &ProfilePopup::Flip});
  _backButton->OnClick.Add({this, &ProfilePopup::Flip});
}

std::string ProfilePopup::GetTrackingValue() const { return _model ? std::to_string(_model->UserData.userId) : ""; }

void ProfilePopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<ProfileViewModel>(viewModel);
  // A model of another type leaves the card as it was.
  if (!model) return;
  _model = model;
  _isLocalPlayer = VexmoUserExtensions::IsLocalUser(_model->UserData.userId);
  // Statistics that arrive while the front is showing must not start the rings on the back:
  // ProfileStatsSide::ShowStatistics returns while its object is inactive.
  SetStatsSideEnabled(false);

  // In the avatar editor even the local player's card is not editable: the edit buttons and the
  // name editor are hidden, and the header shows the name instead.
  const bool isEditable = _isLocalPlayer && !_model->IsAvatarEditor;
  _editButton->Object().SetActive(isEditable);
  _avatarEditButton->Object().SetActive(isEditable);
  _usernameEditor->Object().SetActive(isEditable);
  _usernameEditor->Show();
  _profileHeader->ShowUsername(!isEditable);
  _closeButton->Object().SetActive(!_model->IsAvatarEditor);
  _publicUserActionButtons->Object().SetActive(!_isLocalPlayer);
  _seeStatsButton->Object().SetActive(_isLocalPlayer);
  _loadingDots->SetActive(!_isLocalPlayer);

  _isLocalPlayer ? ShowLocalPlayer() : ShowOtherPlayer();
  RefreshHeaders();
}

// ---- the local player

void ProfilePopup::ShowLocalPlayer() {
  auto& state = account::PublicState();
  const auto& party = state.GetPartyMainProgression();
  // A first rating to show until the ranking answers, which then replaces it through SetRating.
  _model->UserData.rating = VexmoUserExtensions::GetLocalUser().rating;
  _model->PartyProgression = state.GetPartyCategoryProgressions();
  ShowProgress(party, state.CurrentWinStreak(), false);
  _statsSide->Init(*_model, party);

  const int64_t userId = _model->UserData.userId;
  // The promise is kept because Flip asks whether it is still pending.
  _statistics = VexmoStatisticsWrapper::GetUserStatistics(userId);
  // The overlay that Flip may have put up goes away on failure too, as Finally runs either way.
  _statistics.Then(this, [this](const VexmoUserStatisticsClassic& statistics) { OnLocalStatistics(statistics); })
      .Catch(this, LogFailure)
      .Finally(this, [this] { _waitForStatistics.reset(); });
  VexmoStatisticsWrapper::GetV1UserStatistics(userId, true)
      .Then(this, [this](const VexmoUserStatisticsClassic& ranking) { OnLocalRanking(ranking); })
      .Catch(this, LogFailure)
      .Finally(this, [this] { Wink(); });
}

// These know nothing of the ranking, whose answer may have come first.
void ProfilePopup::OnLocalStatistics(VexmoUserStatisticsClassic statistics) {
  // If the ranking came first with, say, rank 12 of 900, the model already holds these numbers.
  // They are copied over before the assignment below, which would otherwise wipe them out.
  statistics.rating = _model->UserData.rating;
  statistics.rank = _model->UserStatistics.rank;
  statistics.numberOfUsers = _model->UserStatistics.numberOfUsers;
  _model->UserStatistics = statistics;
  _model->HasLoaded = true;
  _bestCategoryIconController->Init(statistics);
  _statsSide->ShowStatistics(*_model);
}

void ProfilePopup::OnLocalRanking(const VexmoUserStatisticsClassic& ranking) {
  // Three values are taken from this answer, so duel statistics that are already in the model
  // stay.
  _model->UserStatistics.rank = ranking.rank;
  _model->UserStatistics.numberOfUsers = ranking.numberOfUsers;
  SetRating(ranking.rating);
  _statsSide->ShowRanking(_model->UserStatistics);
}

// ---- another player

void ProfilePopup::ShowOtherPlayer() {
  account::PublicUserState state = PublicStateOf(_model->UserData);
  _model->PartyProgression = state.GetPartyProgressionData();
  _model->TotalMedalsCount = state.GetTotalMedalsCount();
  // PartyProgression must be in the model by now, because ShowProgress hands it to the medals.
  ShowProgress(state.GetPartyMainProgressionData(), state.CurrentWinStreak(), !_model->HideViewMoreMedalsButton);

  _publicUserActionButtons->InitButtons(_model);

  VexmoStatisticsWrapper::GetUserStatistics(_model->UserData.userId)
      .Then(this, [this](const VexmoUserStatisticsClassic& statistics) { OnOtherStatistics(statistics); })
      .Catch(this, LogFailure);
}

void ProfilePopup::OnOtherStatistics(const VexmoUserStatisticsClassic& statistics) {
  _model->UserStatistics = statistics;
  _model->HasLoaded = true;
  _bestCategoryIconController->Init(statistics);

  // Asked for after the statistics are stored, since storing them later would overwrite the rating
  // set here. Without an entry, a known rating of 1200 stays 1200 and one of -1 becomes 0.
  VexmoStatisticsWrapper::GetV2ClassicRank(_model->UserData.userId)
      .Then(this,
            [this](const tracking::VexmoClassicRankStats& rank) {
              // Who has finished no duel has no such entry, and keeps the first rating that the lists show.
              SetRating(rank.ClassicRank.Null ? std::max(0, _model->UserData.rating) : rank.ClassicRank.Value);
              _loadingDots->SetActive(false);
            })
      .Catch(this, LogFailure)
      .Finally(this, [this] { Wink(); });
}

// ---- both

void ProfilePopup::SetRating(int rating) {
  // The headers read the user's rating and the statistics side reads the one in the statistics, so
  // both are set together.
  _model->UserData.rating = _model->UserStatistics.rating = rating;
  RefreshHeaders();
}

void ProfilePopup::RefreshHeaders() {
  if (!_model) return;
  VexmoUser& user = _model->UserData;
  const std::string name = user.username.value_or("");
  // The editor's card has just a front, so the back header is left out here.
  if (_model->IsAvatarEditor) return _profileHeader->Init(nullptr, name, user.rating, nullptr);  // it sets the face

  // PublicStateOf returns a temporary. This shared pointer keeps the progress alive while the
  // headers are given the raw one.
  const account::SharedProgress progress =
      economy::ProgressionManager::Instance().IsEnabled() ? PublicStateOf(user).GetUserState()->Progress : nullptr;
  for (const auto& header : {_profileHeader, _profileHeaderBack})
    header->Init(&user.GetCosmeticsData(), name, user.rating, progress.get());
}

// Known without an answer of the server.
void ProfilePopup::ShowProgress(const account::PartyProgressionDataMain& party, int streak, bool offersMedals) {
  _medalsArea->Init({_model->PartyProgression, _model->UserData}, offersMedals);
  _partyXpDisplay->SetProgress(party.Level, party.LevelProgress);
  _model->DailyQuizStreak = streak;
  _dailyQuizStreakCount->Content = std::to_string(streak);
}

void ProfilePopup::Wink() { _profileHeader->PlayAvatarAnimation(AvatarAnimationType::Wink); }

void ProfilePopup::Refresh() {
  if (!_model) return;
  if (_isLocalPlayer) {  // the editor above, or another device, may have changed name and face
    // The whole user is replaced next, and the rating with it. The one on the card may come from
    // the ranking's answer, so it is saved and put back by SetRating, which also redraws the
    // headers.
    const int rating = _model->UserData.rating;
    _model->UserData = VexmoUserExtensions::GetLocalUser();
    _usernameEditor->Show();
    SetRating(rating);
  }
  SetTheme(_model->UserData);
}

void ProfilePopup::SetTheme(VexmoUser user) {
  // A user without this state gets a null theme source.
  const auto& state = user.GetCosmeticsData().userState;
  _themableView->SetThemeForUser(state ? &state->CosmeticsPublicData : nullptr,
                                 VexmoUserExtensions::IsLocalUser(user.userId));
}

void ProfilePopup::SetThemeWithId(const std::optional<std::string>& themeId) {
  _themableView->SetThemeWithId(themeId, true);
}

const ui::ThemeData* ProfilePopup::GetCurrentTheme() const { return _themableView->Data(); }

void ProfilePopup::SetUsernameInModel(const std::string& username) {
  if (_model) _model->UserData.username = username;
  RefreshHeaders();
}

UserHeaderComponent& ProfilePopup::FrontHeader() const { return *_profileHeader; }
void ProfilePopup::SetStatsSideEnabled(bool isEnabled) { _statsSide->Object().SetActive(isEnabled); }

void ProfilePopup::Flip() {
  // A tap during a turn is dropped, because a second routine would rotate the same card.
  if (_flip.IsRunning() || !_model || _model->IsAvatarEditor) return;  // the editor's card has nothing on its back
  // The card turns at once even if the statistics are not there yet; the overlay covers the wait.
  // It is not needed on the way to the front or after a request that has ended.
  if (!_model->HasLoaded && _statistics.IsPending() && !_showingStatsSide) _waitForStatistics.emplace();
  _flip = StartRoutine(TurnOver());
}

Routine ProfilePopup::TurnOver() {
  // From the front the card turns from 0 to 90, jumps to -90 and turns on to 0. From the back the
  // signs are reversed. With a duration of 1 each half takes 0.5.
  const float edgeOn = _showingStatsSide ? -90 : 90;
  const double half = _flipCardDuration / 2;
  RectTransform& card = _popup->Transform;

  Tween::Scale(*_popup, Vector3{1, _flipCardScale, 1}, half).Ease(Ease::InQuad);
  const Tween turnAway = Tween::Rotation(*_popup, {0, edgeOn, 0}, half).Ease(Ease::InQuad);
  co_await turnAway;

  // Edge on, the card cannot be seen, so the jump and the change of sides go unnoticed. Coming in
  // from the opposite angle keeps the new side from being mirrored.
  card.Rotation.y = -edgeOn;
  // _showingStatsSide still names the side that is turning away, so the front is enabled exactly
  // when the back was showing.
  SetFrontEnabled(_showingStatsSide);
  SetStatsSideEnabled(!_showingStatsSide);
  // Must follow the enabling above, as an inactive side ignores the call. If the statistics are
  // still on their way, OnLocalStatistics calls it again.
  _statsSide->ShowStatistics(*_model);
  Tween::Scale(*_popup, 1, half).Ease(Ease::OutQuad);
  const Tween turnBack = Tween::Rotation(*_popup, {}, half).Ease(Ease::OutQuad);
  co_await turnBack;

  // Ends at exactly zero, so that no rest of the tween is left for the next turn.
  card.Rotation = {};
  _showingStatsSide = !_showingStatsSide;
}

void ProfilePopup::ListenToBackground() {
  // In a displayer of another kind there is no blur to listen to, and the close button remains.
  if (const auto* popups = dynamic_cast<ui::UIPopupDisplayer*>(ParentDisplayer()))
    popups->GetBlur()->Button().OnClick.Add({this, &ProfilePopup::Dismiss});
}

void ProfilePopup::Dismiss() {
  // A tap on the background can reach a card that lies under another view. Just the current view
  // may close, or the wrong one would be navigated away.
  if (!ParentDisplayer() || ParentDisplayer()->GetCurrentView() != this) return;
  Navigateback();
  OnDismissed();
}

const Register<ProfilePopup> registered;

}  // namespace vexmo::social
