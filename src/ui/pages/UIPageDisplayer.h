#pragma once

#include "ui/displayers/UIViewDisplayer.h"
#include "ui/pages/SwipeManager.h"

namespace vexmo::ui {

// One of a row of pages. They slide in from the side where they lie and keep their state while others show.
class UIPageDisplayer : public UIViewDisplayer {
 public:
  Event<int> OnPageChanged;
  Event<UIViewController*> OnPageChangedVC;
  bool SwipeDisabled = false;

  // The page, or the next one in that direction that has a button in the navigation bar. None behind the last.
  UIViewController* ShowIndex(int index);
  UIViewController* ShowTag(std::string_view tag);
  void AddPage(UIViewController& view);

  const std::vector<Ref<UIViewController>>& Pages() const { return _pages; }
  int CurrentIndex() const { return _currentIndex; }  // -1 before the first

  void Start() override;

  static constexpr auto Fields() {
    using D = UIPageDisplayer;
    return ExtendFields<UIViewDisplayer>(Optional("parentView", &D::_parentViewController), Field("pages", &D::_pages),
                                         Field("startIndex", &D::_startIndex), Field("first", &D::_default),
                                         Field("inLeft", &D::_inLeft), Field("outLeft", &D::_outLeft),
                                         Field("inRight", &D::_inRight), Field("outRight", &D::_outRight),
                                         Optional("swipes", &D::_swipeManager), Optional("canvas", &D::_canvas));
  }

 protected:
  void OnInit() override { ShowIndex(_startIndex); }

 private:
  bool IsValid(int index) const { return index >= 0 && index < int(_pages.size()); }
  bool TakesSwipes() const;
  void OnSwipeLeft();
  void OnSwipeRight();

  Ref<UIViewController> _parentViewController;
  std::vector<Ref<UIViewController>> _pages;  // templates, or pages in the scene
  int _startIndex = 0;
  ClipRef _default, _inLeft, _outLeft, _inRight, _outRight;
  Ref<SwipeManager> _swipeManager;
  Ref<Canvas> _canvas;
  int _currentIndex = -1;
};

}  // namespace vexmo::ui
