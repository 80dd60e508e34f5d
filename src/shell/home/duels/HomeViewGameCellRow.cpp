/*
 * Fills a row of game cells from the row's data.
 */
#include "shell/home/duels/HomeViewGameCellRow.h"

#include "shell/home/duels/HomeViewClassicGame.h"

namespace vexmo::shell {

void HomeViewGameCellRow::Init() {
  _loader->SetActive(_data->ShowLoader);
  // No more cells than `GameRowCell::Length` may be wired up, or `at` throws.
  for (size_t place = 0; place < _gameCells.size(); ++place) _gameCells[place]->SetData(_data->Games.at(place));
}

const Register<HomeViewGameCellRow> registered;

}  // namespace vexmo::shell
