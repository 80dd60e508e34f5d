#pragma once

#include "ui/lists/ScrollerCellSource.h"
#include "ui/lists/cells/CellLoaderSmall.h"

namespace vexmo::ui {

// Shows above the rows that more are on their way. The rows make room for it, and close up again, without a jump.
class ScrollLoader : public Component {
 public:
  static constexpr int order = ListView::order + 1;  // has the last word on where the content is

  bool IsLoading = false;

  void Init(ListView& scroller, const ScrollerCellSource& source);
  // With `onlyGFX` the sign alone comes or goes, the room for it stays.
  void SetLoading(bool loading, bool onlyGFX);
  bool Draging() const { return _scroller && _scroller->Scroll().IsDragged(); }
  bool CanUpdateCells() const { return !IsLoading || !Draging(); }
  void SetColor(const Colour& color);

  void LateUpdate() override;

 private:
  void MoveContent(float offset);

  Ref<ListView> _scroller;
  Ref<CellLoaderSmall> _loader;  // scrolls out of sight with the rows
  float _restingPlace = 0;
  float _loaderMargin = 100;
  float _maxOffsetDuration = 0.35f;  // for the whole margin
  float _offsetDuration = 0;
  float _currentTargetOffset = 0;
  float _startOffset = 0;
  float _currentOffset = 0;
  float _elapsedAnimTime = 0;
  bool _firstLoad = true;
};

}  // namespace vexmo::ui
