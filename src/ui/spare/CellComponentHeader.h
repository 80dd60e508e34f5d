/*
 * A list cell for ComponentHeaderCellData, with a text and a background that Init fills in.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::ui {

class CellComponentHeader : public CellView<ComponentHeaderCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    // Adds to the fields of ListCell; templates refer to these strings.
    return ExtendFields<ListCell>(Field("headerText", &CellComponentHeader::_headerText),
                                  Field("background", &CellComponentHeader::_background));
  }

 private:
  Ref<Text> _headerText;
  Ref<Image> _background;
};

}  // namespace vexmo::ui
