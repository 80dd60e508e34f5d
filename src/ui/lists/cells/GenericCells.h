/*
 * Declares the plain rows that only take up room; dividers and empty rows can also close up, the
 * end filler can't.
 */
#pragma once

#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::ui {

class CellDivider : public CellView<DividerCellData> {
 public:
  void Init() override;
};

class CellEmpty : public CellView<EmptyCellData> {
 public:
  void Init() override;
};

class CellEndFiller : public CellView<CellEndFillerData> {
 public:
  void Init() override {}  // takes its room
};

}  // namespace vexmo::ui
