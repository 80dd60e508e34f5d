#pragma once

#include "engine/canvas/ScrollView.h"
#include "ui/navigation/UINavBarButton.h"
#include "ui/pages/UIPageDisplayer.h"

namespace vexmo::ui {

// A row of buttons, one for each page, that marks the page showing and keeps its button in sight.
class UINavBar : public Component {
 public:
  // Once more from the pages: new ones get buttons, the others' are used again.
  void Refresh();

  // By the index of their page; none for a page that isn't in the bar.
  const std::vector<Ref<UINavBarButton>>& Buttons() const { return _buttons; }

  void Start() override;
  void OnDestroy() override { Reset(); }

  static constexpr auto Fields() {
    using B = UINavBar;
    return FieldTable(Optional("pages", &B::_pageDisplayer), Field("button", &B::_navButtonTemplate),
                      Field("useDefaultIndicator", &B::_useDefaultIndicator), Optional("indicator", &B::_indicator),
                      Field("indicatorTime", &B::_indicatorAnimTime), Field("indicatorEase", &B::_indicatorAnimEase));
  }

 protected:
  void SetupInternal();

 private:
  UINavBarButton* MakeButton(size_t index);
  UINavBarButton* ButtonAt(int index) const;
  void SetCurrent(int index);
  void OnNavButtonClick(int index);
  void OnPageChanged(int index) { SetCurrent(index); }
  void SetIndicator(GameObject& target);
  static Routine MoveIndicator(Ref<UINavBar> bar, Ref<GameObject> target);
  void GoToSelected(int index);
  void Reset();

  Ref<UIPageDisplayer> _pageDisplayer;     // set where the bar is used
  Ref<UINavBarButton> _navButtonTemplate;  // for pages without one of their own
  bool _useDefaultIndicator = false;
  Ref<GameObject> _indicator;
  float _indicatorAnimTime = 0.5f;
  Ease _indicatorAnimEase = Ease::InOutExpo;
  std::vector<Ref<UINavBarButton>> _buttons;
  Ref<ScrollView> _scrollRect;
};

}  // namespace vexmo::ui
