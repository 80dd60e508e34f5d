#pragma once

#include "ui/lists/ScrollerCellSource.h"

namespace vexmo::ui {

class ScrollerExtensions {
 public:
  // A cell that shows the record, used before or new; none when no template is made for it.
  static ListCell* GetCellViewByDataType(ListView& list, const ScrollerCellSource& cellSource,
                                         const CellDataRef& cellData);

  // To a share of the scroll size, from where the list is unless told otherwise.
  static void ScrollTo(ListView& list, float toNormalized, double time, double delay,
                       std::optional<float> fromPosition = {});
  static void ScrollToBottom(ListView& list, double time, double delay, std::optional<float> fromPosition = {});
  // By so many units, but not quite to the end.
  static void ScrollForwardPosition(ListView& list, float to, double time, double delay,
                                    std::optional<float> fromPosition = {});
  // To the top, once the layout has settled.
  static void ForceResetPosition(ListView& list);
};

}  // namespace vexmo::ui
