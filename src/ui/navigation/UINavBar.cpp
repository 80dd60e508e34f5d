/*
 * Builds a row of page buttons and keeps it in step with the page displayer. A tap only asks the
 * displayer for a page; the marking changes when OnPageChanged comes back, so the displayer alone
 * decides which page is current. Setup subscribes to the displayer and to language changes, and
 * Reset undoes both, so Refresh runs Reset first.
 */
#include "ui/navigation/UINavBar.h"

#include "engine/objects/Template.h"
#include "services/routines/RoutineRunner.h"
#include "services/texts/Localisation.h"

namespace vexmo::ui {

void UINavBar::Start() {
  _scrollRect = GetComponent<ScrollView>();
  SetupInternal();
}

void UINavBar::SetupInternal() {
  const auto& pages = _pageDisplayer->Pages();
  // Grows but never shrinks: when five pages become four, the fifth button keeps its slot, and
  // Reset has left it inactive.
  if (_buttons.size() < pages.size()) _buttons.resize(pages.size());
  for (size_t i = 0; i < pages.size(); ++i) {
    if (!_buttons[i] && pages[i]->ShowInNavBar()) _buttons[i] = MakeButton(i);
    if (!_buttons[i]) continue;
    _buttons[i]->Object().SetActive(true);
    _buttons[i]->Init({*pages[i], int(i), {this, &UINavBar::OnNavButtonClick}});
  }
  _pageDisplayer->OnPageChanged.Add({this, &UINavBar::OnPageChanged});
  services::Localisation::LanguageChanged().Add({this, &UINavBar::Refresh});
  // Init clears the flags but not the look, so the marking is set afresh for all buttons.
  SetCurrent(_pageDisplayer->CurrentIndex());
}

UINavBarButton* UINavBar::MakeButton(size_t index) {
  GameObject* own = _pageDisplayer->Pages()[index]->NavButtonTemplate();
  GameObject& original = own ? *own : _navButtonTemplate->Object();
  GameObject& made = Instantiate(original, _scrollRect ? &_scrollRect->Content() : &Object());
  // A page that came late stands where its index says.
  for (size_t next = index + 1; next < _buttons.size(); ++next)
    if (_buttons[next]) {
      // With buttons for pages 0 and 2, one made for page 1 takes the place of button 2. When no
      // later button exists, it stays where it was put.
      made.SetSiblingIndex(_buttons[next]->Object().SiblingIndex());
      break;
    }
  return made.GetComponent<UINavBarButton>();
}

UINavBarButton* UINavBar::ButtonAt(int index) const {
  return index >= 0 && size_t(index) < _buttons.size() ? _buttons[size_t(index)].Get() : nullptr;
}

void UINavBar::Refresh() {
  Reset();
  SetupInternal();
}

void UINavBar::Reset() {
  for (const auto& button : _buttons)
    if (button) {
      button->Dispose();
      button->Object().SetActive(false);
    }
  if (_pageDisplayer) _pageDisplayer->OnPageChanged.Remove({this, &UINavBar::OnPageChanged});
  services::Localisation::LanguageChanged().Remove({this, &UINavBar::Refresh});
  if (_indicator) Tween::StopAllOf(*_indicator);
}

void UINavBar::OnNavButtonClick(int index) { _pageDisplayer->ShowIndex(index); }

void UINavBar::SetCurrent(int index) {
  UINavBarButton* const current = ButtonAt(index);
  for (const auto& button : _buttons)
    if (button && button.Get() != current) button->SetAsDefault();
  // A page without a button leaves all buttons in their default look, and the indicator and the
  // scrolling stay where they were.
  if (!current) return;
  current->SetAsSelected();
  if (_useDefaultIndicator) SetIndicator(current->Object());
  GoToSelected(index);
}

void UINavBar::SetIndicator(GameObject& target) {
  if (_indicator) services::RoutineRunner::Run(MoveIndicator(this, target), "FullscreenLoadingIndicator");
}

// The button has its place only when the frame has been laid out.
Routine UINavBar::MoveIndicator(Ref<UINavBar> bar, Ref<GameObject> target) {
  co_await EndOfFrame();
  // The bar, indicator or target may have gone during the wait, so they are looked at again before
  // use.
  if (!bar || !bar->_indicator || !target) co_return;
  GameObject& indicator = *bar->_indicator;
  const RectTransform& to = target->Transform;
  const double seconds = bar->_indicatorAnimTime;
  // Stopped once, ahead of the five tweens; inside the lambda it would stop those just begun.
  Tween::StopAllOf(indicator);
  const auto move = [&](Vector2 RectTransform::*member) {
    Tween::Of(indicator, member, to.*member, seconds).Ease(bar->_indicatorAnimEase);
  };
  move(&RectTransform::Pivot);
  move(&RectTransform::AnchoredPosition);
  move(&RectTransform::AnchorMin);
  move(&RectTransform::AnchorMax);
  move(&RectTransform::SizeDelta);
}

void UINavBar::GoToSelected(int index) {
  const UINavBarButton* button = ButtonAt(index);
  if (!_scrollRect || !button) return;
  const Rect content = _scrollRect->Content().Transform.Rect();
  const float place = button->Transform().LocalPosition().x - content.x;
  const float half = _scrollRect->Transform().Size().x / 2;
  float share = 0;
  // Near the right end the share is 1, near the left end 0, else the button's part of the width.
  // With a content of 1000 and a view of 400, half is 200: a button at 900 gives 1, at 500 gives
  // 0.5 and at 100 gives 0.
  if (content.width > 0 && content.width - place < half)
    share = 1;
  else if (content.width > 0 && place >= half)
    share = place / content.width;
  Tween::Of(*_scrollRect, &ScrollView::HorizontalShare, &ScrollView::SetHorizontalShare, share, 0.3);
}

const Register<UINavBar> registered;

}  // namespace vexmo::ui
