/*
 * Fills one home row from a HomeViewGameCellData and hands taps on its button to that data's own
 * Action. Init writes the widgets in one pass: the text comes from InfoText, the timer's
 * visibility from IsTimeShown, the button from ShowButton. A ClassicDefault duel gets its text
 * worked out here, mostly with DuelOutcome, whereas other types bring theirs ready. CellType,
 * GameStatus and IsLocalUserTurn are separate fields, and the helpers differ in which of them they
 * go by.
 */
#include "duel/lists/HomeViewGameCellData.h"
#include "services/texts/Localisation.h"
#include "shell/home/duels/CardButton.h"
#include "shell/home/duels/DuelOutcome.h"
#include "social/avatar/UserAvatar.h"
#include "social/chat/ChatNotificationComponent.h"
#include "social/chat/VexmoChatWrapper.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::shell {

namespace {

using duel::ClassicGameStatusEnum;
using duel::GameBehaviourType;
using services::Localisation;

// A row that shows a single game, as a special quiz describes itself.
class CellViewClassicGame : public ui::CellView<duel::HomeViewGameCellData> {
 public:
  // Attached here rather than in Init, so that filling the row again adds no second handler.
  void Awake() override { _button->Button().OnClick.Add({this, &CellViewClassicGame::OnTapped}); }

  void Init() override {
    if (!_data) return Log::Error("Data passed to {} was null", Name());
    auto& opponent = _data->OpponentUser;
    // Without an opponent or a room the badge gets 0, and a missing opponent is not dereferenced.
    _chatBadge->Init(
        opponent && !_data->RoomID.empty() ? social::VexmoChatWrapper::GetUnreadMessagesCount(opponent->userId) : 0,
        true);
    _avatar->Object().SetActive(opponent.has_value());
    _randomOpponent->SetActive(!opponent);
    if (opponent) _avatar->SetAvatar(opponent->GetCosmeticsData());
    _avatarBackground->SetColour(_data->PrimaryColor);
    _header->Content = _data->HeaderText;
    _time->SetActive(IsTimeShown());
    _timeText->Content = _data->TimeText;
    _info->Content = InfoText();
    // The type is tested first, so a special quiz keeps the grey and DuelOutcome is not asked
    // about it.
    const bool isWon = _data->Type == GameBehaviourType::ClassicDefault && DuelOutcome::IsWon(*_data);
    _info->SetColour(isWon ? ui::Colors::OrangeYellowColor : ui::Colors::BlueGreyTwoColor);
    ShowButton();
  }

  static constexpr auto Fields() {
    using C = CellViewClassicGame;
    return ExtendFields<ListCell>(Field("avatarBackground", &C::_avatarBackground), Field("avatar", &C::_avatar),
                                  Field("randomOpponent", &C::_randomOpponent), Field("header", &C::_header),
                                  Field("info", &C::_info), Field("time", &C::_time), Field("timeText", &C::_timeText),
                                  Field("button", &C::_button), Field("chatBadge", &C::_chatBadge),
                                  Field("localPlayerTurn", &C::_localPlayerTurn),
                                  Field("opponentTurn", &C::_opponentTurn), Field("rematch", &C::_rematch));
  }

 private:
  // A special quiz shows its time while it is unexpired and the player's turn; a default duel does
  // until it is completed, unless it is RandomUnstarted.
  bool IsTimeShown() const {
    if (_data->Type == GameBehaviourType::ClassicSpecial)
      return !_data->IsExpired && _data->CellType == duel::ClassicCellType::LocalUserTurn;
    if (_data->GameStatus == ClassicGameStatusEnum::RandomUnstarted) return false;  // it waits for ever
    return _data->Type == GameBehaviourType::ClassicDefault && _data->CellType != duel::ClassicCellType::Completed;
  }

  std::string InfoText() const {
    if (_data->Type != GameBehaviourType::ClassicDefault) return _data->InfoText;
    switch (_data->CellType) {
      case duel::ClassicCellType::LocalUserTurn:
      case duel::ClassicCellType::OpponentUserTurn:
        // The last round's score goes along during the player's own turn; otherwise 0 takes its
        // place.
        return DuelOutcome::ScoreText(*_data, _data->IsLocalUserTurn ? _data->LastRoundScore : 0);
      case duel::ClassicCellType::Completed:
        return ResultText();
      case duel::ClassicCellType::Invite:
        return _data->IsLocalUserTurn ? Localisation::Text("GAME_YOUR_TURN") : WaitingText();
      case duel::ClassicCellType::Event:
        break;
    }
    throw std::out_of_range("A duel is no event");
  }

  // This record knows its players as A, who invited, and B.
  std::string ResultText() const {
    // Works on a copy, as the give-up flag is set for DuelOutcome and the row's data must stay as
    // it came. If B is local and only A gave up, both halves are false, so the local player did
    // not give up.
    duel::HomeViewGameData game = *_data;
    game.DidLocalUserGiveUp =
        (_data->PlayerAGaveUp && _data->IsPlayerALocal) || (_data->PlayerBGaveUp && _data->IsPlayerBLocal);
    const std::string text = DuelOutcome::ResultText(game);
    return text == Localisation::Text("GAME_YOU_LOST") ? Localisation::Text("GAMES_LOSS") : text;
  }

  std::string WaitingText() const {
    if (_data->GameStatus == ClassicGameStatusEnum::NotSet) return {};
    if (_data->GameStatus == ClassicGameStatusEnum::Invite) return Localisation::Text("GAMES_INVITE_ANSWER_WAITING");
    // RoundIndex counts from 0: index 2 reads as round 3.
    return FillIn(Localisation::Text("GAMES_PLAYING_ROUND_X"), {std::to_string(_data->RoundIndex + 1)});
  }

  void ShowButton() {
    // The ended states come first, so such a game offers a rematch even if IsLocalUserTurn is
    // still set.
    if (_data->GameStatus == ClassicGameStatusEnum::Finished || _data->GameStatus == ClassicGameStatusEnum::TimedOut)
      _button->Show(Localisation::Text("GAME_REMATCH_BUTTON"), _rematch);
    else if (_data->IsLocalUserTurn)
      _button->Show(Localisation::Text("GAME_YOUR_TURN"), _localPlayerTurn);
    else if (_data->CellType == duel::ClassicCellType::OpponentUserTurn)
      _button->Show(Localisation::Text("games_their_move"), _opponentTurn);
  }

  void OnTapped() {
    if (const auto game = _data) game->Action(game->RoomID);
  }

  Ref<Image> _avatarBackground;
  Ref<social::UserAvatar> _avatar;
  Ref<GameObject> _randomOpponent, _time;
  Ref<Text> _header, _info, _timeText;
  Ref<CardButton> _button;
  Ref<social::ChatNotificationComponent> _chatBadge;
  CardButtonStyle _localPlayerTurn, _opponentTurn, _rematch;
};

}  // namespace

const Register<CellViewClassicGame> registered;

}  // namespace vexmo::shell
