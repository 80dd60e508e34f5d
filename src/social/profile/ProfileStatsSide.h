#pragma once

#include "engine/objects/Component.h"

namespace vexmo {
class ScrollView;
}

namespace vexmo::account {
struct PartyProgressionDataMain;
}

namespace vexmo::ui {
class VXButton;
}

namespace vexmo::party {
class PartyXPDisplay;
}

namespace vexmo::social {

class CellProfileCategoriesStats;
class CellProfileCountryStats;
class CellProfileMedalStats;
class ProfileClassicStatsController;
struct ProfileViewModel;
struct VexmoUserStatisticsClassic;

// The back of the local player's card: their duels, place in the country, medals and categories.
class ProfileStatsSide : public Component {
 public:
  void Init(const ProfileViewModel& model, const account::PartyProgressionDataMain& party);  // without the duels
  // Once, when it is seen: its rings fill before the player's eyes.
  void ShowStatistics(const ProfileViewModel& model);
  void ShowRanking(const VexmoUserStatisticsClassic& statistics);

  void Awake() override;

  static constexpr auto Fields() {
    using S = ProfileStatsSide;
    return FieldTable(Field("classicStats", &S::_classicStats), Field("country", &S::_country),
                      Field("partyXp", &S::_partyXpDisplay), Field("medals", &S::_medals),
                      Field("categories", &S::_categories), Field("scroll", &S::_scroll),
                      Field("monthlyQuiz", &S::_monthlyQuizButton));
  }

 private:
  Ref<ProfileClassicStatsController> _classicStats;
  Ref<CellProfileCountryStats> _country;
  Ref<party::PartyXPDisplay> _partyXpDisplay;
  Ref<CellProfileMedalStats> _medals;
  Ref<CellProfileCategoriesStats> _categories;
  Ref<ScrollView> _scroll;
  Ref<ui::VXButton> _monthlyQuizButton;
  bool _showsStatistics = false;
};

}  // namespace vexmo::social
