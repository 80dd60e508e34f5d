/*
 * Opens the menu of new games at a tap, and registers the button and the three rows that carry it,
 * each under a name given as text. One of the rows also moves the screen reader to its button when
 * it is filled.
 */
#include "shell/home/rows/NewGameButtons.h"

#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

void NewGameButton::OnNewRandomGameButtonTapped() {
  if (_isFullScreen) {
    ui::UISystem::Instance()->ShowFullScreen(_menu);
  } else {
    // A second tap would open another popup. `NewGameRow::Init` makes the button usable again.
    SetInteractable(false);
    ui::UISystem::Instance()->ShowPopup(_menu);
  }
  tracking::Tracking::TrackGuiInteractionAutoView(Name());
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 3);
}

namespace {

class CellViewClassicHeader : public NewGameRow<HomeViewHeaderCellData> {
 public:
  void Init() override {
    // Overriding hides the base's work, so it has to be called here, or the button would stay
    // blocked after a popup.
    NewGameRow::Init();
    // A button without such an element leaves the focus where it is.
    if (auto* element = _newGameButton->GetComponent<platform::ScreenReaderElement>())
      platform::ScreenReader::Get().Focus(*element);
  }
};

class CellViewStartClassicGame : public NewGameRow<StartClassicGameCellData> {};

const RegisterComponent<NewGameButton> newGameButton("NewGameButton");
const RegisterComponent<CellViewClassicHeader> tallHeader("CellViewClassicHeader");
const RegisterComponent<CellViewClassicHeader2> header("CellViewClassicHeader2");
const RegisterComponent<CellViewStartClassicGame> startGame("CellViewStartClassicGame");

}  // namespace

}  // namespace vexmo::shell
