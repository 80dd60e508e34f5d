/*
 * Declares the cell for party medals and its data. The data holds its own progression and user,
 * because the badges popup is built from them only on a click. The counting is static, so it can
 * be done without a cell.
 */
#pragma once

#include <array>

#include "account/VexmoUser.h"
#include "platform/ScreenReaderElement.h"
#include "social/widgets/MedalComponent.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

struct ProfileMedalStatsCellData : ui::FixedCellData<400> {
  std::vector<account::PartyProgressionData> PartyProgression;
  account::VexmoUser UserData;

  // Takes both by value and moves them in, so a caller that passes lvalues keeps its own and one
  // that passes temporaries pays for no copy.
  ProfileMedalStatsCellData(std::vector<account::PartyProgressionData> progression, account::VexmoUser user)
      : PartyProgression(std::move(progression)), UserData(std::move(user)) {}
};

// A player's party medals, of all categories together.
class CellProfileMedalStats : public ui::CellView<ProfileMedalStatsCellData> {
 public:
  using Medals = std::array<int64_t, 3>;  // gold, silver, bronze
  static Medals GetMedalsFromProgression(const std::vector<account::PartyProgressionData>& progression);
  // For {1, 4, 3} this is 8. Init compares it with 0 to decide whether the button appears.
  static int64_t GetTotalMedalsCount(const Medals& medals) { return medals[0] + medals[1] + medals[2]; }

  void Init() override;
  void Init(const ProfileMedalStatsCellData& data, bool seeMoreEnabled);  // there is no more to see without a medal
  void SetMedals(const Medals& medals);
  // Does nothing in a view without the button. It ties the click to the current data, so call it
  // again after setting other data.
  void EnableSeeMoreMedalsButton(bool enable);

  static constexpr auto Fields() {
    using C = CellProfileMedalStats;
    return ExtendFields<ListCell>(Field("gold", &C::_goldMedalComponent), Field("silver", &C::_silverMedalComponent),
                                  Field("bronze", &C::_bronzeMedalComponent), Optional("seeMore", &C::_seeMoreButton),
                                  Field("spoken", &C::_spoken));
  }

 private:
  Ref<MedalComponent> _goldMedalComponent, _silverMedalComponent, _bronzeMedalComponent;
  Ref<ui::VXButton> _seeMoreButton;
  Ref<platform::ScreenReaderElement> _spoken;
};

}  // namespace vexmo::social
