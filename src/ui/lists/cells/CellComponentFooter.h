/*
 * Declares the footer cell, which ties ComponentFooterCellData to a background image;
 * ScrollerCellSource matches the two by the record type given to the base class.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::ui {

class CellComponentFooter : public CellView<ComponentFooterCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("background", &CellComponentFooter::_background));
  }

 private:
  Ref<Image> _background;
};

}  // namespace vexmo::ui
