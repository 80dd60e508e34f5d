#pragma once

#include "ui/widgets/toggles/CarouselIndicator.h"

namespace vexmo::ui {

// The row of dots below pages that are swiped: the one that is shown stands out.
class CarouselIndicatorBar : public Component {
 public:
  void Init(int amount, int firstIndex);  // a single page has no dots
  void SetCurrent(int index);
  void OnModuleChanged(int index) { SetCurrent(index); }
  void Clear();

  static constexpr auto Fields() { return FieldTable(Field("dot", &CarouselIndicatorBar::_indicatorTemplate)); }

 private:
  Ref<CarouselIndicator> _indicatorTemplate;
  std::vector<Ref<CarouselIndicator>> _indicators;
};

}  // namespace vexmo::ui
