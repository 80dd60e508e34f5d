/*
 * Shows the loading sign and moves the list's content so that the sign's room opens and closes
 * smoothly. SetLoading changes the top padding, shifts the content by the same amount and, unless
 * the list rests further down, starts a glide to 0 that LateUpdate carries on frame by frame. Both
 * share _currentOffset, the place last set or seen, by which LateUpdate notices that something
 * else has moved the list.
 */
#include "ui/lists/ScrollLoader.h"

#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::ui {

void ScrollLoader::Init(ListView& scroller, const ScrollerCellSource& source) {
  _scroller = scroller;
  const LoaderSmallCellData data(Terms::GENERAL_LOADING_CONTENT());
  const ListCell* original = source.GetTemplate(data);
  // Without a template there is no sign, but the room is still made.
  if (!original) return;
  ListCell& cell = Instantiate(*original, &scroller.Object());
  cell.Object().MoveToBack();  // rows that lie over it hide it
  _loader = dynamic_cast<CellLoaderSmall*>(&cell);
  _restingPlace = cell.Transform().AnchoredPosition.y;
}

void ScrollLoader::SetColor(const Colour& color) {
  if (_loader) _loader->SetColor(color);
}

void ScrollLoader::MoveContent(float offset) {
  ScrollView& scroll = _scroller->Scroll();
  scroll.SetPosition({scroll.Position().x, offset});  // also beyond the ends
  _currentOffset = scroll.Position().y;
}

void ScrollLoader::SetLoading(bool loading, bool onlyGFX) {
  if (_loader) _loader->SetActive(loading);
  if (onlyGFX || IsLoading == loading) return;
  IsLoading = loading;

  Insets padding = _scroller->Padding();
  const float oldTop = padding.top;
  padding.top = loading ? std::trunc(_loaderMargin) : 0;
  _scroller->SetPadding(padding);

  const float dragOffset = _firstLoad && !Draging() ? 0 : _scroller->ScrollPosition();
  _firstLoad = false;
  // Makes up for the changed padding: when it grows from 0 to 100, an offset of 0 becomes 100 and
  // the rows stay where they were seen.
  MoveContent(_currentOffset - (oldTop - padding.top));

  if (std::abs(dragOffset) > 1 && _elapsedAnimTime > _offsetDuration) {
    // On its way back from beyond an end, it would run on through the rows that come there.
    if (dragOffset < 0 || dragOffset > _scroller->ScrollSize()) _scroller->SetVelocity({});
    return;
  }
  _startOffset = _currentOffset;
  _currentTargetOffset = 0;
  _elapsedAnimTime = 0;
  const float pace = loading ? 0.7f : 1;
  // From 100 to 0 while loading this gives 100 * 0.35 * 0.7 / 100 = 0.245 seconds.
  _offsetDuration = std::abs((_currentTargetOffset - _startOffset) * _maxOffsetDuration * pace / _loaderMargin);
}

void ScrollLoader::LateUpdate() {
  if (!_scroller) return;
  // Whoever else has moved the list meanwhile goes first.
  if (std::abs(_scroller->ScrollPosition() - _currentOffset) > 1) _elapsedAnimTime = _offsetDuration;
  if (_elapsedAnimTime < _offsetDuration && !Draging()) {
    const float share = Ease::InOutSine.At(_elapsedAnimTime / _offsetDuration);
    MoveContent(Mix(_startOffset, _currentTargetOffset, share));
    _scroller->SetVelocity({});
  } else {
    _currentOffset = _scroller->ScrollPosition();
  }
  _elapsedAnimTime += static_cast<float>(Clock::DeltaTime());
  // The sign hangs on the list's own object, so it is moved by hand; beyond the top, where the
  // position is negative, it stays put.
  if (_loader) _loader->Transform().AnchoredPosition.y = _restingPlace + std::max(0.f, _scroller->ScrollPosition());
}

const Register<ScrollLoader> registered;

}  // namespace vexmo::ui
