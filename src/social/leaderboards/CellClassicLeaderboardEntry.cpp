/*
 * Draws one player's row from its cell data and opens their profile on a tap. Awake connects the
 * button, while Init sets both outcomes of each choice, so that filling the same cell again leaves
 * nothing behind from the row before.
 */
#include "social/leaderboards/CellClassicLeaderboardEntry.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Culture.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"
#include "social/profile/ProfilePopup.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

using ui::Colors;

void CellClassicLeaderboardEntry::Awake() { _button->OnClick.Add({this, &CellClassicLeaderboardEntry::OnClick}); }

void CellClassicLeaderboardEntry::Init() {
  const bool isLocalUser = account::VexmoUserExtensions::IsLocalUser(_data->User.userId);
  // Stripes the list: places 1 and 3 get one blue, 2 and 4 the other.
  _background->SetColour(_data->Position % 2 == 1 ? Colors::BabyBlueColor : Colors::LightBlueColor);
  _localUserBackground->SetActive(isLocalUser);
  _positionComponent->Set(_data->Position, isLocalUser);
  _avatar->SetAvatar(_data->User.GetCosmeticsData());
  _usernameText->Content =
      isLocalUser ? services::Localisation::Text("GENERAL_YOU") : _data->User.username.value_or("");
  _scoreBackground->SetColour(isLocalUser ? Colors::TerracotaColor : Colors::ClearBlueColor);
  _scoreText->Content = Culture::Grouped(_data->Points);
  // Comes after the name has been set, because it reads that text back. The local player in third
  // place might be spoken as "3, You, 1250", with the points ungrouped.
  _button->Object().GetComponent<platform::ScreenReaderElement>()->SpokenText =
      fmt::format("{}, {}, {}", _data->Position, _usernameText->PlainContent(), _data->Points);
}

void CellClassicLeaderboardEntry::OnClick() {
  ProfileViewModel model(_data->User);
  model.ShowInviteButton = _data->ShowInviteButton;
  ProfilePopup::Open(model);
}

const Register<CellClassicLeaderboardEntry> registered;

}  // namespace vexmo::social
