/*
 * Turns the stored UTC time into a local date for display; a cell without data keeps the text it
 * had.
 */
#include "social/chat/CellChatDate.h"

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"

namespace vexmo::social {

void CellChatDate::Init() {
  if (!_data) return;
  const DateTime local = _data->DateTime.ToLocal();
  const bool isOfEarlierYear = _data->DateTime.Year() < Clock::UtcNow().Year();
  _dateText->Content = isOfEarlierYear ? Culture::LongDate(local) : Culture::MonthAndDay(local);
}

const Register<CellChatDate> registered;

}  // namespace vexmo::social
