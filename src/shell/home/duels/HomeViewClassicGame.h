/*
 * Declares a card that can be refilled: SetData stores one duel, and the private methods and tap
 * handlers all work from that stored game. Awake has to run before the first SetData, because the
 * layout values it records are used there.
 */
#pragma once

#include "duel/lists/HomeViewGameData.h"
#include "platform/ScreenReaderElement.h"
#include "shell/home/duels/CardButton.h"

namespace vexmo::social {
// Declared only, as this header holds nothing but references to them; the source file includes the
// full types.
class ChatNotificationComponent;
class UserAvatar;
}  // namespace vexmo::social

namespace vexmo::shell {

// The card of one duel: the opponent, how it stands, and what a tap will do.
class HomeViewClassicGame : public Component, public platform::SpokenItem {
 public:
  void SetData(std::shared_ptr<duel::HomeViewGameData> gameData);  // none hides the card
  // Follows the stored duel, so a refilled card answers with the new room's id and an empty one
  // with an empty id.
  std::string ItemId() const override { return _gameData ? _gameData->RoomID : ""; }

  void Awake() override;

  static constexpr auto Fields() {
    using G = HomeViewClassicGame;
    return FieldTable(
        Field("background", &G::_background), Field("avatar", &G::_avatar), Field("ring", &G::_ring),
        Field("randomOpponent", &G::_randomOpponent), Field("winMark", &G::_winMark), Field("header", &G::_header),
        Field("info", &G::_info), Field("infoContainer", &G::_infoContainer), Field("time", &G::_time),
        Field("timeText", &G::_timeText), Field("timeLabel", &G::_timeLabel), Field("actionButton", &G::_actionButton),
        Field("backgroundButton", &G::_backgroundButton), Field("avatarButton", &G::_avatarButton),
        Field("chatBadge", &G::_chatBadge), Field("headerStandardY", &G::_headerStandardYPos),
        Field("headerInviteY", &G::_headerInviteYPos), Field("scoreSize", &G::_scoreSize),
        Field("inviteYOffset", &G::_inviteYOffset), Field("localPlayerTurn", &G::_localPlayerTurn),
        Field("opponentTurn", &G::_opponentTurn), Field("finished", &G::_finished),
        Field("receivedInvite", &G::_receivedInvite), Field("sentInvite", &G::_sentInvite));
  }

 private:
  // True for both players' turns, but not for invites or completed duels. Like the other private
  // methods, it needs a stored game.
  bool IsUnderWay() const;
  bool IsSentInvite() const;
  void ShowOpponent();
  void ShowTime();
  // An empty result is allowed and hides the info container; an Event cell of a ClassicDefault
  // duel makes it throw.
  std::string InfoText() const;
  void ShowActionButton();
  void ShowChatBadge();
  // Serves both the background and the action button, so a tap on either does the same.
  void OnTapped();
  void OnAvatarButtonPressed();

  Ref<ui::UIGradient> _background;
  Ref<social::UserAvatar> _avatar;
  Ref<social::ChatNotificationComponent> _chatBadge;
  Ref<Image> _ring;
  Ref<GameObject> _randomOpponent, _winMark, _infoContainer, _time;
  Ref<Text> _header, _info, _timeText;
  Ref<platform::ScreenReaderElement> _timeLabel;
  Ref<CardButton> _actionButton;
  Ref<ui::VXButton> _backgroundButton, _avatarButton;
  // The header stands at the invite height only for invites the player has sent; received ones use
  // the standard height.
  float _headerStandardYPos = 0, _headerInviteYPos = 0;
  float _scoreSize = 40;  // larger than the words that stand in its place
  // Added to the button's recorded place for a sent invite, whose button shows no text.
  float _inviteYOffset = 26;
  // One style for each state that ShowActionButton tells apart. Each needs its Tint, which is read
  // for the button and for the ring.
  CardButtonStyle _localPlayerTurn, _opponentTurn, _finished, _receivedInvite, _sentInvite;

  // Null until the first SetData and whenever the card is hidden. It is shared, so a tap can hold
  // on to its game while the card gets another.
  std::shared_ptr<duel::HomeViewGameData> _gameData;
  // This and _wordSize are recorded once in Awake and never changed afterwards.
  Vector2 _buttonPosition;
  float _wordSize = 0;
};

}  // namespace vexmo::shell
