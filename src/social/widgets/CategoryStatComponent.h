/*
 * Combines a ranked number with a bar and an icon, in a form that a pool can reuse. It overrides
 * only the Show with a position, and the using declaration keeps the other one callable.
 */
#pragma once

#include "services/caching/Pool.h"
#include "social/widgets/BaseStatComponent.h"
#include "social/widgets/PercentageStatsComponent.h"

namespace vexmo::social {

// A category's place among the player's, with its share of right answers.
class CategoryStatComponent : public BaseStatComponent, public services::IPoolable {
 public:
  using BaseStatComponent::Show;
  // `value` is a whole percentage, which the bar receives divided by 100.
  void Show(int position, const std::string& label, int value, const std::string& suffix, bool animate,
            double delay = 0) override;
  void SetIcon(const SpriteRef& sprite);

  // Hides the new object and resets its number and bar, so it waits unseen until it is fetched.
  void OnInstantiated() override;
  void OnFetched() override { Object().SetActive(true); }
  void OnReturned() override { Object().SetActive(false); }
  void Dispose() override { Object().Destroy(); }

  static constexpr auto Fields() {
    return ExtendFields<BaseStatComponent>(Field("bar", &CategoryStatComponent::_percentageStatsComponent),
                                           Field("icon", &CategoryStatComponent::_icon));
  }

 private:
  Ref<PercentageStatsComponent> _percentageStatsComponent;
  Ref<Image> _icon;
};

}  // namespace vexmo::social
