/*
 * Declares the stage for choosing a category, which moves between three states: spinning in, open
 * for a choice, and blocked while a choice or a reroll is handled. SpinIn and AwaitReroll set the
 * blocker, and input counts again once it is lifted.
 */
#pragma once

#include <optional>

#include "duel/categories/CategoryChoices.h"
#include "duel/view/GameSubView.h"
#include "economy/counters/CurrencyCounter.h"
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::solo {
// Ref members need just the name here; code that uses the buttons has to include their header.
class RerollButtons;
}

namespace vexmo::duel {

// The stage on which the player opens a round with one of three categories, or has three others dealt for coins or a
// video.
class ClassicCategoriesViewController : public GameSubView {
 public:
  void SetModel(const ui::ViewModelRef&) override;
  std::string GetTrackingValue() const override;

  void Awake() override;

  static constexpr auto Fields() {
    using V = ClassicCategoriesViewController;
    return ExtendFields<UIViewController>(Field("choices", &V::_categoryChoices), Field("title", &V::_headerText),
                                          Field("rerolls", &V::_rerolls), Field("coins", &V::_coinCounter),
                                          Field("blocker", &V::_interactionBlocker));
  }

 private:
  void BuildCategories();
  void SpinIn();
  void SpinOut();
  void OnCategoryTapped(int option);
  // Both taps and purchases have to pass this test.
  bool TakesChoice() const { return IsOnStage() && !_interactionBlocker->IsActive(); }

  void RequestReroll();
  bool IsRerollUnderWay() const;
  void AwaitReroll();
  // May be called at any time, as it returns early when there is nothing new to deal.
  void DealAgain();

  Ref<CategoryChoices> _categoryChoices;
  Ref<Text> _headerText;
  Ref<solo::RerollButtons> _rerolls;
  Ref<GameObject> _interactionBlocker;
  Ref<economy::CurrencyCounter> _coinCounter;

  // Indexed by the place of the card that was tapped.
  std::vector<std::string> _categoryIds;
  std::optional<ui::LoadingOverlay> _rerollWait;
};

}  // namespace vexmo::duel
