/*
 * Opens a random duel from a row's button, provided that ActiveGamesLimiter allows one more game.
 */
#include "duel/lists/ActiveGamesLimiter.h"
#include "shell/home/HomeViewRows.h"
#include "shell/home/OpenDuel.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

class CellRandomOpponentButton : public ui::CellView<RandomOpponentCellData> {
 public:
  // Nothing in the row depends on its data, so there is nothing to fill in.
  void Init() override {}
  void Start() override { _button->OnClick.Add({this, &CellRandomOpponentButton::OnNewRandomGameButtonTapped}); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &CellRandomOpponentButton::_button)); }

 private:
  void OnNewRandomGameButtonTapped() {
    // The limit is asked at each tap, not when the row is built.
    if (duel::ActiveGamesLimiter::NewGameAllowed(true)) OpenRandomDuel();
  }

  Ref<ui::VXButton> _button;
};

}  // namespace

const Register<CellRandomOpponentButton> registered;

}  // namespace vexmo::shell
