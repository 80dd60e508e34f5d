/*
 * Cuts a flat list of cards into rows and shows each row in a fixed set of SocialCells.
 */
#include "shell/newgame/friends/SocialRow.h"

namespace vexmo::shell {

std::vector<std::shared_ptr<SocialRowCell>> SocialRowCell::RowsOf(const SmallCells& cells, float scale) {
  std::vector<std::shared_ptr<SocialRowCell>> rows;
  for (const auto& cell : cells) {
    // A row is begun for the first card and whenever the last row is full: 7 cards give rows of 3,
    // 3 and 1, and no cards give no row.
    if (rows.empty() || rows.back()->CellData.size() == Length)
      rows.emplace_back(std::make_shared<SocialRowCell>())->Scale = scale;
    rows.back()->CellData.push_back(cell);
  }
  return rows;
}

void SocialRow::Init() {
  _content->Transform.Scale = {_data->Scale, _data->Scale, 1};
  // Goes over the places, not the cards, so that places left over get null and hide.
  for (size_t place = 0; place < _cells.size(); ++place)
    _cells[place]->SetData(place < _data->CellData.size() ? _data->CellData[place] : nullptr);
}

const Register<SocialRow> registered;

}  // namespace vexmo::shell
