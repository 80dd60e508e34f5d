#include "social/leaderboards/CellClassicLeaderboardEntry.h"

#include "account/VexmoUserExtensions.h"
#include "services/texts/Localisation.h"
#include "social/profile/ProfilePopup.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

using ui::Colors;

const RegisterComponent<CellClassicLeaderboardEntry> cellClassicLeaderboardEntry("CellClassicLeaderboardEntry");

void CellClassicLeaderboardEntry::Awake() { _button->OnClick.Add({this, &CellClassicLeaderboardEntry::OnClick}); }

void CellClassicLeaderboardEntry::Init() {
  const bool isLocalUser = account::VexmoUserExtensions::IsLocalUser(_data->User.userId);
  const Colour accent = isLocalUser ? Colors::TerracotaColor : Colors::ClearBlueColor;
  _background->SetColour(_data->Position % 2 == 1 ? Colors::BabyBlueColor : Colors::LightBlueColor);
  _localUserBackground->SetActive(isLocalUser);
  ShowPosition(_data->Position);
  _positionBackground->SetColour(accent);
  _avatar->SetAvatar(_data->User.GetCosmeticsData());
  _usernameText->Content =
      isLocalUser ? services::Localisation::Text("GENERAL_YOU") : _data->User.username.value_or("");
  _scoreBackground->SetColour(accent);
  _scoreText->Content = std::to_string(_data->Points);
}

void CellClassicLeaderboardEntry::ShowPosition(int position) {
  const bool hasMedal = position >= 1 && position <= int(_medalSprites.size());
  _medal->Object().SetActive(hasMedal);
  _positionBackground->Object().SetActive(!hasMedal);
  if (hasMedal) _medal->SetSprite(_medalSprites[position - 1]);
  _positionText->Content = std::to_string(position);
}

void CellClassicLeaderboardEntry::OnClick() {
  ProfileViewModel model(_data->User);
  model.UserStatistics.reset();
  model.ShowInviteButton = _data->ShowInviteButton;
  ProfilePopup::Open(model);
}

}  // namespace vexmo::social
