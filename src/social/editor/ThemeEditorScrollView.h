/*
 * Declares the scroller that builds its rows from a ThemeEditorViewModel.
 */
#pragma once

#include "social/editor/ThemeEditorViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::social {

class ThemeEditorScrollView : public ui::BaseScroller<ThemeEditorViewModel> {
 protected:
  void AddCells() override;
};

}  // namespace vexmo::social
