/*
 * Moves through a row of pages by index, tag or swipe, all of which end in ShowIndex. It hides the
 * current page, shows the new one with clips that match the direction, and then tells the
 * listeners.
 */
#include "ui/pages/UIPageDisplayer.h"

#include <algorithm>

namespace vexmo::ui {

void UIPageDisplayer::Start() {
  UIViewDisplayer::Start();
  if (!_swipeManager) return;
  _swipeManager->OnSwipeLeft.Add({this, &UIPageDisplayer::OnSwipeLeft});
  _swipeManager->OnSwipeRight.Add({this, &UIPageDisplayer::OnSwipeRight});
}

UIViewController* UIPageDisplayer::ShowIndex(int index) {
  // Pages without a button are passed over in the direction of travel: from page 1, a hidden page
  // 2 leads to page 3. Past either end the result is null and the current page stays.
  for (; IsValid(index); index += _currentIndex < index ? 1 : -1) {
    const UIViewController& page = *_pages[size_t(index)];
    UIViewController* const current = GetCurrentView();
    // Asking for the page that is already in front only tells it so.
    if (current && index == _currentIndex && current->Object().IsActiveInHierarchy()) {
      current->NavBarTappedWhenActive();
      return current;
    }
    if (current && current->IsView(page.Name())) {
      current->Object().SetActive(true);
      return current;
    }
    // The very first page is shown even without a button.
    if (current && !page.ShowInNavBar()) continue;

    const bool isForward = _currentIndex < index;
    if (current) HideView(current, isForward ? _outLeft : _outRight);
    const ClipRef& clip = !current ? _default : isForward ? _inRight : _inLeft;
    UIViewController* const shown = ShowView(&page, clip, nullptr, _parentViewController);
    // Set before the events, so listeners that ask for CurrentIndex get the new page.
    _currentIndex = index;
    OnPageChanged(index);
    OnPageChangedVC(shown);
    return shown;
  }
  return nullptr;
}

UIViewController* UIPageDisplayer::ShowTag(std::string_view tag) {
  const auto found =
      std::find_if(_pages.begin(), _pages.end(), [&](const auto& page) { return page && page->IsView(tag); });
  return found == _pages.end() ? nullptr : ShowIndex(int(found - _pages.begin()));
}

void UIPageDisplayer::AddPage(UIViewController& view) {
  if (std::find(_pages.begin(), _pages.end(), &view) == _pages.end()) _pages.push_back(view);
}

bool UIPageDisplayer::TakesSwipes() const {
  // Without a canvas only SwipeDisabled decides.
  return !SwipeDisabled && (!_canvas || (_canvas->IsActiveAndEnabled() && _canvas->IsVisible));
}

void UIPageDisplayer::OnSwipeLeft() {
  // The content follows the finger, so a swipe to the left brings the page on the right.
  if (TakesSwipes()) ShowIndex(_currentIndex + 1);
}

void UIPageDisplayer::OnSwipeRight() {
  if (TakesSwipes()) ShowIndex(_currentIndex - 1);
}

const Register<UIPageDisplayer> registered;

}  // namespace vexmo::ui
