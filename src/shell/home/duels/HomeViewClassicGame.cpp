/*
 * Fills a duel's card and answers its taps. Awake records the button's place and the font size as
 * laid out, then SetData stores a game and redraws every part from it, so a card can be given one
 * duel after another. CellType, together with IsLocalUserTurn for invites, chooses the text, the
 * button's style and the positions. Taps read the stored game again when they come.
 */
#include "shell/home/duels/HomeViewClassicGame.h"

#include "duel/DuelRules.h"
#include "services/texts/Localisation.h"
#include "services/time/TimeExtensions.h"
#include "shell/home/duels/DuelOutcome.h"
#include "social/avatar/UserAvatar.h"
#include "social/chat/ChatNotificationComponent.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/profile/ProfilePopup.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::shell {

using duel::GameBehaviourType;
using services::Localisation;
using ui::Colors;

void HomeViewClassicGame::Awake() {
  // Kept because ShowActionButton moves the button. Each offset starts from this place, so two
  // sent invites in a row, at an offset of 26, move it by 26 and not by 52.
  _buttonPosition = _actionButton->Transform().AnchoredPosition;
  // SetData overwrites the font size for scores, and words need the first one back.
  _wordSize = _info->FontSize;
  _backgroundButton->OnClick.Add({this, &HomeViewClassicGame::OnTapped});
  _actionButton->Button().OnClick.Add({this, &HomeViewClassicGame::OnTapped});
  _avatarButton->OnClick.Add({this, &HomeViewClassicGame::OnAvatarButtonPressed});
}

void HomeViewClassicGame::SetData(std::shared_ptr<duel::HomeViewGameData> gameData) {
  _gameData = std::move(gameData);
  Object().SetActive(bool(_gameData));
  // An empty place in a row ends here. The other methods read _gameData without a test and rely on
  // this.
  if (!_gameData) return;
  if (_gameData->GameType != duel::GameType::Classic)
    throw std::out_of_range("Only a classic duel has a card on the home page");

  const bool isWon = DuelOutcome::IsWon(*_gameData);
  _winMark->SetActive(isWon);
  _background->SetGradientColors(Colors::BlueColor, Colors::BlueColor);
  ShowOpponent();
  ShowTime();
  _info->Content = InfoText();
  // Only a duel under way shows a score here; invites and completed duels show words.
  _info->FontSize = IsUnderWay() ? _scoreSize : _wordSize;
  _info->SetColour(isWon ? Colors::OrangeYellowColor : Colors::LightBlueColor2);
  _infoContainer->SetActive(!_info->Content.empty());
  ShowActionButton();
  ShowChatBadge();
}

bool HomeViewClassicGame::IsUnderWay() const {
  return _gameData->CellType == duel::ClassicCellType::LocalUserTurn ||
         _gameData->CellType == duel::ClassicCellType::OpponentUserTurn;
}

bool HomeViewClassicGame::IsSentInvite() const {
  // In an invite, the local user's turn means that the player is the one who was challenged.
  // Without it, the invite is the player's own.
  return _gameData->CellType == duel::ClassicCellType::Invite && !_gameData->IsLocalUserTurn;
}

void HomeViewClassicGame::ShowOpponent() {
  auto& opponent = _gameData->OpponentUser;
  _avatar->Object().SetActive(opponent.has_value());
  // A duel may have no opponent yet; the card then shows this object instead of the avatar.
  _randomOpponent->SetActive(!opponent);
  if (opponent) _avatar->SetAvatar(opponent->GetCosmeticsData());
  _header->Content = _gameData->HeaderText;
  _header->SetColour(Colors::SoftWhiteColor);
  _header->Transform().AnchoredPosition.y = IsSentInvite() ? _headerInviteYPos : _headerStandardYPos;
}

void HomeViewClassicGame::ShowTime() {
  const bool isRunning = _gameData->Type == GameBehaviourType::ClassicDefault &&
                         _gameData->CellType != duel::ClassicCellType::Completed &&
                         _gameData->GameStatus != duel::ClassicGameStatusEnum::RandomUnstarted;  // it waits for ever
  _time->SetActive(isRunning);
  if (!isRunning) return;
  // The record is as old as the duel's last move, and so is its own text.
  _timeText->Content =
      services::TimeExtensions::GetTimeLeftShortText(_gameData->LastUpdated, duel::DuelRules::IdleLimitMinutes);
  _timeLabel->SpokenText = Localisation::Text("turn_expires_in") + ": " + _timeText->Content;
}

std::string HomeViewClassicGame::InfoText() const {
  const duel::HomeViewGameData& game = *_gameData;
  // Other types bring their finished text with them, so the cases below are for ClassicDefault
  // alone.
  if (game.Type != GameBehaviourType::ClassicDefault) return game.InfoText;
  switch (game.CellType) {
    case duel::ClassicCellType::LocalUserTurn:
    case duel::ClassicCellType::OpponentUserTurn:
      // While the player has still to move, the opponent's last round can be held back: its points
      // are taken off the total. On the opponent's turn the full score is shown.
      return DuelOutcome::ScoreText(
          game, game.IsLocalUserTurn && game.HideScoreForLastRound ? game.LastOpponentRoundScore : 0);
    case duel::ClassicCellType::Completed:
      return DuelOutcome::ResultText(game);
    case duel::ClassicCellType::Invite:
      // The empty text of a sent invite makes SetData hide the info container.
      return game.IsLocalUserTurn ? Localisation::Text("general_challenged_you") : "";
    case duel::ClassicCellType::Event:
      break;
  }
  throw std::out_of_range("A duel is no event");
}

void HomeViewClassicGame::ShowActionButton() {
  const auto show = [this](std::string text, const CardButtonStyle& style) {
    _actionButton->Show(std::move(text), style);
    // The position is set every time, also without an offset, since the card may have shown a sent
    // invite before.
    _actionButton->Transform().AnchoredPosition = _buttonPosition + Vector2{0, IsSentInvite() ? _inviteYOffset : 0};
    _ring->SetColour(style.Tint->Tint2);
  };
  if (_gameData->CellType == duel::ClassicCellType::Completed)
    return show(Localisation::Text("home_view_show"), _finished);
  // This has to come before the general test for invites, which would offer the player to accept
  // an invite of their own.
  if (IsSentInvite()) return show("", _sentInvite);
  if (_gameData->CellType == duel::ClassicCellType::Invite)
    return show(Localisation::Text("invite_popup_button_accept"), _receivedInvite);
  if (_gameData->CellType == duel::ClassicCellType::OpponentUserTurn)
    return show(Localisation::Text("games_their_move"), _opponentTurn);
  show(Localisation::Text("GAME_PLAY_BUTTON"), _localPlayerTurn);
}

void HomeViewClassicGame::ShowChatBadge() {
  using social::VexmoChatWrapper;
  const auto& opponent = _gameData->OpponentUser;
  // The opponent is tested first, as there is no userId to ask for without one. A game that
  // doesn't count unread messages gives 0.
  const int unread =
      opponent && _gameData->CountsUnread ? VexmoChatWrapper::GetUnreadMessagesCount(opponent->userId) : 0;
  // The number and the visibility are passed separately: three unread messages with the chat
  // disabled give 3 and false.
  _chatBadge->Init(unread, unread > 0 && VexmoChatWrapper::ChatIsEnabled(_gameData->GameStatus, opponent));
}

void HomeViewClassicGame::OnTapped() {
  // The copy also keeps the game alive until its Action has returned, even if SetData replaces
  // _gameData meanwhile.
  const auto game = _gameData;  // the tap may give this card another duel
  game->Action(game->RoomID);
}

void HomeViewClassicGame::OnAvatarButtonPressed() {
  if (!_gameData->OpponentUser) return;
  social::ProfileViewModel model(*_gameData->OpponentUser);
  // No new invite is offered from the profile while a duel with this opponent is under way.
  model.ShowInviteButton = !IsUnderWay();
  ui::UISystem::Instance()->GetPopupDisplayer()->NavigateBackAndKeepBlur();
  social::ProfilePopup::Open(model);
}

const Register<HomeViewClassicGame> registered;

}  // namespace vexmo::shell
