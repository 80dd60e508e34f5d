/*
 * The cell of the classic duel, with two ways on: the card starts a duel with a random opponent,
 * while the friend button only publishes a message and leaves it to the listeners what happens.
 */
#include "duel/lists/ActiveGamesLimiter.h"
#include "services/bus/Broadcaster.h"
#include "shell/home/OpenDuel.h"
#include "shell/newgame/NewGamePopupView.h"
#include "shell/newgame/modes/ModeCard.h"
#include "shell/newgame/modes/ModeCellData.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

class ClassicDuelCell : public ui::CellView<newgame::ClassicDuelCellData> {
 public:
  void Init() override { _card->PlayIntro(); }

  void Awake() override {
    _card->OnPlay.Add({this, &ClassicDuelCell::OnRandomOpponent});
    _friendButton->OnClick.Add({this, [] { services::Broadcaster::Publish(FriendsButtonPressedMessage()); }});
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("card", &ClassicDuelCell::_card),
                                  Field("friendButton", &ClassicDuelCell::_friendButton));
  }

 private:
  void OnRandomOpponent() {
    // Asked before the menu closes, so that a refusal leaves the player where they were.
    if (!duel::ActiveGamesLimiter::NewGameAllowed(true)) return;
    // The other mode cells start their mode first and close the menu afterwards; here the menu
    // goes first.
    _card->CloseMenu();
    OpenRandomDuel();
  }

  Ref<ModeCard> _card;
  Ref<Button> _friendButton;
};

}  // namespace

const Register<ClassicDuelCell> registered;

}  // namespace vexmo::shell
