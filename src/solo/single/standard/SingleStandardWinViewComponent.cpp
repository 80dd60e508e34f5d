/*
 * Fills the win panel with the local player and the finished level, then waits for a tap on
 * continue.
 */
#include "solo/single/standard/SingleStandardWinViewComponent.h"

#include "account/LocalPlayer.h"
#include "engine/core/Strings.h"
#include "services/audio/GameSounds.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

void SingleStandardWinViewComponent::Show(const SingleModeGameData& gameData, Action<> onComplete) {
  Activate(0, {this, [this] { _userAvatar->PlayAnimation(social::AvatarAnimationType::Excited); }});
  services::GameSounds::PlayMusicMatchWon();
  _userAvatar->SetLocalUserAvatar();
  // Without a username the text is emptied, so no earlier name stays.
  _userName->Content = account::UserData().GetUsername().value_or("");
  _levelText->Content = FillIn(services::Localisation::Text("single_mode_you_completed_level"),
                               {std::to_string(gameData.DisplayedLevelNumber)});
  // The tap clears the event, because each Show adds a handler and an old one would call its own
  // onComplete again.
  _continueButton->OnClick.Add({this, [this, onComplete] {
                                  _continueButton->OnClick.Clear();
                                  onComplete();
                                }});
}

const Register<SingleStandardWinViewComponent> registered;

}  // namespace vexmo::solo
