/*
 * Describes a row of cards as data for a list, and the cell that shows it: RowsOf makes the data,
 * and Init hands the cards on to the SocialCells.
 */
#pragma once

#include "shell/newgame/friends/SocialCell.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::shell {

using SmallCells = std::vector<std::shared_ptr<SmallCellData>>;

struct SocialRowCell : ui::FixedCellData<420> {
  // RowsOf puts no more cards than this into a row. _cells needs as many places, since Init shows
  // no card beyond them.
  static constexpr size_t Length = 3;

  // As many rows as these cards fill.
  static std::vector<std::shared_ptr<SocialRowCell>> RowsOf(const SmallCells& cells, float scale = 1);

  float Scale = 1;
  SmallCells CellData;
};

class SocialRow : public ui::CellView<SocialRowCell> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("content", &SocialRow::_content), Field("cells", &SocialRow::_cells));
  }

 private:
  Ref<GameObject> _content;
  std::vector<Ref<SocialCell>> _cells;
};

}  // namespace vexmo::shell
