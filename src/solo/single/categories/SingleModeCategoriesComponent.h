#pragma once

#include "party/SingleModeViewComponent.h"
#include "questions/categories/CategoryButtons.h"
#include "solo/single/SingleModeGameData.h"
#include "solo/single/categories/DoubleTrouble.h"
#include "solo/single/categories/PreDeterminedCategory.h"
#include "solo/widgets/RerollButtons.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

// The first panel of a level: what it asks for, and the categories to play it in. A drawn offer is kept in the progress
// until one is chosen, so that leaving and coming back is no free draw.
class SingleModeCategoriesComponent : public party::SingleModeViewComponent {
 public:
  void Show(SingleModeGameData& gameData, Action<> onComplete);

  void Awake() override;

  static constexpr auto Fields() {
    using C = SingleModeCategoriesComponent;
    return ExtendFields<party::SingleModeViewComponent>(
        Field("level", &C::_levelText), Field("goal", &C::_goalText), Field("continues", &C::_continuesText),
        Field("swaps", &C::_swapsText), Field("title", &C::_title), Field("description", &C::_description),
        Field("picker", &C::_picker), Field("fixed", &C::_preDeterminedCategory), Field("double", &C::_doubleTrouble),
        Field("rainbow", &C::_rainbowButton), Field("rainbowPlay", &C::_rainbowPlayButton),
        Field("rerolls", &C::_rerolls));
  }

 private:
  using Ids = std::vector<std::string>;

  void ShowTitle(SingleModeLevelType type);
  void BuildOffer();
  void SetOffer(const Ids& ids);
  Ids RememberedOrDrawn(size_t count) const;
  bool HasReplaced(size_t count) const;  // the level's set categories by that many others, on this visit or before

  void ChooseOption(int index);
  void ChooseAll() { Choose(_offer); }
  void Choose(std::vector<questions::CategoryDataModel> categories);

  void OnReroll(int price);

  Ref<Text> _levelText, _goalText, _continuesText, _swapsText, _title, _description;
  Ref<questions::OldCategoryButtons> _picker;
  Ref<PreDeterminedCategory> _preDeterminedCategory;
  Ref<DoubleTrouble> _doubleTrouble;
  Ref<ui::VXButton> _rainbowButton, _rainbowPlayButton;
  Ref<RerollButtons> _rerolls;

  Ref<SingleModeGameData> _gameData;
  std::vector<questions::CategoryDataModel> _offer;
  Action<> _onComplete;  // until the player has chosen
};

}  // namespace vexmo::solo
