/*
 * Declares the section title cell: Init copies the cell data into the title, background and
 * time-left label, and can run again for new data.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::questions {

// The title of a section of a list.
class CellViewClassicSubHeader : public ui::CellView<ui::SubHeaderCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    using C = CellViewClassicSubHeader;
    return ExtendFields<ListCell>(Field("text", &C::_text), Field("background", &C::_image),
                                  Field("timeLeft", &C::_timeLeftHeader), Field("timeLeftText", &C::_timeLeftText));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _image;
  Ref<GameObject> _timeLeftHeader;
  Ref<Text> _timeLeftText;

  // The title's colour before Init first changed it; the default for data without a HeaderColor.
  std::optional<Colour> _ownTextColour;
};

}  // namespace vexmo::questions
