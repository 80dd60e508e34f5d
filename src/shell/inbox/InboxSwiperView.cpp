/*
 * Builds a row with one card per message and slides the whole row to bring the current one into
 * view. OnDragEnd turns a swipe into a new model index and leaves its length in _swipeDistance;
 * Spin, which listens for index changes, reads that length and moves the row. Init must run before
 * the rest, since the model and the cards come from it.
 */
#include "shell/inbox/InboxSwiperView.h"

#include "engine/objects/Template.h"
#include "platform/ScreenReader.h"
#include "services/device/ApplicationPauseListener.h"

namespace vexmo::shell {

void InboxSwiperView::Init(std::shared_ptr<InboxSwiperModel> model) {
  _model = std::move(model);
  for (int index = 0; index < _model->Count(); ++index) {
    auto& card = Instantiate(*_cardTemplate, _row);
    // Cards run leftward: with a spacing of 900 they stand at 0, -900 and -1800.
    card.Transform().AnchoredPosition.x = -float(index) * _spaceBetweenCards;
    if (auto* group = card.GetComponent<CanvasGroup>(); group && index > 0)
      Tween::Alpha(*group, 1, 0.35).From(0.f).Delay(0.2);
    _cards.emplace_back(card);
  }
  _indicator->Init(_model->Count(), _model->CurrentIndex());
  _model->OnIndexChanged.Add({this, &InboxSwiperView::Spin});
  services::ApplicationPauseListener::OnResumeEvent().Add({this, &InboxSwiperView::FillCards});  // another day, perhaps
  FillCards();
}

void InboxSwiperView::FillCards() {
  // The first card takes the last message, so three cards get 2, 1 and 0.
  for (int index = _model->Count() - 1; const auto& card : _cards) {
    card->SetMessageData(_model->Messages()[index], {this, [this, index] { _model->SetCurrentIndex(index); }});
    --index;
  }
}

void InboxSwiperView::Spin() {
  if (!Object().IsActiveInHierarchy()) return;
  // Swiping 1000 units cuts 0.4 to 0.39. The exchange resets the distance, so a later change
  // without a swipe gets the full length.
  const float length = std::max(_animationLength - _animationLengthSwipeFactor * std::exchange(_swipeDistance, 0), 0.f);
  const Vector2 place{RowXFor(_model->CurrentIndex()), _row->Transform.AnchoredPosition.y};
  _spin.Stop();
  _spin = Tween::AnchoredPosition(*_row, place, length).Ease(Ease::OutCubic).OnComplete({this, [this] {
                                                                                           _indicator->SetCurrent(
                                                                                               _model->CurrentIndex());
                                                                                         }});
}

bool InboxSwiperView::TakesDrag(const PointerEvent& event) {
  if (!_model || _model->Count() < 2 || _spin.IsRunning() || platform::ScreenReader::Get().IsEnabled()) return false;
  return !_swipeRect || _swipeRect->Transform.ContainsWorldPoint(event.start);
}

void InboxSwiperView::OnDragEnd(const PointerEvent& event) {
  const Vector2 way = event.position - event.start;
  _swipeDistance = way.Length();
  // OnDrag has already moved the row, so a rejected swipe still needs Spin.
  if (_swipeDistance <= _minSwipeDist || !event.IsAcross()) return Spin();  // back into place
  if (way.x > 0)
    _model->ShowPrevious();
  else
    _model->ShowNext();
}

const Register<InboxSwiperView> registered;

}  // namespace vexmo::shell
