/*
 * Fills the widgets of one day from the data handed in and keeps nothing of it. Init sets the
 * texts and passes the first item on to DisplayItem for colours and icons, while the mark for
 * today is set separately.
 */
#include "economy/daily/DailyRewardDayController.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::economy {

void DailyRewardDayController::Init(int day, const DailyRewardData& reward, bool alreadyClaimed, bool repeats) {
  _amountText->Object().SetActive(!reward.Items.empty());
  // front() needs an item, so an empty reward ends here, and the day text and colours stay as they
  // were.
  if (reward.Items.empty()) {
    _coinIcon->SetActive(false);
    _ticketIcon->SetActive(false);
    return Log::Error("{}: Data is null.", Name());
  }
  _dayText->Content = fmt::format("{} {}{}", Terms::GENERAL_DAY(), day + 1, repeats ? "+" : "");
  DisplayItem(reward.Items.front(), alreadyClaimed);
}

void DailyRewardDayController::DisplayItem(const DailyRewardItemData& item, bool alreadyClaimed) {
  const ui::CustomColor& colour = alreadyClaimed ? *_claimedColor : *_futureColor;
  _header->SetGradientColors(colour.Tint2, colour.Tint1);
  _checkMark->SetActive(alreadyClaimed);
  _coinIcon->SetActive(item.Type == DailyRewardItemData::Coins);
  _ticketIcon->SetActive(item.Type == DailyRewardItemData::Tickets);
  _amountText->Content = fmt::format("x{}", item.Amount);
}

const Register<DailyRewardDayController> registered;

}  // namespace vexmo::economy
