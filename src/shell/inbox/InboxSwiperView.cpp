#include "shell/inbox/InboxSwiperView.h"

#include "engine/input/Input.h"
#include "engine/objects/Template.h"
#include "platform/ScreenReader.h"
#include "services/device/ApplicationPauseListener.h"

namespace vexmo::shell {

const RegisterComponent<InboxSwiperView> inboxSwiperView("InboxSwiperView");

void InboxSwiperView::Init(std::shared_ptr<InboxSwiperModel> model) {
  _model = std::move(model);
  for (int index = 0; index < _model->Count(); ++index) {
    auto& card = Instantiate(*_cardTemplate, _row);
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
  for (int index = _model->Count() - 1; const auto& card : _cards) {
    card->SetMessageData(_model->Messages()[index], {this, [this, index] { _model->SetCurrentIndex(index); }});
    --index;
  }
}

void InboxSwiperView::Spin() {
  if (!Object().IsActiveInHierarchy()) return;
  const float length = std::max(_animationLength - _animationLengthSwipeFactor * std::exchange(_swipeDistance, 0), 0.f);
  const Vector2 place{RowXFor(_model->CurrentIndex()), _row->Transform.AnchoredPosition.y};
  _spin.Stop();
  _spin = Tween::AnchoredPosition(*_row, place, length).Ease(Ease::OutCubic).OnComplete({this, [this] {
                                                                                           _indicator->SetCurrent(
                                                                                               _model->CurrentIndex());
                                                                                         }});
}

void InboxSwiperView::Update() {
  if (!_model || platform::ScreenReader::Get().IsEnabled()) return;
  if (!_press && !_spin.IsRunning() && (Input::WentDown() || Input::IsHeld())) BeginSwipe();
  if (!_press) return;
  if (!Input::IsHeld()) return EndSwipe();
  if (_press->movesRow) _row->Transform.AnchoredPosition.x = _press->rowX + Input::Position().x - _press->point.x;
}

void InboxSwiperView::BeginSwipe() {
  const Vector2 point = Input::Position();
  const bool isInside = !_swipeRect || _swipeRect->Transform.ContainsWorldPoint(point);
  _press = Press{point, _row->Transform.AnchoredPosition.x, isInside && _model->Count() > 1};
}

void InboxSwiperView::EndSwipe() {
  const Press press = *std::exchange(_press, std::nullopt);
  if (!press.movesRow) return;
  const Vector2 way = Input::Position() - press.point;
  _swipeDistance = std::hypot(way.x, way.y);
  if (_swipeDistance <= _minSwipeDist || std::abs(way.x) <= std::abs(way.y)) return Spin();  // back into place
  if (way.x > 0)
    _model->ShowPrevious();
  else
    _model->ShowNext();
}

}  // namespace vexmo::shell
