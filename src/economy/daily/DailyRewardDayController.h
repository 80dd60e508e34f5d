#pragma once

#include "economy/daily/DailyRewardsConfig.h"
#include "engine/canvas/Text.h"
#include "ui/widgets/looks/CustomColor.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::economy {

// One day of the streak, with the first item of its reward.
class DailyRewardDayController : public Component {
 public:
  // The day counts from 0. One that repeats for ever gets a plus sign.
  void Init(int day, const DailyRewardData& reward, bool alreadyClaimed, bool repeats);
  void SetToday(bool isToday) { _todayMark->SetActive(isToday); }

  static constexpr auto Fields() {
    using D = DailyRewardDayController;
    return FieldTable(Field("header", &D::_header), Field("day", &D::_dayText), Field("amount", &D::_amountText),
                      Field("checkMark", &D::_checkMark), Field("todayMark", &D::_todayMark),
                      Field("coinIcon", &D::_coinIcon), Field("ticketIcon", &D::_ticketIcon),
                      Field("claimedColor", &D::_claimedColor), Field("futureColor", &D::_futureColor));
  }

 private:
  void DisplayItem(const DailyRewardItemData& item, bool alreadyClaimed);

  Ref<ui::GradientImage> _header;
  Ref<Text> _dayText, _amountText;
  Ref<GameObject> _checkMark, _todayMark, _coinIcon, _ticketIcon;
  Ref<ui::CustomColor> _claimedColor, _futureColor;
};

}  // namespace vexmo::economy
