/*
 * Defines two rows with a button for new games and registers them together with the one from the
 * header.
 */
#include "shell/home/rows/NewGameRow.h"

#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::shell {

namespace {

class CellViewClassicHeader : public NewGameRow<HomeViewHeaderCellData> {
 public:
  void Init() override {
    NewGameRow::Init();
    // Looked up on the button itself; if it has no such element, the focus stays where it is.
    if (auto* element = _newGameButton->GetComponent<platform::ScreenReaderElement>())
      platform::ScreenReader::Get().Focus(*element);
  }
};

class CellViewStartClassicGame : public NewGameRow<StartClassicGameCellData> {};

}  // namespace

const Register<CellViewClassicHeader2, CellViewClassicHeader, CellViewStartClassicGame> registered;

}  // namespace vexmo::shell
