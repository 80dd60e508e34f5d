#pragma once

#include "economy/daily/DailyRewardDayController.h"

namespace vexmo::economy {

// The days of the present round of the streak.
class DailyRewardDisplay : public Component {
 public:
  void SetRewardDays();

  static constexpr auto Fields() { return FieldTable(Field("days", &DailyRewardDisplay::_days)); }

 private:
  std::vector<Ref<DailyRewardDayController>> _days;
};

}  // namespace vexmo::economy
