#include "shell/home/rows/NewGameRow.h"

#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::shell {

const RegisterComponent<CellViewClassicHeader2> header("CellViewClassicHeader2");

namespace {

class CellViewClassicHeader : public NewGameRow<HomeViewHeaderCellData> {
 public:
  void Init() override {
    NewGameRow::Init();
    if (auto* element = _newGameButton->GetComponent<platform::ScreenReaderElement>())
      platform::ScreenReader::Get().Focus(*element);
  }
};

class CellViewStartClassicGame : public NewGameRow<StartClassicGameCellData> {};

const RegisterComponent<CellViewClassicHeader> tallHeader("CellViewClassicHeader");
const RegisterComponent<CellViewStartClassicGame> startGame("CellViewStartClassicGame");

}  // namespace

}  // namespace vexmo::shell
